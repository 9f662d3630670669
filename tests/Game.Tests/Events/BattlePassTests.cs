/*
 * Checks the rules of the battle pass without its screens: which season holds on a day, how points
 * become tiers and bank coins, and what outlives a season. A test starts a PassGame at a given
 * time with given seasons, calls Pass, and reads the result from its getters, from Joined, which
 * holds the player's data by season ID, or from the log through Told. Restart and WaitUntil move
 * the same player to another time, with the game closed or open.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using static Scurry.Game.Tests.Events.PassGame;

namespace Scurry.Game.Tests.Events;

public sealed class BattlePassTests
{
    /// <summary>
    /// Lies inside the month of season 10, so the two overlap. The start is written with an offset
    /// and means midnight UTC on the fifth. The comma at the end lets it stand in front of
    /// Template.
    /// </summary>
    private const string Spring = """
        "40": { "ID": 40, "IsActive": true, "ActivatedLevel": 0, "StartDate": "2026-03-05T02:00:00+02:00", "EndDate": "2026-03-20T00:00:00Z",
          "ExpPerLevel": [1, 1, 1], "Levels": [{ "RequiredPoints": 10 }] },
        """;

    [Theory]
    [InlineData("2025-10-31T23:59:57Z", -1, "2099-12-31T23:59:59")]
    [InlineData("2025-11-01T00:00:00Z", 6, "2025-11-30T23:59:59")]
    [InlineData("2026-03-04T23:59:57Z", 10, "2026-03-31T23:59:59")]
    [InlineData("2026-03-05T00:00:00Z", 40, "2026-03-20T00:00:00")]
    [InlineData("2026-03-20T00:00:01Z", 10, "2026-03-31T23:59:59")]
    public void EveryDayHasItsSeason(string now, int season, string end)
    {
        // The rows sit on the edges: season 10 three seconds before the fifth of March, 40 from
        // its first second, and 10 again one second after 40 has ended.
        using var game = new PassGame(now, Spring + Template);
        Assert.Equal((season, DateTime.Parse(end)), (Pass.GetCurrentBattlePass()!.ID, Pass.SeasonEndDate));
        // Only the season of the day may be joined, not the one it covers.
        Assert.Equal([season], Joined.Keys);
    }

    [Theory]
    [InlineData("\"ExpPerLevel\": [10, 20, 30]", "\"ExpPerLevel\": [10, 20]", false)]
    [InlineData("\"ExpPerLevel\": [10, 20, 30]", "\"ExpPerLevel\": [10, 0, 30]", false)]
    [InlineData("2099-12-31T23:59:59Z", "2020-01-01T00:00:00Z", false)]
    [InlineData("\"RequiredPoints\": 100", "\"RequiredPoints\": -1", false)]
    [InlineData("\"RequiredPoints\": 100", "\"RequiredPoints\": 0", true)]
    [InlineData("\"ExcessXpCoinMultiplier\": 1.5", "\"ExcessXpCoinMultiplier\": -1", false)]
    [InlineData("\"Levels\": [", "\"Levels\": [null, ", false)]
    [InlineData("\"ID\": -1", "\"ID\": ", false)]
    public void SeasonsThatCannotBePlayedAreLeftOut(string good, string other, bool isPlayable)
    {
        // Each row changes one thing: too few values for a level, a zero or negative number, an
        // end in the past, a missing tier, or JSON that doesn't parse. A tier that asks for 0
        // points is allowed.
        using var game = new PassGame(seasons: Template.Replace(good, other));
        // Without a season, a won level must pass without an exception.
        Pass.BufferLevelWinExp(false, false);
        Assert.Equal(isPlayable, Pass.GetCurrentBattlePass() != null);
        Assert.Equal(isPlayable, Joined.Count == 1);
    }

    [Theory]
    [InlineData(0, 250, 2, 0, "1")]
    [InlineData(250, 100, 3, 75, "2")]
    [InlineData(300, 41, 3, 61, "")]
    [InlineData(300, 9000, 3, 5000, "")]
    public void ExperienceReachesTiersAndThenFillsTheBank(int before, int amount, int tiers, int bank, string told)
    {
        using var game = new PassGame();
        if (before > 0)
            Pass.AddExp(before);

        // Reports before this line belong to the preparation and are skipped below.
        int lines = game.Game.LogLines.Count;
        Pass.AddExp(amount);
        // The last tier is at 300, and each point above it is worth 1.5 coins: 350 points give 75,
        // and 341 give 61.5, cut to 61. 9300 would give 13500, but the bank is full at 5000.
        Assert.Equal((before + amount, tiers, bank), (Pass.GetPlayerCurrentExp(), Pass.GetPlayerData()!.CurrentLevel, Pass.GetPlayerData()!.BankCoin));
        // Tiers are told by index, and a jump over two of them tells only the last: from 0 to 250
        // points it is "1", though two are reached.
        Assert.Equal(told, string.Join(",", Told(game, "battle_pass_tier_unlocked", lines).Select(static line => line.Split("tier: ")[1].Split(',')[0])));
        Assert.Equal(bank == 5000 ? 1 : 0, Told(game, "battle_pass_bank_completed", lines).Count());
    }

    [Fact]
    public void AWonLevelCountsOnceEvenWhenTheGameIsClosedBeforeTheMenu()
    {
        using var game = new PassGame();
        X2BonusService.Activate(10, "test");
        // The level is marked hard and very hard, but only the 30 of the harder kind counts. The
        // bonus doubles it to 60, and the 30 is kept beside it.
        GameplayEvents.OnLevelWin.Raise(new LevelWinData(IsFirstTry: true, IsHardLevel: true, IsVeryHardLevel: true));
        Assert.Equal((60, 30, 0), (Pass.GetPendingExp(), Pass.GetPendingExpPreX2(), Pass.GetPlayerCurrentExp()));

        // No menu was opened, so the start of the next game has to count what was pending.
        game.Restart("2026-03-10T12:01:00Z");
        Assert.Equal((0, 0, 60), (Pass.GetPendingExp(), Pass.GetPendingExpPreX2(), Pass.GetPlayerCurrentExp()));
    }

    [Fact]
    public void APrizeIsGivenOnceAndAGoldenOneOnlyWithThePass()
    {
        using var game = new PassGame();
        Pass.AddExp(200);
        int coins = Player.Money, ufos = Player.GetUfoBoosterCount;
        // The calls run from left to right: the first takes the free prize of the second tier, the
        // next finds it taken, and the last lacks the pass.
        Assert.Equal((true, false, false), (Pass.ClaimReward(1, false), Pass.ClaimReward(1, false), Pass.ClaimReward(1, true)));
        Assert.Equal((coins + 50, ufos), (Player.Money, Player.GetUfoBoosterCount));

        Pass.ActivatePremiumPass();
        Assert.True(Pass.ClaimReward(1, true));
        // The golden prize of tier 0 is already claimed though nobody asked for it: it comes with
        // the pass, and so does the higher limit of hearts.
        Assert.Equal((ufos + 2, 8, true), (Player.GetUfoBoosterCount, ServiceLocator.HealthSystem.GetMaxHealth(), Pass.IsRewardClaimed(0, true)));
        game.Game.ExpectError("Invalid level index");
        // Three tiers have the indexes 0 to 2, so 3 is just past the end.
        Assert.False(Pass.ClaimReward(3, true));
    }

    /// The season ends while the game is open, or while it is closed, and the last level has not been counted yet.
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void WhatWasReachedIsKeptWhenTheSeasonEnds(bool isOpen, bool hasPass)
    {
        using var game = new PassGame();
        if (hasPass)
            Pass.ActivatePremiumPass();

        // 290 points and the 30 still pending make 320. So the third tier and the 20 points for
        // the bank are reached only if the last level is counted for the old season.
        Pass.AddExp(290);
        Pass.ClaimReward(0, false);
        Pass.BufferLevelWinExp(false, true);
        if (isOpen)
            game.WaitUntil("2026-04-01T00:00:00Z");
        else
            game.Restart("2026-06-09T00:00:00Z");

        // The coins of tier 0 are missing because they were claimed above. Without the pass there
        // are neither golden prizes nor bank coins.
        string expected = hasPass ? "Coin 50, UfoBooster 2, RainbowBooster 1" : "Coin 50";
        Assert.Equal(expected, string.Join(", ", Pass.GetPendingRewards().Select(static item => $"{item.ItemType} {item.Quantity}")));
        Assert.Equal((hasPass ? 30 : 0, true), (Pass.GetPendingBankCoin(), Pass.IsThereAnExpiredBattlePass));
        // April is season 11 and June is 13, so the ID shows how long the player was away.
        Assert.Equal((isOpen ? 11 : 13, 0, false), (Pass.GetCurrentBattlePass()!.ID, Pass.GetPlayerCurrentExp(), Pass.IsPremiumActive()));
        Assert.Single(Told(game, "battle_pass_deactivated"));
        Assert.All(Told(game, "battle_pass_tier_unlocked"), static told => Assert.Contains("battle_pass_no: 10,", told));

        int coins = Player.Money;
        Pass.ClaimPendingRewards();
        Pass.ClaimPendingBankCoin();
        // Claiming again after a restart must add nothing: with the pass it stays at 50 coins and
        // 30 from the bank, without it at 50.
        game.Restart("2026-06-10T00:00:00Z");
        Pass.ClaimPendingRewards();
        Pass.ClaimPendingBankCoin();
        Assert.Equal(coins + (hasPass ? 80 : 50), Player.Money);
    }

    [Fact]
    public void TurningTheClockBackBringsNoSeasonBack()
    {
        using var game = new PassGame();
        game.Restart("2026-04-02T00:00:00Z");
        // The date lies within season 10 again, but April has been seen, so there is no season at
        // all.
        game.Restart("2026-03-12T00:00:00Z");
        Assert.Null(Pass.GetCurrentBattlePass());
    }

    [Fact]
    public void AGoldPassPaidBeforeTheSeasonBeginsIsKeptForIt()
    {
        using var game = new PassGame();
        // Makes the player one who is in no season, so the pass bought next has nothing to belong
        // to. The next start gives it to the season joined then, and it ends with that one.
        Joined.Clear();
        Pass.ActivatePremiumPass();
        Assert.True(Pass.IsPremiumActive());

        game.Restart("2026-03-11T00:00:00Z");
        Assert.Equal((true, 8), (Pass.GetPlayerData()!.HasPremiumPass, ServiceLocator.HealthSystem.GetMaxHealth()));
        game.Restart("2026-04-02T00:00:00Z");
        Assert.False(Pass.IsPremiumActive());
    }

    [Fact]
    public void PlayersOfTheFirstBattlePassGoOnWhereTheyWere()
    {
        // Replace changes both the key and the ID, so season 7 runs on the eleventh of March and
        // matches the old data below.
        using var game = new PassGame(seasons: Spring.Replace("40", "7") + Template);
        var old = Player.PlayerSaveDataStorage.BattlePass;
        // The old dates are written with the day first.
        old.SetDate("01-03-2026 00:00", "31-03-2026 00:00", 7);
        old.AddBPDefaultData(3);
        (old.BpExp, old.tierIndex, old.BpIAPDate, old.FreeData[1]!.isBuy) = (120, 1, "02-03-2026 00:00", true);
        Player.PlayerSaveDataStorage.UnClaimedBattlepassData.Items = [new() { itemData = new() { currency = 70, fullHeartRate = 1 } }];
        // The restart reads the player from storage, so the old data has to be written there
        // first.
        Player.SaveStorage();

        game.Restart("2026-03-11T00:00:00Z");
        var player = Joined[7];
        Assert.Equal((120, 1, true, true), (player.CurrentExp, player.CurrentLevel, player.HasPremiumPass, Player.PlayerSaveDataStorage.BattlePassTutorial));
        // Index 1 was marked as bought in the old list, and the purchase date of the pass became
        // HasPremiumPass above.
        Assert.Equal([1], player.ClaimedFreeRewards);
        Assert.Equal([ItemType.Coin, ItemType.FullHeart], Pass.GetPendingRewards().Select(static item => item.ItemType));
        Assert.Equal(0, Player.PlayerSaveDataStorage.BattlePass.Version);
    }

    /// <summary>
    /// The query is lazy and reads the log when it is gone through. With from, a test leaves out
    /// what was logged earlier.
    /// </summary>
    private static IEnumerable<string> Told(PassGame game, string report, int from = 0) =>
        game.Game.LogLines.Skip(from).Select(static line => line.Text).Where(line => line.Contains($"Event: {report}"));
}
