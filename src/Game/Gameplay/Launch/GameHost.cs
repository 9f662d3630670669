/*
 * Answers a running level's questions about clock, limit and boosters, and turns its events into
 * saves, reports, sounds and screens. OnBegun marks the level as being played, and that mark stays
 * through OnLost until LevelEnd clears it on a win or when the player gives up. ReplayHost
 * inherits the answers but overrides the four event methods, so new side effects belong in those
 * and not in the properties.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Screens;

namespace Scurry.Game.Gameplay;

/// A level of the player's: it concerns the save record, analytics, live events and the screens that follow.
public class GameHost(LevelLoader levels) : LevelHost
{
    private const float SecondFanfareAfter = 0.58f;

    public override GameplayTimerService Clock => ServiceLocator.TimerManager.Service;

    /// <summary>
    /// Null means no limit, which differs from a limit of 0 seconds.
    /// </summary>
    public override float? TimeLimit => levels.GetLevelTimer(out float seconds) ? seconds : null;

    public override float ExtraSeconds => ServiceLocator.DataManager.JsonController.addTimerKeepPlayingSeconds;

    public override BoosterManager Boosters => ServiceLocator.BoosterManager;

    public override bool ReroutesWalkers => RemoteConfig.GetBool("targeting_reroute_v2", false);

    /// Closing the game from now on costs a heart; the next start finds out by what is saved here.
    public override void OnBegun()
    {
        // The last number is the fail count plus one, as in OnLost: no fails yet gives 1.
        TavrinEventManager.SetGameplayFailContext(0, 0, 1);
        var data = ServiceLocator.DataManager;
        data.PlayerSaveDataStorage.IsLevelBeingPlayed = true;
        data.PlayerSaveDataStorage.LastLevelID = TavrinEventManager.GetLoopControlLevelId();
        RememberTime();
        // Comes after the mark, the level id and the time, so that all three are in what is saved.
        data.SaveStorage();
        ServiceLocator.HealthSystem.UpdateKillCheckTimeOnLevelStart();
    }

    /// <summary>
    /// Changes the record in memory without calling SaveStorage, so a move by itself asks for no
    /// save.
    /// </summary>
    public override void OnMoved(int moveCount)
    {
        ServiceLocator.DataManager.PlayerSaveDataStorage.levelMoveCountSave = moveCount;
        RememberTime();
    }

    public override void OnWon(GameplayController game, AdjudicationResult result)
    {
        Feedback.Sound(SoundType.Win1);
        Feedback.Medium();
        Tween.Delay(SecondFanfareAfter, static () => Feedback.Sound(SoundType.Win2));

        int coins = 0;
        // The callback fills in coins, so it has to have run before LevelCompletedData takes the
        // value below.
        Rarodo.SaveTogether(() => coins = LevelEnd.Won(levels, result.MoveCount, game.TimerManager.ElapsedTime));
        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        ServiceLocator.UIManager.Switch(UITypes.LevelCompleted, new LevelCompletedData(coins));
    }

    /// Costs nothing yet: the player may still go on. First everybody sees what has happened.
    public override void OnLost(GameplayController game, AdjudicationResult result)
    {
        Feedback.Sound(SoundType.Fail);
        Feedback.Light();
        TavrinEventManager.SetGameplayFailContext(game.FailCount, game.FailRemainingPercentage, game.FailCount + 1);
        var screens = ServiceLocator.UIManager;
        screens.Show(UITypes.UiBlocker);
        Dismay.Seize(game.LevelStateQuery.AllStickmen);
        // The blocker keeps taps away while the dismay plays. It is hidden even if the level has
        // gone meanwhile; the popup needs a game that still exists.
        Tween.Delay(Dismay.Seconds, () =>
        {
            screens.Hide(UITypes.UiBlocker);
            if (game.Exists)
                screens.Switch(UITypes.KeepPlayingPopup, new KeepPlayingPopupData(result, game.FailCount));
        });
    }

    private static void RememberTime() =>
        ServiceLocator.DataManager.PlayerSaveDataStorage.LastActiveTime = DateTexts.WriteSeconds(ServerTime.SafeNowUtc);
}
