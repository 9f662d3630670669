using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// A popup in the middle of a level, whose clock stands still meanwhile.
public abstract class LevelPopup : PopupBase
{
    /// Before the first tap the clock doesn't run yet.
    private bool _stoppedClock;

    protected override void OnShown()
    {
        var clock = ServiceLocator.TimerManager;
        _stoppedClock = clock.IsTimerRunning;
        clock.StopTimer();
        base.OnShown();
    }

    protected override void OnHidden()
    {
        if (_stoppedClock)
            ServiceLocator.TimerManager.StartTimer();

        base.OnHidden();
    }
}
