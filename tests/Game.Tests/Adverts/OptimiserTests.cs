/*
 * Checks which unit serves interstitials when an optimiser answers, declines, is late or may not
 * be asked. The remote configuration names its units, AdvertSettings decides how it behaves, and
 * the result is read from the story and from one event about the player's group.
 */
using Scurry.Game.Adverts;

namespace Scurry.Game.Tests.Adverts;

/// Somebody else may choose between two units, if they answer in time and the player doesn't mind.
public sealed class OptimiserTests
{
    /// <summary>
    /// Interstitials have both tracks, 8 and 9. Rewarded adverts have one, so they stay with the
    /// usual unit 0.
    /// </summary>
    private const string Config = """
        { "app_id": "scurry", "interstitial": { "enabled": true, "nefta_track1": "8", "nefta_track2": "9" }, "rewarded": { "enabled": true, "nefta_track1": "7" } }
        """;

    [Theory]
    [InlineData("optimized_group", "9 show9", 0)]
    [InlineData("control_group", "0 show0", 1)]
    [InlineData("timeout", "0 show0", 1)]
    [InlineData("consent_deny", "0 show0", 1)]
    public void TheOptimiserServesThoseItMay(string status, string story, int skips)
    {
        string data = Directory.CreateTempSubdirectory("scurry-adverts-").FullName;
        if (status == "consent_deny")
            File.WriteAllText(Path.Combine(data, "rarodo_personalized_ads_gdpr"), "False");

        using (var game = new AdvertGame(remote: [("nefta_config_android", Config)], data: data, network: network =>
        {
            // The first request finds nothing and the second pays, so the story ends with the unit
            // that was asked last.
            network.InterstitialEcpm = [0, 10];
            network.SkipsOptimiser = status == "control_group";
            // Six seconds is longer than the five waited below, so the usual unit has to step in
            // before an answer comes.
            network.OptimiserSeconds = status == "timeout" ? 6 : 0.1f;
        }))
        {
            game.Game.Driver.Wait(5);
            AdvertGame.Adverts.ShowInterstitial(InterstitialAdSource.Other);
            Assert.EndsWith(story, game.Story());
            Assert.Single(game.Told("EVENT"), line => line.Contains($"nefta_group_resolved") && line.Contains($"skip_optimization: {skips}") && line.Contains(status));

            // Rewarded adverts have only one of the two units it needs.
            Assert.Equal("0", game.Story(TVAdFormat.RewardedAd));
        }

        // Only after the block has disposed the game that uses the folder.
        Directory.Delete(data, recursive: true);
    }
}
