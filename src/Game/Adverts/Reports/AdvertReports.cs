/*
 * Turns the steps of an advert into two kinds of report. Tell finds the event name by format and
 * step, adds the recent eCPMs for fullscreen adverts and sends the record as JSON; then
 * TellPublisher sends the same news, in another shape, to the publishing partners. Names outside
 * the table can be sent through the overload that takes a name. AdvertRevenue calls TellPublisher
 * directly for payments.
 */
using System.Globalization;
using Newtonsoft.Json;
using Scurry.Game.Analytics;

namespace Scurry.Game.Adverts;

/// Tells the server and the publisher of every step of every advert.
internal sealed class AdvertReports(RecentEcpms recent)
{
    /// <summary>
    /// Tell looks names up without a check, so a missing pair throws. Paid has no entry for any
    /// format, Rewarded has one for rewarded adverts only, and banners have none for Displayed,
    /// DisplayFailed or Hidden. A further step needs its entry here before it is told.
    /// </summary>
    private static readonly Dictionary<(TVAdFormat, AdvertStep), string> _names = new()
    {
        [(TVAdFormat.Interstitial, AdvertStep.Requested)] = "OnInterstitialRequested",
        [(TVAdFormat.Interstitial, AdvertStep.Loaded)] = "OnInterstitialLoadedEvent",
        [(TVAdFormat.Interstitial, AdvertStep.LoadFailed)] = "OnInterstitialFailedEvent",
        [(TVAdFormat.Interstitial, AdvertStep.Displayed)] = "OnInterstitialShownEvent",
        [(TVAdFormat.Interstitial, AdvertStep.DisplayFailed)] = "OnInterstitialFailedToShowEvent",
        [(TVAdFormat.Interstitial, AdvertStep.Clicked)] = "OnInterstitialClickedEvent",
        [(TVAdFormat.Interstitial, AdvertStep.Hidden)] = "OnInterstitialDismissedEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.Requested)] = "OnRewardedRequested",
        [(TVAdFormat.RewardedAd, AdvertStep.Loaded)] = "OnRewardedVideoLoadedEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.LoadFailed)] = "OnRewardedVideoFailedEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.Displayed)] = "OnRewardedVideoShownEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.DisplayFailed)] = "OnRewardedVideoFailedToPlayEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.Clicked)] = "OnRewardedVideoClickedEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.Rewarded)] = "OnRewardedVideoReceivedRewardEvent",
        [(TVAdFormat.RewardedAd, AdvertStep.Hidden)] = "OnRewardedVideoClosedEvent",
        [(TVAdFormat.Banner, AdvertStep.Requested)] = "OnBannerRequested",
        [(TVAdFormat.Banner, AdvertStep.Loaded)] = "OnAdLoadedEvent",
        [(TVAdFormat.Banner, AdvertStep.LoadFailed)] = "OnAdFailedEvent",
        [(TVAdFormat.Banner, AdvertStep.Clicked)] = "OnAdClickedEvent",
        [(TVAdFormat.Banner, AdvertStep.Expanded)] = "OnAdExpandedEvent",
        [(TVAdFormat.Banner, AdvertStep.Collapsed)] = "OnAdCollapsedEvent",
    };

    /// The advert's own id is that of its placement; banners have none.
    public void Tell(AdvertNews news, Ilrd record, string? uuid = null)
    {
        Tell(_names[(news.Format, news.Step)], record, describesRecent: news.Format != TVAdFormat.Banner);
        TellPublisher(news, uuid);
    }

    public void Tell(string name, Ilrd record, bool describesRecent = true)
    {
        // Has to come before the record is serialised, as it fills in two of its fields.
        if (describesRecent)
            recent.Describe(record);

        Rarodo.AdEventV2(name, JsonConvert.SerializeObject(record));
    }

    /// <summary>
    /// Steps without a case, such as Displayed, Rewarded and Hidden, send nothing. Loaded, Clicked
    /// and Paid need the advert, and both failures need the error; a null there throws.
    /// </summary>
    internal static void TellPublisher(AdvertNews news, string? uuid)
    {
        var ad = news.Ad;
        var error = news.Error;
        switch (news.Step)
        {
            case AdvertStep.Requested:
                // The unit goes out as impression_id here, where the later steps send the uuid.
                Tell("LogAdLoadEvent", ("impression_id", news.Unit));
                break;
            case AdvertStep.Loaded:
                Tell("LogAdLoadedEvent", ("impression_id", uuid), ("creative_id", ad!.Creative), ("load_ms", ad.LatencyMs));
                Tell("LogAdLoadedDetailsEvent", ("ad_unit_id", news.Unit), ("impression_id", uuid), ("network", ad.Network), ("format", FormatCode(news.Format)), ("revenue", ad.Revenue));
                break;
            case AdvertStep.LoadFailed:
                Tell("LogAdLoadFailedEvent", ("impression_id", uuid), ("load_ms", error!.LatencyMs), ("error_code", error.Code), ("error", error.Message));
                break;
            case AdvertStep.DisplayFailed:
                // The advert may be missing here, unlike in the other cases that use it; its two
                // values are then sent as empty text.
                Tell("LogAdFailedEvent", ("impression_id", uuid), ("creative_id", ad?.Creative), ("load_ms", ad?.LatencyMs), ("error_code", error!.Code), ("error", error.Message));
                break;
            case AdvertStep.Clicked:
                Tell("LogAdClickEvent", ("impression_id", uuid), ("creative_id", ad!.Creative), ("load_ms", ad.LatencyMs));
                break;
            case AdvertStep.Paid:
                Tell("LogAdImpressionEvent", ("ad_unit_id", news.Unit), ("impression_id", uuid), ("format", FormatCode(news.Format)), ("network", ad!.Network), ("network_placement", ad.NetworkPlacement), ("revenue", ad.Revenue), ("precision", ad.Precision));
                break;
        }

        // Within this method the local function hides the class's own Tell. The invariant culture
        // makes 0.5 go out with a point whatever the device's language, and null becomes empty
        // text.
        static void Tell(string what, params (string Name, object? Value)[] values) =>
            Partners.Tell(PartnerKind.Publishing, what, values.Select(static entry => KeyValuePair.Create(entry.Name, Convert.ToString(entry.Value, CultureInfo.InvariantCulture) ?? "")));
    }

    /// <summary>
    /// The last arm takes rewarded adverts and any other format.
    /// </summary>
    private static int FormatCode(TVAdFormat format) => format switch
    {
        TVAdFormat.Banner => 1,
        TVAdFormat.Interstitial => 2,
        _ => 3,
    };
}
