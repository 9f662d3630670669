using Newtonsoft.Json.Linq;
using Scurry.Game.Adverts;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Adverts;

/// A game whose server says about adverts what the test wants, and which writes down what is reported of them.
internal sealed class AdvertGame : IDisposable
{
    private readonly OwnAssets _assets = new();

    public AdvertGame(object? adConfig = null, (string Key, string Value)[]? remote = null, Action<AdvertSettings>? network = null, string? data = null, int installedDaysAgo = 0)
    {
        foreach (var (key, value) in remote ?? [])
            _assets.Write($"RemoteConfig/{key}.json", value);

        Game = new TestGame(assets: _assets.Folder, data: data);
        if (installedDaysAgo > 0)
            Game.Platform.Settings.Set("rarodo_install_time", Game.Clock.GetUtcNow().AddDays(-installedDaysAgo).ToUnixTimeMilliseconds());

        network?.Invoke(AdvertSettings.Current);
        var usual = LocalBackend.Current;
        usual.Answer("/v3/open", _ => new
        {
            internal_config = new { storage_remote_enabled = false },
            ad_config = adConfig,
            remote_config_json = JObject.FromObject(new { tag = "testers", data = new { keys = (remote ?? []).Select(static entry => entry.Key), values = (remote ?? []).Select(static entry => entry.Value) } }).ToString(),
        });
        ScurryGame.Begin(Game.Loop);
        Assert.True(Game.Driver.WaitUntil(static () => TVAdvertisementManager.Instance.IsInitialized));
    }

    public TestGame Game { get; }

    public static TVAdvertisementManager Adverts => TVAdvertisementManager.Instance;

    /// What the advert networks were told of the player.
    public static string? NetworkSetting(string name) => ((LocalMediation)Adverts.Mediation).Settings.GetValueOrDefault(name);

    /// What the server and the partners were told, in its order.
    public IEnumerable<string> Told(string tag) => Game.LogLines
        .Where(line => line.Text.StartsWith($"<{tag}> ", StringComparison.Ordinal))
        .Select(line => line.Text[(tag.Length + 3)..]);

    public IEnumerable<(string Name, JObject What)> Records => Told("AD").Select(static line =>
    {
        string[] parts = line["Event: ".Length..].Split(" JSON: ", 2);
        return (parts[0], JObject.Parse(parts[1]));
    });

    /// The last digit of each unit, when it was asked for an advert and when one was shown: "1 2 3 show3".
    public string Story(TVAdFormat format = TVAdFormat.Interstitial) => string.Join(' ', Records
        .Where(record => (string?)record.What["adFormat"] == format.Text())
        .Select(static record => (record.Name.Contains("Requested") ? "" : record.Name.Contains("Shown") ? "show" : null, Unit: (string?)record.What["adUnitId"]))
        .Where(static entry => entry.Item1 != null)
        .Select(static entry => entry.Item1 + entry.Unit![^1]));

    public void Dispose()
    {
        Game.Dispose();
        _assets.Dispose();
    }
}
