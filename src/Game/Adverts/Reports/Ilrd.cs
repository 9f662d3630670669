/*
 * Holds what one step of an advert sends as JSON. Of fills in what follows from the news: unit,
 * format and cycle, then either the error or the advert's details with one price. Other classes
 * add their own share afterwards, such as DualTrackFlow the unit's name and RecentEcpms the recent
 * lists, before AdvertReports serialises the record.
 */
using Newtonsoft.Json;

namespace Scurry.Game.Adverts;

/// What is told about one step of one advert. The order is that of the text that is sent; what is null is told as null,
/// unless it is marked to be left out.
public sealed class Ilrd
{
    /// <summary>
    /// Of sets either this or Ecpm, and neither when the news has an error or no advert.
    /// </summary>
    [JsonProperty("revenue")]
    public double? Revenue;

    [JsonProperty("eCPM")]
    public double? Ecpm;

    [JsonProperty("adUnitName")]
    public string? AdUnitName;

    [JsonProperty("floorMultiplier")]
    public double? FloorMultiplier;

    [JsonProperty("previousECPM")]
    public double? PreviousEcpm;

    [JsonProperty("floorECPM")]
    public double? FloorEcpm;

    [JsonProperty("consecutiveFailCycles")]
    public int? ConsecutiveFailCycles;

    [JsonProperty("maxConsecutiveFailCycles")]
    public int? MaxConsecutiveFailCycles;

    /// <summary>
    /// RewardedReplacement.Describe sets this to true together with the reason. For other units it
    /// leaves both null, and they are missing from the text.
    /// </summary>
    [JsonProperty("isRewardedReplacement", NullValueHandling = NullValueHandling.Ignore)]
    public bool? IsRewardedReplacement;

    [JsonProperty("replacementReason", NullValueHandling = NullValueHandling.Ignore)]
    public string? ReplacementReason;

    [JsonProperty("displayDurationMs", NullValueHandling = NullValueHandling.Ignore)]
    public long? DisplayDuration;

    /// <summary>
    /// RewardedAdverts sets true or null, so for its adverts the field appears only when closing
    /// the advert granted the reward.
    /// </summary>
    [JsonProperty("grantedOnDismiss", NullValueHandling = NullValueHandling.Ignore)]
    public bool? GrantedOnDismiss;

    /// <summary>
    /// RecentEcpms gives null for an empty list, so a missing field means that there are no values
    /// to tell.
    /// </summary>
    [JsonProperty("recentInterstitialEcpms", NullValueHandling = NullValueHandling.Ignore)]
    public IReadOnlyList<double>? RecentInterstitialEcpms;

    [JsonProperty("recentRewardedEcpms", NullValueHandling = NullValueHandling.Ignore)]
    public IReadOnlyList<double>? RecentRewardedEcpms;

    [JsonProperty("suppressedCalls", NullValueHandling = NullValueHandling.Ignore)]
    public int? SuppressedCalls;

    [JsonProperty("networkName")]
    public string? NetworkName;

    [JsonProperty("adUnitId")]
    public string? AdUnitId;

    [JsonProperty("placement")]
    public string? Placement;

    [JsonProperty("networkPlacement")]
    public string? NetworkPlacement;

    [JsonProperty("creativeId")]
    public string? CreativeId;

    [JsonProperty("adFormat")]
    public string? AdFormat;

    [JsonProperty("cycleId")]
    public int CycleId;

    /// <summary>
    /// Of does not set this, so it is sent as false unless the caller fills it in.
    /// </summary>
    [JsonProperty("isReadyToShow")]
    public bool IsReadyToShow;

    [JsonProperty("errorMessage")]
    public string? ErrorMessage;

    [JsonProperty("adLoadFailInfo")]
    public string? AdLoadFailInfo;

    /// Adverts that are still to be seen are compared by eCPM; later ones count by what they brought.
    public static Ilrd Of(AdvertNews news, int cycle)
    {
        var record = new Ilrd { AdUnitId = news.Unit, AdFormat = news.Format.Text(), CycleId = cycle };
        // An error ends the record here: network, placement and prices stay null even if the news
        // carries an advert as well.
        if (news.Error is { } error)
        {
            (record.ErrorMessage, record.AdLoadFailInfo) = (error.Message, error.LoadInfo);
            return record;
        }

        if (news.Ad is not { } ad)
            return record;

        (record.NetworkName, record.Placement, record.NetworkPlacement, record.CreativeId) = (ad.Network, ad.Placement, ad.NetworkPlacement, ad.Creative);
        // The pattern covers both steps, so the format test applies to either. A loaded rewarded
        // advert gets its eCPM, while a hidden one and a loaded banner get the revenue.
        if (news.Format != TVAdFormat.Banner && news.Step is AdvertStep.Loaded or AdvertStep.Displayed)
            record.Ecpm = ad.Ecpm;
        else
            record.Revenue = ad.Revenue;

        return record;
    }
}
