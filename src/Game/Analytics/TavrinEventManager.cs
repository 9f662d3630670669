namespace Scurry.Game.Analytics;

/// What the game tells about how it is played. Nothing leaves the program yet.
public static class TavrinEventManager
{
    public static void LevelStarted()
    {
    }

    public static void LevelCompleted(int moveCount, double time)
    {
    }

    public static void LevelFailed(int moveCount, string reason, string levelId)
    {
    }

    public static void FailLevelAddWinStreak()
    {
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

    public static void BattlePassGoldenTicketActivated(bool consecutiveBattle, int tier)
    {
    }
}
