using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What a level means to the rest of the game: the save record, analytics, live events and the screens that follow.
/// A board that is played by itself, without the managers, has no consequences.
public sealed class LevelOutcome(GameplayController game)
{
    public static bool RerouteV2Enabled => false;

    public static GameplayTimerService Clock => HasManagers ? ServiceLocator.TimerManager.Service : new GameplayTimerService();

    /// In seconds; null when the level may take as long as it likes.
    public static float? TimeLimit => null;

    /// Given to a level whose time has run out when the player goes on.
    public static float ExtraSeconds => 40;

    private static bool HasManagers => GameInstaller.Instance is { IsInitialized: true };

    public void OnLevelBegun() => TavrinEventManager.SetGameplayFailContext(0, 0, 1);

    public void OnWon(AdjudicationResult result)
    {
        Feedback.Sound(SoundType.Win1);
        Feedback.Medium();
        Tween.Delay(0.58f, static () => Feedback.Sound(SoundType.Win2));
        TavrinEventManager.LevelCompleted(result.MoveCount, game.TimerManager.ElapsedTime);
    }

    public void OnLost(AdjudicationResult result)
    {
        Feedback.Sound(SoundType.Fail);
        Feedback.Light();
        TavrinEventManager.SetGameplayFailContext(game.FailCount, game.FailRemainingPercentage, game.FailCount + 1);
    }
}
