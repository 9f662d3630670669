/*
 * Reads a JSON asset that lists advert networks and sets one custom key with the Android version
 * for each. A missing or malformed file is only logged, so the caller goes on without the keys.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Crash reports say which version of each advert network was in the game.
internal static class NetworkVersions
{
    private const string Tag = "MaxVersionReporter";

    public static void Report()
    {
        if (Platform.Current.Assets.ReadText("MaxNetworkVersions") is not { } text)
        {
            RarodoLog.Log(Tag, "MAX network versions file not found");
            return;
        }

        try
        {
            // Covers both a text that yields no object and an object without networks. A network
            // "Abc" gets the key max_network_abc_android_adapter, with an empty value if its
            // version is missing.
            if (JsonConvert.DeserializeObject<NetworkVersionsData>(text)?.networks is not { } networks)
                RarodoLog.Log(Tag, "Failed to parse MAX network versions data");
            else
                foreach (var (network, version) in networks)
                    RarodoLog.LogCustomKey($"max_network_{network.ToLowerInvariant()}_android_adapter", version?.android ?? "");
        }
        catch (JsonException e)
        {
            // Only JSON errors end here; others reach the caller.
            RarodoLog.LogError(Tag, $"Failed to report MAX versions to Crashlytics: {e.Message}");
        }
    }

#pragma warning disable IDE1006 // The names are the keys in the file.

    private sealed record NetworkVersionsData(Dictionary<string, NetworkVersionInfo?>? networks);

    private sealed record NetworkVersionInfo(string? android, string? ios);
}
