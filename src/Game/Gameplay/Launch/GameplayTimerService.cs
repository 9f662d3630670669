using Scurry.Game.Analytics;

namespace Scurry.Game.Gameplay;

/// How long a level has been played, and how long it may still take when it has a limit.
public sealed class GameplayTimerService
{
    private bool _startReported;

    public double ElapsedTime { get; private set; }

    public float RemainingTime { get; private set; }

    public bool IsTimerRunning { get; private set; }

    /// The level has a time limit that has not run out.
    public bool IsLevelTimerActive { get; private set; }

    /// Time up doesn't end the level: a replay knows whether it did.
    public bool IsPatient { get; set; }

    public void StartTimer() => IsTimerRunning = true;

    public void StopTimer() => IsTimerRunning = false;

    public void Tick(float deltaTime)
    {
        if (!IsTimerRunning)
            return;

        ElapsedTime += deltaTime;
        if (!IsLevelTimerActive || RemainingTime <= 0)
            return;

        SetRemainingTime(RemainingTime - deltaTime);
        if (RemainingTime > 0 || IsPatient)
            return;

        IsTimerRunning = false;
        IsLevelTimerActive = false;
        GameEvents.OnTimerExpired.Raise();
    }

    /// Less than nothing means no limit.
    public void SetLevelTimer(float seconds)
    {
        IsLevelTimerActive = seconds >= 0;
        SetRemainingTime(IsLevelTimerActive ? seconds : RemainingTime);
    }

    /// The clock then waits until it is started again.
    public void AddTime(float seconds)
    {
        SetRemainingTime(RemainingTime + seconds);
        SetLevelTimer(RemainingTime);
        IsTimerRunning = false;
    }

    public void ResetForNewLevel()
    {
        ElapsedTime = 0;
        IsTimerRunning = false;
        _startReported = false;
        IsPatient = false;
        SetRemainingTime(0);
    }

    /// A level begins with its first tap or booster, whichever comes first, and is reported once.
    public void EnsureLevelStartedAnalytics()
    {
        if (_startReported)
            return;

        _startReported = true;
        TavrinEventManager.LevelStarted();
    }

    private void SetRemainingTime(float seconds)
    {
        RemainingTime = Math.Max(0, seconds);
        GameEvents.OnRemainingTimeChanged.Raise(RemainingTime);
    }
}
