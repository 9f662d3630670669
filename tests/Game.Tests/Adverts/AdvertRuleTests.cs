/*
 * Checks what holds an advert back: level, days since installation, remote settings, time and
 * levels since the last one, and the conditions of player groups. Play builds a game with an age
 * and remote settings, Rarodo.LevelStarted tells it the level, and ShouldShowInterstitial gives
 * the verdict as an AdShowResult. The banner test follows the retries through the records instead.
 */
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;

namespace Scurry.Game.Tests.Adverts;

/// When adverts would be too much, for whoever asks.
public sealed class AdvertRuleTests
{
    /// <summary>
    /// The first row is allowed, and the others differ from it in one thing, so the result names
    /// the rule that this one thing breaks.
    /// </summary>
    [Theory]
    [InlineData(16, 2, "", "", AdShowResult.Allowed)]
    [InlineData(15, 2, "", "", AdShowResult.LevelNotReached)]
    [InlineData(16, 0, "", "", AdShowResult.AdFreePeriod)]
    [InlineData(16, 2, "vosk_interstitial_enabled", "false", AdShowResult.InterstitialDisabled)]
    [InlineData(16, 2, "vosk_ads_display_logic", "incremental", AdShowResult.TimerCooldown)]
    [InlineData(16, 2, "vosk_ads_first_interstitial_delay", "30", AdShowResult.FirstDelayLock)]
    public void AnInterstitialIsTooMuch(int level, int days, string setting, string value, AdShowResult result)
    {
        // The key becomes a file name in AdvertGame, so an empty one is replaced by a name that
        // stands for no setting under test.
        using var game = Play(days, (setting.Length == 0 ? "nothing" : setting, value));
        Rarodo.LevelStarted(level, "1", null);
        Assert.Equal(result, AdvertGame.Adverts.ShouldShowInterstitial());
        Assert.Contains($"result: {result}, display_logic: ", game.Told("EVENT").Last());
    }

    /// It needs a minute and two levels, counted from the last one that was closed or watched.
    [Theory]
    [InlineData(30, 30, AdShowResult.TimerCooldown)]
    [InlineData(61, 21, AdShowResult.LevelFrequency)]
    [InlineData(61, 22, AdShowResult.Allowed)]
    public void TheNextOneHasToWait(int seconds, int level, AdShowResult result)
    {
        using var game = Play(2);
        game.Game.AwaitAdverts();
        Rarodo.LevelStarted(20, "1", null);
        // A rewarded advert starts the count here, although the question is about an interstitial.
        // It was watched at level 20, so 21 is one level too early and 22 is enough. After 30
        // seconds the timer answers before the levels are looked at.
        AdvertGame.Adverts.ShowRewardedVideo("one_more_life").Forget();
        game.Game.CloseAdvert();
        game.Game.Driver.Wait(seconds);
        Rarodo.LevelStarted(level, "2", null);
        Assert.Equal(result, AdvertGame.Adverts.ShouldShowInterstitial());
    }

    [Fact]
    public void ABannerIsLookedForUntilThereIsOne()
    {
        using var game = Play(2);
        // A price of 0 is no advert, so two requests fail and the third succeeds. After 2.5
        // seconds there is still nothing to tap; 7 seconds later there is.
        AdvertSettings.Current.BannerEcpm = [0, 0, 1];
        AdvertGame.Adverts.LoadBanner(autoShow: true);
        game.Game.Driver.Wait(2.5f);
        Assert.Null(game.Game.Driver.Find("Look"));
        game.Game.Driver.Wait(7);
        game.Game.Driver.Tap("Look");
        Assert.Equal(
            ["OnBannerRequested", "OnAdFailedEvent", "OnBannerRequested", "OnAdFailedEvent", "OnBannerRequested", "OnAdLoadedEvent", "OnAdClickedEvent"],
            game.Records.Where(static record => (string?)record.What["adFormat"] == "Banner").Select(static record => record.Name));
    }

    [Fact]
    public void GroupsOfPlayersAreFoundByConditions()
    {
        // A new player meets the empty condition of group 1 and that of group 4, but is not above
        // level 900, which gives "3:1,4". Segments 5 and 7 have no group that fits, or no groups
        // at all, and are left out of the result.
        var config = new SegmentConfig
        {
            segments =
            [
                new("all", 3, [new("a", 1, ""), new("b", 2, "level > 900"), new("c", 4, "totalRewardedCount == 0 && !isBuyer")]),
                new("none", 5, [new("d", 6, "timespend > 900")]),
                new("empty", 7, null),
            ],
        };
        using var game = Play(0);
        Assert.Equal(["3:1,4"], SegmentTargeting.Find(config));
    }

    private static AdvertGame Play(int days, params (string, string)[] remote) => new(remote: remote, installedDaysAgo: days);
}
