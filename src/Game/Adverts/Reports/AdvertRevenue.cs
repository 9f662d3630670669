/*
 * Joins a payment with what was known about the showing and passes it on. Prepare stores the
 * placement by unit before the showing, Forget drops it when the showing fails, and Receive takes
 * it out when the payment comes, so one entry serves one payment at most. Receive then tells
 * attribution, marks the advert as seen, adds the sum to the forwarding and tells the analytics,
 * app event and publishing partners.
 */
using System.Globalization;
using Scurry.Game.Analytics;

namespace Scurry.Game.Adverts;

/// An advert was seen, and somebody pays for it: everybody who wants to know is told.
internal sealed class AdvertRevenue(TVAdvertisementManager manager)
{
    private const string Currency = "USD";

    private readonly Dictionary<string, List<KeyValuePair<string, string>>> _prepared = [];
    private readonly RevenueForwarding _forwarding = new();

    /// An advert of this unit is about to be shown.
    public void Prepare(string unit, TVAdFormat format, IEnumerable<KeyValuePair<string, string>> placement) =>
        _prepared[unit] = [new("ad_format", format.Text()), .. placement];

    /// It could not be shown.
    public void Forget(string unit) => _prepared.Remove(unit);

    /// Without attribution it goes nowhere.
    public void Receive(AdvertNews news)
    {
        // This stands before everything else, so without an attribution partner the marking, the
        // forwarding and the other partners are skipped too.
        if (!Partners.Has(PartnerKind.Attribution) || news.Ad is not { } ad)
            return;

        // Removing also reads the entry. A second payment for the same unit finds none and is
        // described anew: a fullscreen advert with a fresh id and show_requested false, a banner
        // by its format alone.
        if (!_prepared.Remove(news.Unit, out var placement))
        {
            placement = [new("ad_format", news.Format.Text())];
            if (news.Format != TVAdFormat.Banner)
                placement.AddRange([new("ad_uuid", AdvertPlacement.NewUlid()), new("show_requested", "false")]);
        }

        string revenue = ad.Revenue.ToString(CultureInfo.InvariantCulture);
        Partners.Tell(PartnerKind.Attribution, "TrackAdRevenue",
        [
            new("revenue", revenue),
            new("currency", Currency),
            new("network", ad.Network),
            new("unit", ad.Unit),
            new("placement", ad.Placement),
            new("format", ad.Format),
            .. placement,
            new("network_placement", ad.NetworkPlacement),
            new("creative_id", ad.Creative),
        ]);

        // Only the presence of the key counts, not its value. RewardedReplacement.Describe adds it
        // for an interstitial shown in place of a rewarded advert.
        manager.Of(news.Format)?.MarkSeen(isReplacement: placement.Exists(static entry => entry.Key == "is_rewarded_replacement"));
        _forwarding.Add(ad.Revenue);
        TavrinRarodoManager.LogLtv((float)ad.Revenue);
        foreach (string what in new[] { "ad_impression", "custom_ad_impression" })
        {
            Partners.Tell(PartnerKind.Analytics, what,
                new("ad_platform", "applovin_max"),
                new("ad_source", ad.Network),
                new("ad_unit_name", ad.Unit),
                new("ad_format", news.Format.Text()),
                new("value", revenue),
                new("currency", Currency));
        }

        Partners.Tell(PartnerKind.AppEvents, "LogAdImpression", new("value", revenue), new("currency", Currency));
        AdvertReports.TellPublisher(news, manager.Of(news.Format)?.Placement.Uuid);
    }
}
