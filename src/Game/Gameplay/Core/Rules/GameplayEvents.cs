using Scurry.Engine;

namespace Scurry.Game.Gameplay;

public readonly record struct LevelWinData(bool IsFirstTry, bool IsHardLevel, bool IsVeryHardLevel);

/// How live events learn that a level was won or lost, and of the screens that open at its start.
public static class GameplayEvents
{
    static GameplayEvents() => GameLoop.Ended += static () =>
    {
        OnLevelWin = null;
        OnLevelFail = null;
        OnNormalSplashCompleted = null;
        OnFeatureUnlockPanelOpened = null;
        OnFeatureUnlockPanelClosed = null;
    };

    public static event Action<LevelWinData>? OnLevelWin;

    /// Once for each heart that a lost level takes.
    public static event Action? OnLevelFail;

    public static event Action? OnNormalSplashCompleted;

    public static event Action? OnFeatureUnlockPanelOpened;

    public static event Action? OnFeatureUnlockPanelClosed;

    public static void PublishLevelWin(LevelWinData data) => OnLevelWin?.Invoke(data);

    public static void PublishLevelFail() => OnLevelFail?.Invoke();

    public static void PublishNormalSplashCompleted() => OnNormalSplashCompleted?.Invoke();

    public static void PublishFeatureUnlockPanelOpened() => OnFeatureUnlockPanelOpened?.Invoke();

    public static void PublishFeatureUnlockPanelClosed() => OnFeatureUnlockPanelClosed?.Invoke();
}
