using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Screens;

namespace Scurry.Game.Gameplay;

/// What a level changes in the player's record when it ends. Nothing else does, and reports only read. Closing the
/// game costs no heart from then on.
internal static class LevelEnd
{
    /// Everything that a win brings, and the way to the next level. These are the coins.
    public static int Won(LevelLoader levels, int moveCount, double time)
    {
        var data = ServiceLocator.DataManager;
        var record = data.PlayerSaveDataStorage;
        data.IncrementAlienWinStreak();
        TavrinEventManager.LevelCompleted(moveCount, time);

        var won = new LevelWinData(record.firstTry, levels.IsHardLevel(data.level), levels.IsVeryHardLevel(data.level));
        GameplayEvents.PublishLevelWin(won);
        record.firstTry = true;
        record.IsLevelBeingPlayed = false;
        levels.AdvanceLevel();
        int coins = JsonController.LevelEconomyConfig.GetCurrency(won.IsHardLevel, won.IsVeryHardLevel);
        Winnings.Of(data).Coins += coins;
        return coins;
    }

    /// The heart is paid, and live events know: all wins in a row begin anew.
    public static void GivenUp()
    {
        var data = ServiceLocator.DataManager;
        var record = data.PlayerSaveDataStorage;
        TavrinEventManager.FailLevelAddWinStreak();
        data.ResetAlienWinStreak();
        record.winStreak = data.level - 1;
        record.firstTry = false;
        record.IsLevelBeingPlayed = false;
        data.SaveStorage();
    }
}
