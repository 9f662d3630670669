using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Crash reports say which version of each advert network was in the game.
internal static class NetworkVersions
{
    private const string FileName = "AdvertNetworks.json";

    public static void Report()
    {
        try
        {
            var versions = JsonConvert.DeserializeObject<Dictionary<string, string>>(Platform.Current.Assets.ReadText(FileName) ?? "{}");
            foreach (var (network, version) in versions ?? [])
                RarodoLog.LogCustomKey($"max_network_{network.ToLowerInvariant()}_android_adapter", version);
        }
        catch (JsonException e)
        {
            RarodoLog.LogError("MaxVersionReporter", $"{FileName} could not be read: {e.Message}");
        }
    }
}
