/*
 * Adds up advert revenue and reports it as a purchase in portions. Add raises the lifetime total
 * and the waiting sum, and Forward sends the waiting sum and empties it. The first portion has to
 * reach the full threshold on the first day; later ones need only a percentage of it, on any day.
 * The state is kept in the settings, so the sums go on after a restart.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Tells of a player whose adverts brought much on the first day, as if it had been a purchase, and from then on whenever
/// some more has come together.
internal sealed class RevenueForwarding
{
    private const string TotalKey = "ltv_storage_key";
    private const string WaitingKey = "revenue_to_send_key";
    private const string LockKey = "revenue_forwarding_lock_key";
    private const string FirstKey = "first_forward_key";

    private readonly double _first = RemoteConfig.GetDouble("rev_fw_threshold", 1000);
    private readonly double _later;
    private double _total = Settings.GetFloat(TotalKey);
    private double _waiting = Settings.GetFloat(WaitingKey);
    private bool _hasForwarded = Settings.GetText(FirstKey) == bool.TrueString;

    /// <summary>
    /// With the defaults this is 1000 * 10 / 100 = 100. The field initialisers have run by then, so
    /// _first is already set.
    /// </summary>
    public RevenueForwarding() => _later = _first * RemoteConfig.GetInt("rev_fw_frequency_percentage", 10) / 100;

    private static KeyValueStore Settings => Platform.Current.Settings;

    private static bool IsFirstDay => RarodoCore.Instance is { DaysSinceInstall: < 1 };

    private double Threshold => _hasForwarded ? _later : _first;

    public void Add(double revenue)
    {
        _total += revenue;
        _waiting += revenue;
        // After the first portion, 90 waiting and 15 more make 105, and all 105 are sent. A first
        // day that ends below the threshold sends nothing, though both sums keep growing.
        if ((IsFirstDay || _hasForwarded) && _waiting >= Threshold)
            Forward();

        Settings.Set(TotalKey, (float)_total);
        Settings.Set(WaitingKey, (float)_waiting);
        Settings.Set(LockKey, bool.FalseString);
        Rarodo.FlushSettings();
    }

    private void Forward()
    {
        Partners.Tell(PartnerKind.AppEvents, "LogPurchase", new("value", _waiting.ToString(CultureInfo.InvariantCulture)), new("currency", "USD"));
        Rarodo.Event("fb_revenue_forwarding", MonitoringUtils.GetInstance().CurrentLevel.level, Params.New()
            .Set("lifetime_revenue", _total)
            .Set("revenue_to_send", _waiting)
            .Set("frequency", _later)
            .Set("threshold", Threshold));
        // Both are changed only after the reports, which read the waiting sum and, through
        // _hasForwarded, the threshold that was passed.
        _waiting = 0;
        _hasForwarded = true;
        Settings.Set(FirstKey, bool.TrueString);
    }
}
