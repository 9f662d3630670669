/*
 * Asks AdsManager for adverts after won and lost levels and counts those that really appear. The
 * constructor brings the game to a state in which a win may show an advert, and each test then
 * changes one condition or moves time on. Time has two sources here: the driver's waits run the
 * game for seconds, and the clock is advanced by whole days. An open advert has to be closed by
 * the test, since the pause before the next one runs from its closing.
 */
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

using Scurry.Game.Tests.Adverts;

namespace Scurry.Game.Tests.Reports;

/// When an advert may come between two levels.
public sealed class InterstitialTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);
    /// <summary>
    /// Interstitials that reached the Displayed step; other formats and steps do not count.
    /// </summary>
    private int _shown;

    public InterstitialTests()
    {
        LevelCommands.Start(_game.Driver, 1);
        _game.AwaitAdverts();
        TVAdvertisementManager.OnTavrinAdsEvent.Listen((format, step) => _shown += (format, step) == (TVAdFormat.Interstitial, AdvertStep.Displayed) ? 1 : 0);
        // Gets past the first day and the first minute, both of which would hold back adverts in
        // the tests.
        _game.Clock.Advance(TimeSpan.FromDays(1));
        _game.Driver.Wait(60);
    }

    private static AdsManager Adverts => ServiceLocator.AdsManager;

    private static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AWinBringsOneAMinuteFromLevelFiveOn()
    {
        // Level 4 is too early, 5 shows the advert, and 6 comes too soon after it.
        foreach (int level in new[] { 4, 5, 6 })
            Adverts.ShowInterstitial(level);

        Assert.Equal(1, _shown);
        Assert.True(ServiceLocator.DataManager.IsNoAdsOfferPending());

        // It lasted some time: the minute begins when it is closed.
        _game.Driver.Wait(30);
        _game.CloseAdvert();
        _game.Driver.Wait(59);
        Adverts.ShowInterstitial(7);
        Assert.Equal(1, _shown);
        // With the 59 seconds before, this makes 60.1 since closing. The 30 seconds for which the
        // advert was open do not count.
        _game.Driver.Wait(1.1f);
        Adverts.ShowInterstitial(7);
        Assert.Equal(2, _shown);
    }

    /// <summary>
    /// The last case changes nothing and shows one advert, which proves that the zeros of the
    /// others come from their own condition.
    /// </summary>
    [Theory]
    [InlineData("the first day", 0)]
    [InlineData("a first day that can't be read", 1)]
    [InlineData("bought no ads", 0)]
    [InlineData("another window in front", 0)]
    [InlineData("an advert watched", 0)]
    [InlineData("nothing to show", 0)]
    [InlineData("nothing special", 1)]
    public void AWinWith(string what, int adverts)
    {
        switch (what)
        {
            case "the first day":
                Player.GameStartDate = _game.Clock.GetUtcNow().AddHours(-23).ToString("yyyy-MM-dd HH:mm:ss");
                break;
            case "a first day that can't be read":
                // A date that can't be parsed must not be taken for the first day, or this player
                // would never see an advert.
                Player.GameStartDate = "once upon a time";
                break;
            case "bought no ads":
                Player.NoAds = true;
                break;
            case "another window in front":
                _game.Platform.HasFocus = false;
                break;
            case "an advert watched":
                Adverts.RewardedFinish();
                break;
            case "nothing to show":
                // Without entries here no new advert is loaded, but one is still in stock. It is
                // shown and closed first, and 61 seconds pass, so that the pause can't be the
                // reason for the zero.
                AdvertSettings.Current.InterstitialEcpm = [];
                TVAdvertisementManager.Instance.ShowInterstitial(InterstitialAdSource.Other);
                _game.CloseAdvert();
                _game.Driver.Wait(61);
                _shown = 0;
                break;
        }

        Adverts.ShowInterstitial(20);
        Assert.Equal(adverts, _shown);
    }

    [Fact]
    public void AFaultOfOneDoesNotStopTheOthers()
    {
        // The first attempt fails and the one a minute later succeeds, hence a count of one.
        AdvertSettings.Current.ShowFailures = 1;
        Adverts.ShowInterstitial(20);
        _game.Driver.Wait(61);
        Adverts.ShowInterstitial(20);
        Assert.Equal(1, _shown);
    }

    [Fact]
    public void EverySecondLostLevelBringsOneUpToTheLimitOfTheDay()
    {
        JsonController.AdsInterstitialFailConfig.vosk_interstitial_fail_enabled = true;
        JsonController.AdsInterstitialFailConfig.vosk_ads_interstitial_fail_max_count_per_day = 2;
        // The 2nd and 4th losses bring an advert; the 6th would be the third of the day and is
        // stopped by the limit of 2.
        Assert.Equal([0, 1, 1, 2, 2, 2], Enumerable.Range(0, 6).Select(_ => Lose()));

        _game.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(3, Lose());
        // The win follows at once on the advert after a loss, so it shows nothing: both kinds
        // share the pause.
        Adverts.ShowInterstitial(20);
        Assert.Equal(3, _shown);

        int Lose()
        {
            _game.Driver.Wait(61);
            // A loss at level 9 neither shows an advert nor counts as one of the two; otherwise
            // the first round would already give 1.
            Adverts.ShowFailInterstitial(9);
            Adverts.ShowFailInterstitial(10);
            if (_game.Driver.Find("Advert") != null)
                _game.CloseAdvert();

            return _shown;
        }
    }

    [Fact]
    public void ExtraTimeForAnAdvertComesOnceALevel()
    {
        JsonController.EgoRewardedConfig.vosk_ego_rewarded_enabled = true;
        JsonController.EgoRewardedConfig.vosk_ego_rewarded_daily_cap = 2;
        // 61 is not offered, 62 is offered once, 63 uses up the daily cap of 2, and so 64 gets
        // nothing.
        Assert.Equal([false, true, false, true, false], new[] { 61, 62, 62, 63, 64 }.Select(Watch));
        _game.Clock.Advance(TimeSpan.FromDays(1));
        // A new day lifts the cap but not the rule of once a level: 63 stays refused and 64 is now
        // offered.
        Assert.Equal([false, true], new[] { 63, 64 }.Select(Watch));

        static bool Watch(int level)
        {
            bool isOffered = EgoRewardedService.CanShow(level);
            if (isOffered)
                EgoRewardedService.RegisterWatched(level);

            return isOffered;
        }
    }
}
