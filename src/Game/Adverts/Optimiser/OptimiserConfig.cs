/*
 * Reads from the remote config which units an optimiser may use for interstitial and rewarded
 * adverts. Load parses the text, and Of hands out a format's tracks only when there is an app id
 * and the tracks are enabled with both units named. IsEligible asks Of for both formats, so one
 * usable format is enough.
 */
using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Whether an optimiser is asked, and for which units.
public sealed class OptimiserConfig
{
    [JsonProperty("app_id")]
    public string AppId { get; set; } = "";

    [JsonProperty("interstitial")]
    public Tracks? Interstitial { get; set; }

    [JsonProperty("rewarded")]
    public Tracks? Rewarded { get; set; }

    [JsonIgnore]
    public bool IsEligible => Of(TVAdFormat.Interstitial) != null || Of(TVAdFormat.RewardedAd) != null;

    public static OptimiserConfig Load()
    {
        try
        {
            // Empty text or a literal null parses to null without an exception. That case and
            // malformed text both end in a config without tracks.
            return JsonConvert.DeserializeObject<OptimiserConfig>(RemoteConfig.Get("nefta_config_android", "")!) ?? new OptimiserConfig();
        }
        catch (JsonException e)
        {
            RarodoLog.LogError("NEFTA", $"Failed to parse remote config: {e.Message}");
            return new OptimiserConfig();
        }
    }

    /// Null when the format does without.
    public Tracks? Of(TVAdFormat format)
    {
        // Any format but the interstitial gets the rewarded tracks, banners too.
        var tracks = format == TVAdFormat.Interstitial ? Interstitial : Rewarded;
        return string.IsNullOrEmpty(AppId) || tracks is not { IsValid: true } ? null : tracks;
    }

    public sealed class Tracks
    {
        [JsonProperty("enabled")]
        public bool IsEnabled { get; set; }

        [JsonProperty("nefta_track1")]
        public string Track1 { get; set; } = "";

        [JsonProperty("nefta_track2")]
        public string Track2 { get; set; } = "";

        [JsonIgnore]
        public bool IsValid => IsEnabled && !string.IsNullOrEmpty(Track1) && !string.IsNullOrEmpty(Track2);

        /// As reports call it; null for any other unit.
        public string? NameOf(string unit) => unit == Track1 ? "nefta_track1" : unit == Track2 ? "nefta_track2" : null;
    }
}
