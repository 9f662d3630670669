using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Part of anything that interrupts a level: its clock stands still as long as that is shown.
public sealed class LevelPause : Component
{
    /// Before the first tap the clock doesn't run yet.
    private bool _stoppedClock;

    protected override void OnEnabled()
    {
        var clock = ServiceLocator.TimerManager;
        _stoppedClock = clock.IsTimerRunning;
        clock.StopTimer();
    }

    protected override void OnDisabled()
    {
        if (_stoppedClock)
            ServiceLocator.TimerManager.StartTimer();
    }
}
