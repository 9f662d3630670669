/*
 * Checks when an interstitial is shown to a player who asked for a rewarded advert, and that the
 * reward comes either way. Play sets one price for each kind and waits until they have loaded. The
 * tests then ask through ShowRewardedVideo, close what appears and read the task's result and the
 * reason in the records.
 */
using Scurry.Game.Adverts;

namespace Scurry.Game.Tests.Adverts;

/// Whoever asks for a rewarded advert may be shown an interstitial, and is rewarded all the same.
public sealed class ReplacementTests
{
    private const string PaysMore = "vosk_rewarded_replacement_enabled";
    private const string NoOther = "vosk_rewarded_replacement_no_fill_enabled";
    private const string Guard = "vosk_rewarded_replacement_no_fill_ecpm_multiplier";

    /// <summary>
    /// By price, the interstitial must pay more: 11 beats 10, but 10 does not. That rule needs a
    /// rewarded advert to compare with, so at 0 nothing comes. The other rule works just then, and
    /// leaves a rewarded advert alone even against 50.
    /// </summary>
    [Theory]
    [InlineData(PaysMore, 10, 11, "ecpm")]
    [InlineData(PaysMore, 10, 10, "none")]
    [InlineData(PaysMore, 0, 10, "nothing to watch")]
    [InlineData(NoOther, 10, 50, "none")]
    [InlineData(NoOther, 0, 10, "no_fill")]
    public void AnInterstitialComesInstead(string setting, double rewarded, double interstitial, string reason)
    {
        using var game = Play([(setting, "true")], rewarded, interstitial);
        Assert.Equal(reason != "nothing to watch", RewardedAdvert.IsAvailable);
        var result = AdvertGame.Adverts.ShowRewardedVideo("level_end_x2coin");
        // CloseAdvert demands an advert on the screen, so it is left out where none can come.
        if (reason != "nothing to watch")
            game.Game.CloseAdvert();

        game.Game.Driver.Wait(0.1f);
        Assert.Equal(reason == "nothing to watch" ? TVRewardedAdResult.Failed : TVRewardedAdResult.Finished, result.Result);
        // When no interstitial was dismissed, the default record has no content and the reason
        // reads as null.
        Assert.Equal(reason is "ecpm" or "no_fill" ? reason : null,
            (string?)game.Records.LastOrDefault(static record => record.Name == "OnInterstitialDismissedEvent").What?["replacementReason"]);
    }

    [Fact]
    public void TheRewardedAdvertComesWhenItsReplacementFails()
    {
        using var game = Play([(PaysMore, "true")], 10, 20);
        // The interstitial pays 20 against 10 and is tried first. Its one failure sends the player
        // on to the rewarded advert, which still finishes the same task.
        AdvertSettings.Current.ShowFailures = 1;
        var result = AdvertGame.Adverts.ShowRewardedVideo("level_end_x2coin");
        Assert.Equal("0 show0", game.Story(TVAdFormat.RewardedAd));
        game.Game.CloseAdvert();
        Assert.Equal(TVRewardedAdResult.Finished, result.Result);
    }

    /// A cheap one does not stand in for dear ones, until the player has waited for a minute.
    [Fact]
    public void CheapOnesWaitForAMinute()
    {
        using var game = Play([(NoOther, "true"), (Guard, "0.5")], 48, 24);
        // Emptied after the first one has loaded: that one can still be watched for 48, but none
        // follows it. What remains is an interstitial for 24, just half as much, and with a guard
        // of 0.5 this is held back.
        AdvertSettings.Current.RewardedEcpm = [];
        AdvertGame.Adverts.ShowRewardedVideo("level_end_x2coin");
        game.Game.CloseAdvert();
        game.Game.Driver.Wait(10);
        Assert.False(RewardedAdvert.IsAvailable);
        // Asking has a side effect, the report of the block. The second question shows that it is
        // reported once and not for each look.
        Assert.False(RewardedAdvert.IsAvailable);
        Assert.Single(game.Told("EVENT"), static line => line.Contains("rw_replacement_no_fill_guard_blocked"));
        game.Game.Driver.Wait(50);
        Assert.True(RewardedAdvert.IsAvailable);
    }

    private static AdvertGame Play((string, string)[] remote, double rewarded, double interstitial)
    {
        var game = new AdvertGame(remote: remote, network: network => (network.RewardedEcpm, network.InterstitialEcpm) = ([rewarded], [interstitial]));
        game.Game.Driver.Wait(4);
        return game;
    }
}
