/*
 * Drives GameplayTimerService by hand with Tick, so no real time passes, and collects what it
 * announces through GameEvents in _shown and _expired.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Launch;

public sealed class LevelClockTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GameplayTimerService _clock = new();
    private readonly List<float> _shown = [];
    private int _expired;

    public LevelClockTests()
    {
        GameEvents.OnRemainingTimeChanged.Listen(_shown.Add);
        GameEvents.OnTimerExpired.Listen(() => _expired++);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void RunsOutOnceAndNeverBelowZero()
    {
        _clock.SetLevelTimer(2);
        _clock.StartTimer();
        foreach (float seconds in new[] { 0.5f, 1, 3, 1 })
            _clock.Tick(seconds);

        // Setting and starting report the 2 only once. The tick of 3 seconds is cut to 0 on
        // display but counts in full as time played, 0.5 + 1 + 3 = 4.5; the last tick meets a
        // stopped clock.
        Assert.Equal([2, 1.5f, 0.5f, 0], _shown);
        Assert.Equal((1, 4.5, false), (_expired, _clock.ElapsedTime, _clock.IsTimerRunning));
    }

    [Fact]
    public void AddedTimeWaitsForTheNextStart()
    {
        _clock.SetLevelTimer(1);
        _clock.StartTimer();
        _clock.Tick(1);

        _clock.AddTime(40);
        // The clock stopped when it ran out, so these 5 seconds take nothing from the 40.
        _clock.Tick(5);
        Assert.Equal((40, true), (_clock.RemainingTime, _clock.IsLevelTimerActive));

        _clock.StartTimer();
        _clock.Tick(5);
        Assert.Equal(35, _clock.RemainingTime);
    }

    [Fact]
    public void WithoutALimitOnlyTheTimePlayedCounts()
    {
        _clock.SetLevelTimer(-1);
        // Not started yet, so this second is missing from the 1000 below.
        _clock.Tick(1);
        _clock.StartTimer();
        _clock.Tick(1000);

        Assert.Equal((1000, 0), (_clock.ElapsedTime, _expired));
    }
}
