/*
 * Adds the battle pass commands to the debug options, sorted within their own category. Some go
 * through BattlePassManager, as the game would; others write straight into the stored player data
 * and then call Save themselves. Commands that need both a season and the player's data for it get
 * them from TryFindPass or HasPass and do nothing if either is missing. Level changes that should
 * affect the pass go through GoToLevel.
 */
using System.ComponentModel;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Events.BattlePass;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    private static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    private static string CurrentPass => Pass.GetCurrentBattlePass() is { } season ? $"ID {season.ID}" : "NULL";

    [Category("Battlepass"), Sort(1)]
    public void ActivateBattlePass() => Pass.ActivatePremiumPass();

    /// <summary>
    /// Takes away just the flag. The golden rewards already claimed stay in their list, so they
    /// still count as claimed if the pass is activated again.
    /// </summary>
    [Category("Battlepass"), Sort(2)]
    public void DeactivateBattlePass()
    {
        if (Pass.GetPlayerData() is not { } player)
            return;

        player.HasPremiumPass = false;
        Save();
    }

    /// Nothing is given.
    [Category("Battlepass"), Sort(3)]
    public void UnlockAllBattlePassRewards()
    {
        if (!TryFindPass(out var season, out var player))
            return;

        // Tiers count from 0. Union keeps what is there and adds the rest without duplicates: [0,
        // 2] of four tiers becomes [0, 2, 1, 3].
        var all = Enumerable.Range(0, season.TierCount());
        player.ClaimedFreeRewards = [.. player.ClaimedFreeRewards.Union(all)];
        // Golden tiers are marked only for owners of the gold pass, the same condition under which
        // their tiles open.
        if (Pass.IsPremiumActive())
            player.ClaimedPremiumRewards = [.. player.ClaimedPremiumRewards.Union(all)];

        Save();
    }

    /// <summary>
    /// Sets the current season back to no progress, no claims and no gold pass. The player's entry
    /// itself stays, with its dates and IsStarted as they were.
    /// </summary>
    [Category("Battlepass"), Sort(4)]
    public void ResetBattlePassProgress()
    {
        ServiceLocator.DataManager.ClearOldBattlePassData();
        if (Pass.GetPlayerData() is { } player)
        {
            player.CurrentExp = player.CurrentLevel = player.BankCoin = 0;
            player.ClaimedFreeRewards = [];
            player.ClaimedPremiumRewards = [];
            player.HasPremiumPass = player.IsFinished = false;
        }

        // Outside the check above, so pending rewards go even if the player has no entry for a
        // season.
        Record.BattlePassStorage.PendingRewards = [];
        Save();
    }

    [Category("Battlepass"), Sort(5)]
    public void BattlePassNextTier()
    {
        if (!TryFindPass(out var season, out var player))
            return;

        // Adds exactly what is missing: with 300 points needed and 260 collected, that is 40.
        // After the last tier the index equals TierCount, and nothing is added.
        int next = season.NextTier(player.CurrentExp);
        if (next < season.TierCount())
            Pass.AddExp((int)(season.PointsFor(next) - player.CurrentExp));
    }

    /// The player stays at the level from which on there is a pass.
    [Category("Battlepass"), Sort(6)]
    public void TestBPRecheckAfterLevelUp()
    {
        int first = Pass.StartLevel;
        Log.Info($"[TEST] Current Level: {Record.Level}");
        Log.Info($"[TEST] StartLevel Required: {first}");
        Log.Info($"[TEST] Current BP: {CurrentPass}");
        // The order matters: first one level too low, where no pass may be active, then the first
        // level that allows one. Both steps refresh the pass before it is checked.
        GoToLevel(first - 1);
        Log.Info($"[TEST] Set to level {first - 1}, BP should be NULL: {(Pass.IsActive ? "FAIL" : "PASS")}");
        GoToLevel(first);
        Log.Info($"[TEST] Set to level {first}, BP should exist: {(Pass.IsActive ? "PASS ✓" : "FAIL ✗")}");
    }

    [Category("Battlepass"), Sort(7)]
    public void LogBPDebugInfo()
    {
        Log.Info("=== BP Debug Info ===");
        Log.Info($"Player Level: {Record.Level}");
        Log.Info($"StartLevel: {Pass.StartLevel}");
        Log.Info($"Current BP: {CurrentPass}");
        if (Pass.GetCurrentBattlePass() is { } season)
        {
            // The invariant culture keeps the year in the Gregorian calendar, whatever the
            // device's language.
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"BP StartDate: {season.StartDate:yyyy-MM-dd}"));
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"BP EndDate: {season.EndDate:yyyy-MM-dd}"));
            Log.Info($"BP ActivatedLevel: {season.ActivatedLevel}");
        }

        var stored = Record.BattlePassStorage;
        Log.Info($"Player BP Count: {stored.BattlePasses.Count}");
        // Goes through all stored seasons, including finished ones, and not just the current one.
        foreach (var (id, player) in stored.BattlePasses)
        {
            Log.Info($"  BP #{id}: Level {player.CurrentLevel}, XP {player.CurrentExp}, Premium: {player.HasPremiumPass}, "
                + $"Finished: {player.IsFinished}, Dates: {player.StartDate} to {player.EndDate}");
        }

        if (stored.PendingRewards.Count > 0)
            Log.Info($"Pending Rewards: {stored.PendingRewards.Count} items");

        Log.Info("=== End BP Debug Info ===");
    }

    [Category("Battlepass"), Sort(8)]
    public void SimulateExpiredBP()
    {
        // Replaces whatever is stored under 99. The end date lies in the past while IsFinished is
        // still false, which is the state a cleanup has to deal with. Nothing is refreshed here,
        // hence the restart the message asks for.
        Record.BattlePassStorage.BattlePasses[99] = new BattlePassPlayerData
        {
            CurrentExp = 250,
            CurrentLevel = 5,
            ClaimedFreeRewards = [0, 1],
            StartDate = "2025-01-01T00:00:00Z",
            EndDate = "2025-01-31T23:59:59Z",
            ActivatedLevel = 50,
        };
        Save("[TEST] Created expired BP #99. Restart game to test cleanup!");
    }

    [Category("Battlepass"), Sort(9)]
    public void ForceRefreshBP()
    {
        Pass.RefreshBattlePass();
        Log.Info("[TEST] Force refreshed BP data");
    }

    [Category("Battlepass"), Sort(10)]
    public void AddBP_10Exp() => AddExp(10);

    [Category("Battlepass"), Sort(11)]
    public void AddBP_50Exp() => AddExp(50);

    [Category("Battlepass"), Sort(12)]
    public void AddBP_100Exp() => AddExp(100);

    [Category("Battlepass"), Sort(13)]
    public void AddBP_500Exp() => AddExp(500, " (multiple levels)");

    [Category("Battlepass"), Sort(14)]
    public void SetPlayerLevel49()
    {
        // Sets the level alone, whereas SetPlayerLevel50 goes through GoToLevel and refreshes the
        // pass as well.
        Levels.SetPlayerLevel(49);
        Log.Info("[TEST] Set player level to 49 (below BP requirement)");
    }

    [Category("Battlepass"), Sort(15)]
    public void SetPlayerLevel50()
    {
        GoToLevel(50);
        Log.Info("[TEST] Set player level to 50 and refreshed BP");
    }

    [Category("Battlepass"), Sort(16)]
    public void MaxOutCurrentBP()
    {
        if (!HasPass(out var season, out var player))
            return;

        // Written directly instead of through AddExp, so the level has to be worked out from the
        // new experience in the next line. The last tier has the index TierCount - 1.
        player.CurrentExp = (int)season.PointsFor(season.TierCount() - 1);
        player.CurrentLevel = season.EarnedTiers(player.CurrentExp);
        Save($"[TEST] Maxed out BP to level {player.CurrentLevel}");
    }

    [Category("Battlepass"), Sort(17)]
    public void ClaimAllFreeRewards()
    {
        if (!HasPass(out var season, out var player))
            return;

        // The open tiers are collected into an array before the first claim changes the player's
        // list. Count does the claiming: it calls ClaimReward for every tier and counts those that
        // return true.
        int claimed = Enumerable.Range(0, season.TierCount()).Except(player.ClaimedFreeRewards).ToArray().Count(static tier => Pass.ClaimReward(tier, isPremium: false));
        Save($"[TEST] Claimed {claimed} free rewards");
    }

    [Category("Battlepass"), Sort(18)]
    public void TestPendingRewards()
    {
        // Adds to what already waits, so running it twice leaves 1000 coins and 2 boosters
        // pending.
        Record.BattlePassStorage.PendingRewards.AddRange(
        [
            new ItemData { ItemType = ItemType.Coin, Quantity = 500 },
            new ItemData { ItemType = ItemType.RainbowBooster, Quantity = 1 },
        ]);
        Save("[TEST] Added pending rewards (500 coins, 1 rainbow). Open main menu to see popup!");
    }

    [Category("Battlepass"), Sort(19)]
    public void ClearAllBPData()
    {
        // Cleared and saved before the refresh, so that the manager starts from the empty data.
        Record.BattlePassStorage.BattlePasses.Clear();
        Record.BattlePassStorage.PendingRewards.Clear();
        Save();
        Pass.RefreshBattlePass();
        Log.Info("[TEST] Cleared all BP data. Fresh start!");
    }

    private static void AddExp(int amount, string remark = "")
    {
        Pass.AddExp(amount);
        Log.Info($"[TEST] Added {amount} XP to BP{remark}");
    }

    /// <summary>
    /// The refresh makes the manager look again at whether there is a pass for the new level.
    /// </summary>
    private static void GoToLevel(int level)
    {
        Levels.SetPlayerLevel(level);
        Pass.RefreshBattlePass();
    }

    /// <summary>
    /// True only if both are there. On false, one of the two may still be set, so callers must go
    /// by the result.
    /// </summary>
    private static bool TryFindPass([NotNullWhen(true)] out BattlePassRemoteData? season, [NotNullWhen(true)] out BattlePassPlayerData? player)
    {
        (season, player) = (Pass.GetCurrentBattlePass(), Pass.GetPlayerData());
        return season != null && player != null;
    }

    /// <summary>
    /// Like TryFindPass, but leaves an error in the log, for commands that would otherwise fail
    /// silently.
    /// </summary>
    private static bool HasPass([NotNullWhen(true)] out BattlePassRemoteData? season, [NotNullWhen(true)] out BattlePassPlayerData? player)
    {
        bool isThere = TryFindPass(out season, out player);
        if (!isThere)
            Log.Error("No active BP");

        return isThere;
    }
}
