using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Events;

/// Wins in a row, as the UFO counts them.
public static class AlienWinStreak
{
    public static int CalculateWinStreak(this DataManager player) => player.PlayerSaveDataStorage.alienWinStreak;

    /// More wins than the UFO has gifts for don't count.
    public static void IncrementAlienWinStreak(this DataManager player)
    {
        if (!UfoDrop.IsReached || player.CalculateWinStreak() >= AlienDeliveryService.GetMaxStreak())
            return;

        player.SetAlienWinStreak(player.CalculateWinStreak() + 1);
        Log.Info($"[AlienWinStreak] Incremented to: {player.CalculateWinStreak()}");
    }

    public static void ResetAlienWinStreak(this DataManager player)
    {
        if (UfoDrop.IsReached)
            player.SetAlienWinStreak(0);
    }

    private static void SetAlienWinStreak(this DataManager player, int wins)
    {
        player.PlayerSaveDataStorage.alienWinStreak = wins;
        player.SaveStorage();
    }
}
