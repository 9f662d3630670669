using System.Globalization;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// What the game tells about how it is played. Nothing leaves the program yet.
public static class TavrinEventManager
{
    public static void LevelStarted()
    {
    }

    public static void LevelCompleted(int moveCount, double time) => EndLevel();

    public static void LevelFailed(int moveCount, string reason, string? levelId = null)
    {
    }

    public static void GiveUp(int moveCount, string reason)
    {
    }

    public static void KeepPlayingPurchased(string failReason)
    {
    }

    public static void KeepPlayingCantafford(string failReason)
    {
    }

    public static void KeepPlayingRejected(string failReason)
    {
    }

    /// The shop opened by itself, or because the player wanted it.
    public static void IAPStoreOpened(bool isAutomatic)
    {
    }

    public static void RewardedAdTapped(string placement)
    {
    }

    public static void RewardedAdCompleted(string placement)
    {
    }

    public static void RewardedAdFailed(string placement)
    {
    }

    public static void HeartRefillPurchased()
    {
    }

    public static void HeartRefillCantafford()
    {
    }

    /// The player gave a level up: all streaks begin anew.
    public static void FailLevelAddWinStreak()
    {
        var data = ServiceLocator.DataManager;
        data.ResetAlienWinStreak();
        data.PlayerSaveDataStorage.winStreak = data.level - 1;
        EndLevel();
    }

    /// The level being played, as the events name it.
    public static string GetLoopControlLevelId()
    {
        var data = ServiceLocator.DataManager;
        if (ServiceLocator.GameLauncher?.LevelLoader is not { } levels)
            return data.PlayerSaveDataStorage.levelSaveID.ToString(CultureInfo.InvariantCulture);

        string id = levels.GetCurrentLevelId().ToString(CultureInfo.InvariantCulture);
        return levels.IsInLoopLevels() ? $"{id}_Loop_{data.GetLoopID}" : id;
    }

    /// Goes along with the events that follow.
    public static void SetGameplayFailContext(int failCount, double failRemainingPercentage, int offerStage)
    {
    }

    public static void RainbowSlotClosed(double failRemainingPercentage)
    {
    }

    public static void BoosterUsed(string boosterName)
    {
    }

    public static void BoosterCantafford(string boosterName)
    {
    }

    public static void BoosterPurchased(string boosterName)
    {
    }

    public static void BattlePassGoldenTicketActivated(bool consecutiveBattle, int tier)
    {
    }

    /// From now on closing the game costs no heart.
    private static void EndLevel()
    {
        ServiceLocator.DataManager.PlayerSaveDataStorage.IsLevelBeingPlayed = false;
        ServiceLocator.DataManager.SaveStorage();
    }
}
