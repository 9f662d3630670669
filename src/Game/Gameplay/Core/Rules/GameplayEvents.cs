using Scurry.Engine;

namespace Scurry.Game.Gameplay;

public readonly record struct LevelWinData(bool IsFirstTry, bool IsHardLevel, bool IsVeryHardLevel);

/// How live events learn that a level was won or lost, and of the screens that open at its start.
public static class GameplayEvents
{
    public static readonly Signal<LevelWinData> OnLevelWin = new();

    /// Once for each heart that a lost level takes.
    public static readonly Signal OnLevelFail = new();
    public static readonly Signal OnNormalSplashCompleted = new();
    public static readonly Signal OnFeatureUnlockPanelOpened = new();
    public static readonly Signal OnFeatureUnlockPanelClosed = new();

    public static void PublishLevelWin(LevelWinData data) => OnLevelWin.Raise(data);

    public static void PublishLevelFail() => OnLevelFail.Raise();

    public static void PublishNormalSplashCompleted() => OnNormalSplashCompleted.Raise();

    public static void PublishFeatureUnlockPanelOpened() => OnFeatureUnlockPanelOpened.Raise();

    public static void PublishFeatureUnlockPanelClosed() => OnFeatureUnlockPanelClosed.Raise();
}
