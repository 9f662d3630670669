using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

#pragma warning disable IDE1006 // The names are the keys of the remote values.

/// Adverts that nobody asked for. A server that says anything about them says it all: what it leaves out is 0.
public sealed class AdsRemoteConfig
{
    public bool banner_enabled;

    /// In seconds.
    public int interstitial_cool_down;
    public int ad_free_days;
    public int ad_first_level;

    private static AdsRemoteConfig Usual => new() { interstitial_cool_down = 60, ad_free_days = 1, ad_first_level = 5 };

    public static AdsRemoteConfig Read()
    {
        try
        {
            return JsonConvert.DeserializeObject<AdsRemoteConfig>(RemoteConfig.Get("ads_settings", "")!) ?? Usual;
        }
        catch (JsonException e)
        {
            Log.Warning($"ads_settings could not be read: {e.Message}");
            return Usual;
        }
    }
}
