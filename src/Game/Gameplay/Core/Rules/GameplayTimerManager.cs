/*
 * Sets up the shared clock for a new level, passes calls on to it and lets changes of the game
 * state start and stop it. Its own share is IsTimerExpired, set by the global signal and cleared
 * when play goes on after GameOver.
 */
namespace Scurry.Game.Gameplay;

/// Ties the game's one level clock to the level being played.
public sealed class GameplayTimerManager : IDisposable
{
    private readonly GameplayTimerService _service;
    private readonly IDisposable _listening;

    /// Without a limit only the time played is counted.
    public GameplayTimerManager(GameplayTimerService service, float? limit)
    {
        _service = service;
        service.ResetForNewLevel();
        service.SetLevelTimer(limit ?? -1);
        // The signal is static and outlives this object, so Dispose has to end the listening.
        _listening = GameEvents.OnTimerExpired.Listen(() => IsTimerExpired = true);
    }

    /// The time ran out, and the player has not gone on since.
    public bool IsTimerExpired { get; private set; }

    public double ElapsedTime => _service.ElapsedTime;

    public float RemainingTime => _service.RemainingTime;

    public bool IsTimerRunning => _service.IsTimerRunning;

    public bool IsLevelTimerActive => _service.IsLevelTimerActive;

    public void Dispose() => _listening.Dispose();

    public void Tick(float deltaTime) => _service.Tick(deltaTime);

    public void StartTimer() => _service.StartTimer();

    public void StopTimer() => _service.StopTimer();

    public void AddTime(float seconds) => _service.AddTime(seconds);

    public void HandleGameStateChanged(GameState old, GameState now)
    {
        // Pairs not named here leave the clock alone: it runs on through StopInput and
        // AwaitingCompletion until GameOver stops it.
        switch (old, now)
        {
            case (GameState.NotStarted, GameState.Playing):
                StartTimer();
                _service.EnsureLevelStartedAnalytics();
                break;
            case (_, GameState.GameOver):
                StopTimer();
                break;
            case (GameState.GameOver, GameState.Playing):
                IsTimerExpired = false;
                StartTimer();
                break;
        }
    }
}
