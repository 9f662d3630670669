/*
 * Checks the rules that the game's data keeps for coins, boosters, purchases, resets and dates,
 * each test on a newly started game of its own. Such a game holds 150 coins and 2 of each booster,
 * and the expected numbers build on that. SetMoney and the booster methods take a difference, not
 * a new total. The coin and booster tests act through Data and then look at the totals, the events
 * heard or the stored settings text.
 */
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class DataManagerTests : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OnlyGainedCoinsCountAsEarned()
    {
        var heard = new List<string>();
        _game.Data.OnCurrencyChanged.Listen(() => heard.Add($"{_game.Data.Money}"));
        _game.Data.CoinsEarned.Listen(coins => heard.Add($"earned {coins}"));
        _game.Data.SetMoney(-100);
        _game.Data.SetMoney(30);

        // 150 - 100 gives 50, and 30 more gives 80. The loss raises no earned event, and the new
        // total is announced before the gain.
        Assert.Equal(["50", "80", "earned 30"], heard);
    }

    [Fact]
    public void NoGiftIsTooLarge()
    {
        // 150 + int.MaxValue does not fit an int, so a plain sum would turn negative; the total
        // must stop at 1,000,000,000 instead.
        _game.Data.SetMoney(int.MaxValue);
        _game.Data.AddUfoBooster(int.MaxValue, "gift");
        Assert.Equal((1_000_000_000, 1_000_000_000), (_game.Data.Money, _game.Data.GetUfoBoosterCount));
    }

    [Fact]
    public void EveryBoosterIsSavedAtOnce()
    {
        _game.Data.AddUfoBooster(-1, "used");
        _game.Data.AddRainbowHoleBooster(2, "gift");
        // Read without asking for a save: it must already hold 2 - 1 = 1 and 2 + 2 = 4, with the
        // third booster still at 2.
        string before = _game.Platform.Settings.GetText(RarodoStorageManager.DataKey);
        _game.Data.AddExtraSlotBooster(3, "gift");

        Assert.Contains("\"UfoBooster\":1,\"RainbowBooster\":4,\"ExtraSlotBooster\":2", before);
        Assert.Contains("\"ExtraSlotBooster\":5", _game.Platform.Settings.GetText(RarodoStorageManager.DataKey));
    }

    [Fact]
    public void ANoAdsPurchaseIsHeardAgainSoonAfter()
    {
        int heard = 0;
        _game.Data.NoAdsPurchasedAction.Listen(() => heard++);
        _game.Data.NoAdsPurchased();
        Assert.Equal((1, true), (heard, _game.Data.GetNoAdsBuy));

        _game.Driver.Wait(2.1f);
        Assert.Equal(2, heard);
    }

    [Fact]
    public void AResetKeepsWhatOutlivesIt()
    {
        Filled.Fill(_game.Record);
        _game.Record.BattlePass = new BattlePassStorageData();
        // Read before the reset. Filled values differ from those of a new record, so finding them
        // again shows that they were kept.
        string lastLevel = _game.Record.LastLevelID;
        int backup = _game.Record.LevelBackup.Level;
        _game.Record.ResetStorage();

        Assert.Equal((1, 0, "PlayerOne", 1, true), (_game.Record.Level, _game.Record.Currency, _game.Record.Name, _game.Record.SaveHeart, _game.Record.IsLevelLoaderMigrated));
        Assert.Equal((lastLevel, backup, true), (_game.Record.LastLevelID, _game.Record.LevelBackup.Level, _game.Record.DQTutorial));
        Assert.Empty(_game.Record.MeteorHuntSaveData.CompletedStageIDs);
    }

    /// <summary>
    /// Days come first, with dashes or dots between. 2025-04-01 lies just past the end of the
    /// season, and 01-13-2025 has no month 13.
    /// </summary>
    [Theory]
    [InlineData("01-03-2025 10:00", true)]
    [InlineData("31.03.2025 23:59:00", true)]
    [InlineData("2025-04-01 00:00", false)]
    [InlineData("01-13-2025 10:00", false)]
    [InlineData("", false)]
    public void AnOldBattlePassWasBoughtWithinItsSeason(string bought, bool isBought)
    {
        _game.ExpectError("Tarih parse edilemedi");
        var pass = new BattlePassStorageData { BpIAPDate = bought };
        pass.SetDate("01-03-2025 10:00", "31-03-2025 23.59", 1);

        Assert.Equal(isBought, pass.IsBattlePassIAP);
    }

    [Fact]
    public void TheBattlePassClockCanRunAhead()
    {
        _game.Platform.Settings.Set("BPTimeDataSet", 1);
        _game.Clock.Advance(new DateTimeOffset(2027, 1, 31, 10, 0, 0, TimeSpan.Zero) - _game.Clock.GetUtcNow());

        // This is 29 days ahead of the clock, as February 2027 has 28 days.
        Assert.Equal(new DateTime(2027, 3, 1, 10, 0, 0), _game.Data.GetSecureServerTime());
    }

    /// <summary>
    /// The region is dropped, Hebrew goes by its older code IW, Bokmål becomes NO, and Chinese
    /// falls back to EN.
    /// </summary>
    [Theory]
    [InlineData("fr-CA", "FR")]
    [InlineData("he-IL", "IW")]
    [InlineData("nb-NO", "NO")]
    [InlineData("zh-Hans", "EN")]
    public void TheServicesHaveTheirOwnCodesForLanguages(string locale, string code) =>
        Assert.Equal(code, DeviceTexts.Language(System.Globalization.CultureInfo.GetCultureInfo(locale)));
}
