using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// How the advert network of this machine behaves: "adverts" in providers.json. Seconds below 0 mean never.
public sealed class AdvertSettings
{
    /// Off: nobody is asked and nothing is shown.
    [JsonProperty("enabled")]
    public bool IsEnabled { get; set; } = true;

    [JsonProperty("start_seconds")]
    public float StartSeconds { get; set; } = 0.1f;

    [JsonProperty("load_seconds")]
    public float LoadSeconds { get; set; } = 0.3f;

    /// Before an advert can be closed.
    [JsonProperty("watch_seconds")]
    public float WatchSeconds { get; set; } = 5;

    /// What is paid for a thousand views, one request after the other and then from the start. 0: there is no advert.
    [JsonProperty("interstitial_ecpm")]
    public double[] InterstitialEcpm { get; set; } = [8, 12, 10];

    [JsonProperty("rewarded_ecpm")]
    public double[] RewardedEcpm { get; set; } = [15, 22, 18];

    [JsonProperty("banner_ecpm")]
    public double[] BannerEcpm { get; set; } = [0.5];

    /// So many adverts can't be shown, although there were some.
    [JsonProperty("show_failures")]
    public int ShowFailures { get; set; }

    /// Off: the network forgets to say that an advert was watched.
    [JsonProperty("rewards")]
    public bool Rewards { get; set; } = true;

    [JsonProperty("optimiser_seconds")]
    public float OptimiserSeconds { get; set; } = 0.1f;

    /// The player is one of those whom the optimiser leaves alone, to compare.
    [JsonProperty("skips_optimiser")]
    public bool SkipsOptimiser { get; set; }

    public static AdvertSettings Current => Providers.Part<AdvertSettings>("adverts");

    internal double[] Ecpm(TVAdFormat format) => format switch
    {
        TVAdFormat.Interstitial => InterstitialEcpm,
        TVAdFormat.RewardedAd => RewardedEcpm,
        _ => BannerEcpm,
    };
}
