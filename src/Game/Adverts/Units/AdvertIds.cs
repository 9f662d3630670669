using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// How the advert networks know this game: "advert_ids" in providers.json. The usual ones mean something to the network
/// of this machine only, and no key comes with the game.
public sealed class AdvertIds
{
    [JsonProperty("key")]
    public string Key { get; set; } = "";

    [JsonProperty("banner")]
    public string Banner { get; set; } = "b000000000000000";

    [JsonProperty("interstitial")]
    public UnitIds Interstitial { get; set; } = UnitIds.From('1');

    [JsonProperty("rewarded")]
    public UnitIds Rewarded { get; set; } = UnitIds.From('2');

    [JsonProperty("test_interstitial")]
    public UnitIds TestInterstitial { get; set; } = UnitIds.From('3');

    [JsonProperty("test_rewarded")]
    public UnitIds TestRewarded { get; set; } = UnitIds.From('4');

    /// Places where bids are asked for beforehand. Empty: they are not.
    [JsonProperty("pre_bid_app")]
    public string PreBidApp { get; set; } = "";

    [JsonProperty("pre_bid_banner")]
    public string PreBidBanner { get; set; } = "";

    [JsonProperty("pre_bid_interstitial")]
    public string PreBidInterstitial { get; set; } = "";

    [JsonProperty("pre_bid_rewarded")]
    public string PreBidRewarded { get; set; } = "";

    public static AdvertIds Current => Providers.Part<AdvertIds>("advert_ids");
}

/// The units of one format: one for everything, or three for what is dear, fair and cheap.
public sealed class UnitIds
{
    [JsonProperty("plain")]
    public string Plain { get; set; } = "";

    [JsonProperty("high")]
    public string High { get; set; } = "";

    [JsonProperty("mid")]
    public string Mid { get; set; } = "";

    [JsonProperty("normal")]
    public string Normal { get; set; } = "";

    [JsonIgnore]
    public string[] Ladder => [High, Mid, Normal];

    internal static UnitIds From(char first)
    {
        string start = first + "00000000000000";
        return new() { Plain = start + "0", High = start + "1", Mid = start + "2", Normal = start + "3" };
    }
}
