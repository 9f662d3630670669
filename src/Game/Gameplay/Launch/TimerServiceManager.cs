using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Keeps the level clock for the whole run, so that screens can stop it and read it.
public sealed class TimerServiceManager : IManager
{
    public bool IsReady => true;

    public GameplayTimerService Service { get; } = new();

    public double ElapsedTime => Service.ElapsedTime;

    public float RemainingTime => Service.RemainingTime;

    public bool IsTimerRunning => Service.IsTimerRunning;

    public bool IsLevelTimerActive => Service.IsLevelTimerActive;

    /// Moves made in the level being played.
    public int MoveCount => GameLoop.Current.Scenes.First<GameplayController>()?.LevelStateQuery?.MoveCount ?? 0;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    public void StartTimer() => Service.StartTimer();

    public void StopTimer() => Service.StopTimer();

    public void EnsureLevelStartedAnalytics() => Service.EnsureLevelStartedAnalytics();
}
