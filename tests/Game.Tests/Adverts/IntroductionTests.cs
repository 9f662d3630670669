/*
 * Starts games with prepared consent files and checks what analytics, the crash reporter and the
 * advert networks are told about the player. The files are written into a folder of the test's own
 * before AdvertGame begins the game, because the answers are looked for at the start. Reporter
 * keeps what it is told, while the other listeners are read from the log or from the network's
 * settings.
 */
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Adverts;

/// What others learn about the player when the game starts.
public sealed class IntroductionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees another's answers. The game is
    /// disposed at the end of the test method, before Dispose deletes the folder under it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-consent-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("", "", "")]
    [InlineData("analytics: false", "value=False", "")]
    [InlineData("crash_reports: false", "", "off")]
    public void TheyHearWhoItIsAndWhetherTheyMayKnow(string answers, string analytics, string reports)
    {
        File.WriteAllText(Path.Combine(_folder, Providers.FileName), $"{{ consent: {{ {answers} }} }}");
        var reporter = new Reporter();
        // The callback runs after the platform is set up and before the game begins, early enough
        // for the reporter to hear the introduction.
        using var game = new AdvertGame(remote: [("consent_mode_v2_enabled", "true")], data: _folder, network: _ => RarodoLog.Reporter = reporter);
        Assert.Contains(game.Told("EVENT"), static line => line.Contains("rarodo_firebase_user_id", StringComparison.Ordinal));
        // No such line reads as an empty text, so the rows with "" demand that nothing was said
        // about consent.
        Assert.Equal(analytics, game.Told("ANALYTICS").FirstOrDefault(static line => line.StartsWith("SetAnalyticsConsent", StringComparison.Ordinal))?["SetAnalyticsConsent ".Length..] ?? "");
        Assert.Equal((reports, RarodoCore.Instance!.userId), (reporter.Switched, reporter.Keys["user"]));
        Assert.Equal(("1.0.0", "testers"), (reporter.Keys["max_network_scurry_android_adapter"], reporter.Keys["user_tag"]));
    }

    /// A platform speaks with the networks itself. What it was told counts for the optimiser, too.
    [Theory]
    [InlineData("", "False")]
    [InlineData("denied_all: false", null)]
    public void TheNetworksHearEachAnswerOnce(string answers, string? told)
    {
        // Two sources disagree on purpose. Without a platform answer the saved "False" reaches the
        // network; with one, the game itself must tell the network nothing, hence null.
        File.WriteAllText(Path.Combine(_folder, Providers.FileName), $"{{ consent: {{ {answers} }} }}");
        File.WriteAllText(Path.Combine(_folder, "rarodo_personalized_ads_gdpr"), "False");
        using var game = new AdvertGame(data: _folder);
        Assert.Equal(told, AdvertGame.NetworkSetting("has_user_consent"));
    }

    [Fact]
    public void TheNetworksHearWhoItIsHoweverLate()
    {
        using var game = new AdvertGame();
        game.Game.Driver.Wait(10);
        // The user id alone is not sent, even after ten seconds. Once the adid is there, both go
        // out together, joined by a bar.
        Assert.Null(AdvertGame.NetworkSetting("user_id"));
        RarodoCore.Instance!.adid = "a9";
        game.Game.Driver.Wait(0.1f);
        Assert.Equal($"{RarodoCore.Instance.userId}|a9", AdvertGame.NetworkSetting("user_id"));
    }

    private sealed class Reporter : ICrashReporter
    {
        public Dictionary<string, string> Keys { get; } = [];

        /// <summary>
        /// Stays empty until SetEnabled is called, which tells "not asked" from "on" and "off".
        /// </summary>
        public string Switched { get; private set; } = "";

        public bool IsAvailable => true;

        public void Log(string message)
        {
        }

        public void LogException(Exception exception)
        {
        }

        public void SetCustomKey(string key, string value) => Keys[key] = value;

        public void SetUser(string id) => Keys["user"] = id;

        public void SetEnabled(bool isEnabled) => Switched = isEnabled ? "on" : "off";
    }
}
