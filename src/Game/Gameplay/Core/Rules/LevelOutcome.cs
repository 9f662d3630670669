using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Gameplay;

/// What a level means to the rest of the game: the save record, analytics, live events and the screens that follow.
/// A board that is played by itself, without the managers, has no consequences.
public sealed class LevelOutcome(GameplayController game)
{
    private const float SecondFanfareAfter = 0.58f;
    private const float DefaultExtraSeconds = 40;

    public static bool RerouteV2Enabled => RemoteConfig.GetBool("targeting_reroute_v2", false);

    public static GameplayTimerService Clock => GameInstaller.HasStarted ? ServiceLocator.TimerManager.Service : new GameplayTimerService();

    /// In seconds; null when the level may take as long as it likes.
    public static float? TimeLimit =>
        GameInstaller.HasStarted && ServiceLocator.GameLauncher is { } launcher && launcher.LevelLoader.GetLevelTimer(out float seconds) ? seconds : null;

    /// Given to a level whose time has run out when the player goes on.
    public static float ExtraSeconds =>
        GameInstaller.HasStarted ? ServiceLocator.DataManager.JsonController.addTimerKeepPlayingSeconds : DefaultExtraSeconds;

    /// Closing the game from now on costs a heart; the next start finds out by what is saved here.
    public void OnBegun()
    {
        if (!GameInstaller.HasStarted)
            return;

        TavrinEventManager.SetGameplayFailContext(0, 0, 1);
        var data = ServiceLocator.DataManager;
        data.PlayerSaveDataStorage.IsLevelBeingPlayed = true;
        data.PlayerSaveDataStorage.LastLevelID = TavrinEventManager.GetLoopControlLevelId();
        RememberTime();
        data.SaveStorage();
        ServiceLocator.HealthSystem.UpdateKillCheckTimeOnLevelStart();
    }

    public void OnMoved(int moveCount)
    {
        if (!GameInstaller.HasStarted)
            return;

        ServiceLocator.DataManager.PlayerSaveDataStorage.levelMoveCountSave = moveCount;
        RememberTime();
    }

    public void OnWon(AdjudicationResult result)
    {
        if (!GameInstaller.HasStarted || ServiceLocator.GameLauncher?.LevelLoader is not { } levels)
            return;

        Feedback.Sound(SoundType.Win1);
        Feedback.Medium();
        Tween.Delay(SecondFanfareAfter, static () => Feedback.Sound(SoundType.Win2));

        var data = ServiceLocator.DataManager;
        data.IncrementAlienWinStreak();
        TavrinEventManager.LevelCompleted(result.MoveCount, game.TimerManager.ElapsedTime);

        var won = new LevelWinData(data.PlayerSaveDataStorage.firstTry, levels.IsHardLevel(data.level), levels.IsVeryHardLevel(data.level));
        GameplayEvents.PublishLevelWin(won);
        data.PlayerSaveDataStorage.firstTry = true;
        data.SaveStorage();
        int coins = Winnings.Of(data).Coins = JsonController.LevelEconomyConfig.GetCurrency(won.IsHardLevel, won.IsVeryHardLevel);
        levels.AdvanceLevel();

        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        ServiceLocator.UIManager.Switch(UITypes.LevelCompleted, new LevelCompletedData(coins));
    }

    /// Costs nothing yet: the player may still go on.
    public void OnLost(AdjudicationResult result)
    {
        if (!GameInstaller.HasStarted)
            return;

        Feedback.Sound(SoundType.Fail);
        Feedback.Light();
        TavrinEventManager.SetGameplayFailContext(game.FailCount, game.FailRemainingPercentage, game.FailCount + 1);
        ServiceLocator.UIManager.Switch(UITypes.KeepPlayingPopup, new KeepPlayingPopupData(result, game.FailCount));
    }

    private static void RememberTime() =>
        ServiceLocator.DataManager.PlayerSaveDataStorage.LastActiveTime = ServerTime.SafeNowUtc.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
