/*
 * Checks how values from the server are read and what serves when they are absent or malformed.
 * Set wraps one key and its value in the document form that RemoteConfig.Init takes, and the tests
 * then read through RemoteConfig or JsonController. Scalars fall back to the caller's default,
 * level lists to the built-in ones, and a stored document to the last one received. Two further
 * tests cover the comparison of versions and the scrambling of stored text.
 */
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.Data;

public sealed class RemoteValueTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The expected text lists bool, int and float, with defaults True, 7 and 7. 15.0 is a float
    /// but no int, parentheses mean a negative number, and 99999999999 is too large for an int, so
    /// 7 serves there.
    /// </summary>
    [Theory]
    [InlineData("True", "True 7 7")]
    [InlineData(" false ", "False 7 7")]
    [InlineData("1", "True 1 1")]
    [InlineData(" +15 ", "True 15 15")]
    [InlineData("15.0", "True 7 15")]
    [InlineData("1,500.25", "True 7 1500.25")]
    [InlineData("(2)", "True 7 -2")]
    [InlineData("99999999999", "True 7 1E+11")]
    [InlineData(null, "True 7 7")]
    public void ScalarsFallBackToTheCallersDefault(string? text, string expected)
    {
        Set("key", text);
        Assert.Equal(expected, FormattableString.Invariant(
            $"{RemoteConfig.GetBool("key", true)} {RemoteConfig.GetInt("key", 7)} {RemoteConfig.GetFloat("key", 7)}"));
    }

    [Fact]
    public void WhatWasReadBeforeAFaultStays()
    {
        _game.ExpectError("Remote values could not be read whole");
        // Three keys but two values, so reading fails at c. The tag, a and b are stored by then,
        // and b counts as present though it is empty, so its fallback x is not used.
        RemoteConfig.Init("""{"tag":"B","data":{"keys":["a","b","c"],"values":["1",""]}}""");

        Assert.Equal(("B", "1", "", "none"), (RemoteConfig.GetTag(), RemoteConfig.Get("a"), RemoteConfig.Get("b", "x"), RemoteConfig.Get("c", "none")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{broken")]
    [InlineData("""{"DifficultyUIStartLevel":5,"UniqueLevels":[{"LevelID":1}],"LoopLevels":[],"FeatureUnlocks":[]}""")]
    [InlineData("""{"DifficultyUIStartLevel":5,"UniqueLevels":[{"LevelID":1}],"FeatureUnlocks":[]}""")]
    public void WithoutUsableLevelListsTheBuiltInOnesServe(string remote)
    {
        Set("level_config", remote);
        var levels = JsonController.RemoteLevelConfig;

        // The remote documents hold one unique level at most, so more than one shows that the
        // built-in lists serve.
        Assert.True(levels.UniqueLevels.Count > 1);
        Assert.NotEmpty(levels.LoopLevels);
        Set("level_config", """{"DifficultyUIStartLevel":5,"UniqueLevels":[],"LoopLevels":[],"FeatureUnlocks":[]}""");
        // Another unusable document must not swap the lists, so the very same instance is
        // expected.
        Assert.Same(levels, JsonController.RemoteLevelConfig);
    }

    [Fact]
    public void ARemoteListReplacesTheDefaultOne()
    {
        Set("level_economy", """{"LevelEconomy":[{"LevelDifficulty":"normal","LevelCurrency":55}]}""");
        var economy = JsonController.LevelEconomyConfig;

        // The remote list names normal levels alone, so both hard kinds pay 40 and not 55.
        Assert.Equal((55, 40, 40), (economy.GetCurrency(false, false), economy.GetCurrency(true, false), economy.GetCurrency(true, true)));
        Set("vosk_booster_rewarded_config", """{"vosk_booster_rewarded_daily_caps_per_booster":[1,2,4]}""");
        // By default Json.NET adds to a list that already exists, which would leave the default
        // caps in front of 1, 2, 4.
        Assert.Equal([1, 2, 4], JsonController.BoosterRewardedConfig.vosk_booster_rewarded_daily_caps_per_booster);
    }

    [Fact]
    public void ALaterStartWithoutTheServerHasItsLastDocuments()
    {
        _game.Platform.Data.WriteText(BackendSettings.FileName, """{ "hosts": { "backend": "https://backend.test" } }""");
        Set("booster_data", """{"ufo":{"activeLevel":99}}""");
        // Each new JsonController plays the part of a start. This one reads 99 as it was
        // delivered; the next gets no usable value and can have 99 just from what was stored.
        Assert.Equal(99, new JsonController().BoosterJsonData!.ufo!.activeLevel);

        Set("booster_data", "");
        var values = new JsonController();
        Assert.Equal(99, values.BoosterJsonData!.ufo!.activeLevel);
        Assert.Equal((4900, 900, 3900, 4900), (values.GetFailCurrency(0), values.GetFailCurrency(1), values.GetFailCurrency(4), values.GetFailCurrency(5)));
    }

    /// <summary>
    /// Parts compare as numbers, so 1.10 is above 1.9. A part that is absent or no number counts as
    /// 0, as in 1.2 against 1.2.0, and the suffix after the underscore is ignored.
    /// </summary>
    [Theory]
    [InlineData("2.0_internal", "2.0", 0)]
    [InlineData("1.2", "1.2.0", 0)]
    [InlineData("1.9", "1.10", -1)]
    [InlineData("1.10", "1.9", 1)]
    [InlineData("", "1.0", 0)]
    [InlineData("1.beta", "1.0.0", 0)]
    [InlineData("1.beta", "1.1", -1)]
    public void VersionsAreComparedByTheirNumbers(string a, string b, int order) => Assert.Equal(order, VersionCheckUtils.CompareVersions(a, b));

    [Fact]
    public void ANullLeavesThePartAsItUsuallyIs()
    {
        Set("iap_data", """{"coin1":null,"coin2":{"currency":null},"noAdsBundle":{"IAPBooster":null},"coin3":{"currency":7}}""");
        var goods = JsonController.DeserializeJson("iap_data", new IAPData());
        // A null in place of a whole part keeps the default, here 1000 coins and 5 boosters. A
        // null number within a part that is given, as in coin2, comes out as 0.
        Assert.Equal((1000, 0, 5, 7), (goods.coin1.currency, goods.coin2.currency, goods.noAdsBundle.IAPBooster.ufo, goods.coin3.currency));
    }

    [Theory]
    [InlineData("1234567")]
    [InlineData("")]
    public void ScrambledTextComesBack(string key)
    {
        _game.Platform.Data.WriteText(BackendSettings.FileName, JsonConvert.SerializeObject(new { scrambler_key = key }));
        PersistentData.WriteScrambled("note", "Çiğdem has 3 keys");

        // The raw text is compared too, because a scrambler that changed nothing would still pass
        // the round trip.
        Assert.Equal(key.Length == 0, PersistentData.ReadText("note") == "Çiğdem has 3 keys");
        Assert.Equal("Çiğdem has 3 keys", PersistentData.ReadScrambled("note"));
    }

    private static void Set(string key, string? value) =>
        RemoteConfig.Init(JsonConvert.SerializeObject(new { tag = "", data = new { keys = new[] { key }, values = new[] { value } } }));
}
