/*
 * Plays through the requests for adverts with a list of prices, one for each request in turn, and
 * compares them with a short story of unit digits. Slot and Chain build the server's configuration
 * for three units, of which the tests vary the second. AdvertGame hands it to the game, a wait
 * gives the requests time to finish, and Story tells which units were asked and which one was
 * shown.
 */
using Scurry.Game.Adverts;

namespace Scurry.Game.Tests.Adverts;

/// In which order units are asked for adverts, and which one is shown.
public sealed class ChainTests
{
    /// <summary>
    /// The multiplier sets what a unit must pay against the price found before it: after 10, the
    /// second must bring 15. With a least multiplier of 1 it sinks by 0.25 after a failure, from 15
    /// to 12.5 to 10, so 12 fails twice and 11 is taken. With the least at 0 it does not sink, and
    /// 14 fails on the retry as well.
    /// </summary>
    private static object Slot(int order, double multiplier = 1.5, double least = 0, int retries = 1, bool enabled = true, int mostFails = -1) => new
    {
        enabled,
        order,
        multiplier,
        max_retry = retries,
        max_consecutive_fail_cycles = mostFails,
        min_multiplier = least,
        max_multiplier = 1.6,
        step_up = 0.2,
        step_down = 0.25,
    };

    /// <summary>
    /// With nextCycle the lower price waits for the next round, so the second unit is asked once
    /// and the first one's advert is shown.
    /// </summary>
    private static object Chain(object b, bool nextCycle = false, bool disables = false) => new
    {
        enabled = true,
        fail_apply_next_cycle = nextCycle,
        disable_unit_after_consecutive_fail_cycles = disables,
        adunit_a = Slot(0),
        adunit_b = b,
        adunit_c = Slot(2),
    };

    /// What the network pays for each request in turn; 0 is no advert.
    [Theory]
    [InlineData("each pays more than the one before", "10 20 40", "1 2 3 show3")]
    [InlineData("the second finds nothing dear enough", "10 14 14 0", "1 2 2 show1")]
    [InlineData("the first never gives up", "0 0 0 10 20 40", "1 1 1 1 2 3 show3")]
    [InlineData("the second sinks until it finds one", "10 12 12 11 40", "1 2 2 2 3 show3")]
    [InlineData("the second sinks for the next time", "10 12 0", "1 2 show1")]
    [InlineData("the second is left out", "10 20", "1 3 show3")]
    [InlineData("the second is not asked at all", "10 20", "1 show1")]
    public void AChainClimbsAsFarAsItCan(string what, string pays, string story)
    {
        // The description in the test data chooses the configuration, here and by its ending
        // below. Rewording one there without changing it here silently falls back to the plain
        // Slot(1).
        object second = what switch
        {
            "the second sinks until it finds one" => Slot(1, least: 1),
            "the second sinks for the next time" => Slot(1, least: 1),
            "the second is left out" => Slot(1, enabled: false),
            "the second is not asked at all" => Slot(1, mostFails: 0),
            _ => Slot(1),
        };
        using var game = new AdvertGame(
            new { postbid_interstitial = Chain(second, nextCycle: what.EndsWith("next time"), disables: what.EndsWith("not asked at all")) },
            network: network => network.InterstitialEcpm = [.. pays.Split(' ').Select(double.Parse)]);
        game.Game.Driver.Wait(19);
        AdvertGame.Adverts.ShowInterstitial(InterstitialAdSource.Other);
        Assert.Equal(story, game.Story());
    }

    /// <summary>
    /// A ladder asks units 1 to 3 in each round. Without one, unit 0 is asked again after each
    /// failure, here three times, until the fourth request pays.
    /// </summary>
    [Theory]
    [InlineData(true, "10", "1 2 3 show1")]
    [InlineData(true, "0 10 0 10", "1 2 3 1 2 3 show1")]
    [InlineData(false, "0 0 0 10", "0 0 0 0 show0")]
    public void WithoutAChainThereAreThreeUnitsOrOne(bool isLadder, string pays, string story)
    {
        using var game = new AdvertGame(
            new { bidfloor_enabled = true, bidfloor_int_enabled = isLadder },
            network: network => network.InterstitialEcpm = [.. pays.Split(' ').Select(double.Parse)]);
        game.Game.Driver.Wait(19);
        AdvertGame.Adverts.ShowInterstitial(InterstitialAdSource.Other);
        Assert.Equal(story, game.Story());
    }

    /// The player has asked for an advert and waits for its end, whichever it is.
    [Fact]
    public void AnotherUnitTakesThePlaceOfOneThatCannotBeShown()
    {
        using var game = new AdvertGame(new { postbid_rewarded = Chain(Slot(1)) }, network: static network => network.RewardedEcpm = [10, 20, 40]);
        game.Game.Driver.Wait(5);
        // Set once the three units have loaded, so that showing fails for all of them. Unit 1 is
        // then asked again and shown.
        AdvertSettings.Current.ShowFailures = 3;
        var result = AdvertGame.Adverts.ShowRewardedVideo("one_more_life");
        game.Game.Driver.Wait(0.2f);
        // The failures must not reach the caller: the task stays open until some advert was
        // watched or nothing is left to try.
        Assert.False(result.IsCompleted);

        game.Game.Driver.Wait(1);
        game.Game.CloseAdvert();
        // The first 13 characters end with "show1". Requests for later adverts follow and are cut
        // off.
        Assert.Equal("1 2 3 1 show1", game.Story(TVAdFormat.RewardedAd)[..13]);
        Assert.Equal(TVRewardedAdResult.Finished, result.Result);
    }
}
