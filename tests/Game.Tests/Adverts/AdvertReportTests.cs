/*
 * Reads back the log lines that adverts leave behind and compares them with fixed names, orders
 * and amounts. Two tests build an AdvertGame with set prices, watch rewarded adverts through the
 * screen and pick the lines by tag with Told or Records. The last one reads no lines: it starts
 * plain games under different advert settings and compares how long they take to show the first
 * level.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Adverts;

namespace Scurry.Game.Tests.Adverts;

/// Names, order and kind of what is told about adverts are a contract with those who read it.
public sealed class AdvertReportTests
{
    [Fact]
    public void SomebodyWatchesAnAdvert()
    {
        // Prices are for a thousand views, so 12.5 becomes a revenue of 0.0125 in the record and
        // in both analytics lines below. The empty list leaves interstitials without an advert.
        using var game = new AdvertGame(network: static network => (network.InterstitialEcpm, network.RewardedEcpm) = ([], [12.5]));
        game.Game.Driver.Wait(4);
        AdvertGame.Adverts.ShowRewardedVideo("one_more_life", RewardedAdCategory.Gotcha, RewardedAdSource.IapStore).Forget();
        game.Game.CloseAdvert();

        var records = game.Records.Where(static record => record.Name.StartsWith("OnRewarded", StringComparison.Ordinal)).ToArray();
        // The second request stands before the closing event, because the next advert is asked for
        // while this one is still open.
        Assert.Equal(
            ["OnRewardedRequested", "OnRewardedVideoLoadedEvent", "OnRewardedVideoShownEvent", "OnRewardedVideoReceivedRewardEvent", "OnRewardedRequested", "OnRewardedVideoClosedEvent"],
            records.Select(static record => record.Name));
        // Property order and nulls are compared too, so adding, renaming or moving a property
        // breaks this. A duration from 5000 to 5099 and the creative's name are left open.
        Assert.Matches(
            """
            ^{"revenue":0.0125,"eCPM":null,"adUnitName":null,"floorMultiplier":null,"previousECPM":null,"floorECPM":null,"consecutiveFailCycles":null,"maxConsecutiveFailCycles":null,"displayDurationMs":50\d\d,"recentRewardedEcpms":\[12.5\],"networkName":"Scurry","adUnitId":"2000000000000000","placement":"","networkPlacement":"","creativeId":"[a-z-]+","adFormat":"Rewarded Video","cycleId":0,"isReadyToShow":false,"errorMessage":null,"adLoadFailInfo":null}$
            """,
            records[^1].What.ToString(Formatting.None));

        // Whoever pays and the publisher speak of the same advert.
        string tapped = game.Told("EVENT").Single(static line => line.Contains("ad_placement_"));
        // The pattern leaves out I, L, O and U, as the alphabet of a ULID does. The id found here
        // has to come back in the attribution line.
        string id = Regex.Match(tapped, "[0-9A-HJKMNP-TV-Z]{26}").Value;
        Assert.EndsWith($"ad_placement_category: gotcha, ad_placement_source: iap_store, ad_placement_item: one_more_life, mediation_info: |{id}, result: -1", tapped);
        Assert.Contains($"ad_format=Rewarded Video, ad_uuid={id}, ad_placement_category=gotcha", game.Told("ATTRIBUTION").Single(static line => line.StartsWith("TrackAdRevenue", StringComparison.Ordinal)));
        Assert.Equal(
            ["ad_impression", "custom_ad_impression"],
            game.Told("ANALYTICS").Where(static line => line.EndsWith("value=0.0125, currency=USD", StringComparison.Ordinal)).Select(static line => line.Split(' ')[0]));
    }

    /// The first time for much money on the first day, then for each tenth of it.
    [Theory]
    [InlineData(0, "2.4 0.6 0.6 0.6 0.6")]
    [InlineData(1, "")]
    public void MuchRevenueIsPassedOn(int days, string passedOn)
    {
        // At 600 for a thousand, one advert earns 0.6. Three make 1.8, still below the threshold
        // of 2; the fourth makes 2.4, which is passed on whole. The other four pass on 0.6 apiece,
        // which is 30 percent of 2.
        using var game = new AdvertGame(
            remote: [("rev_fw_threshold", "2"), ("rev_fw_frequency_percentage", "30")],
            network: static network => (network.RewardedEcpm, network.WatchSeconds) = ([600], 0));
        game.Game.Clock.Advance(TimeSpan.FromDays(days));
        for (int i = 0; i < 8; i++)
        {
            game.Game.AwaitAdverts();
            AdvertGame.Adverts.ShowRewardedVideo("one_more_life").Forget();
            game.Game.CloseAdvert();
        }

        Assert.Equal(passedOn, string.Join(' ', game.Told("APPEVENTS").Where(static line => line.StartsWith("LogPurchase", StringComparison.Ordinal))
            .Select(static line => Regex.Match(line, @"[\d.]+").Value)));
    }

    /// However adverts behave, nobody waits for them.
    [Theory]
    [InlineData("off")]
    [InlineData("silent")]
    [InlineData("without any")]
    public void TheGameStartsAsFastWithoutThem(string adverts)
    {
        // The times must be exactly equal, so even a short wait for adverts would show. The price
        // lists are emptied in all three cases, which is the whole of "without any".
        Assert.Equal(SecondsToStart(static _ => { }), SecondsToStart(settings =>
        {
            settings.IsEnabled = adverts != "off";
            settings.StartSeconds = adverts == "silent" ? -1 : 0.1f;
            settings.InterstitialEcpm = settings.RewardedEcpm = [];
        }));

        static float SecondsToStart(Action<AdvertSettings> behave)
        {
            using var game = new TestGame();
            behave(AdvertSettings.Current);
            Scurry.Game.App.ScurryGame.Begin(game.Loop);
            Assert.True(game.Driver.WaitUntil(() => game.Driver.Find("Level 1") != null));
            return (float)Time.UnscaledNow;
        }
    }
}
