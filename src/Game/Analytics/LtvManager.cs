/*
 * Keeps running sums of what adverts and purchases brought in, along with the conversion value.
 * They are read from the settings when the instance is made, and each update changes the property,
 * stores it and flushes at once. Only advert revenue goes on to TavrinEventUtils.
 */
using Scurry.Engine;

namespace Scurry.Game.Analytics;

/// What the player has been worth so far, in US dollars.
public sealed class LtvManager
{
    private const string RevenueKey = "LtvManagerltv_storage_key";
    private const string ConversionKey = "LtvManagercv_history";
    private const string PurchasesKey = "LtvManageriap_ltv_storage_key";

    private static readonly PerGame<LtvManager> _instance = new(static () => new LtvManager());

    private LtvManager()
    {
    }

    /// By adverts.
    public float LifeTimeRevenue { get; private set; } = Settings.GetFloat(RevenueKey);

    /// <summary>
    /// It is -1 as long as none has been stored.
    /// </summary>
    public int ConversionValue { get; private set; } = Settings.GetInt(ConversionKey, -1);

    public float IapLifetimeRevenue { get; private set; } = Settings.GetFloat(PurchasesKey);

    public bool IsBuyer => IapLifetimeRevenue > 0;

    private static KeyValueStore Settings => Platform.Current.Settings;

    public static LtvManager GetInstance() => _instance.Value;

    /// An advert was paid for.
    public void UpdateRevenue(float rev)
    {
        LifeTimeRevenue += rev;
        Settings.Set(RevenueKey, LifeTimeRevenue);
        Rarodo.FlushSettings();

        // Has to follow the new sum: EventData reads LifeTimeRevenue when it is made, and would
        // otherwise carry the old one.
        TavrinEventUtils.GetInstance().SendRevenueEvents(rev);
        TavrinEventUtils.GetInstance().CheckDynamicEvents();
    }

    /// <summary>
    /// The first amount above 0 also turns IsBuyer true, as that is worked out from the sum.
    /// </summary>
    public void UpdateIAPRevenue(float rev)
    {
        IapLifetimeRevenue += rev;
        Settings.Set(PurchasesKey, IapLifetimeRevenue);
        Rarodo.FlushSettings();
    }

    public void UpdateConversionValue(int value)
    {
        ConversionValue = value;
        Settings.Set(ConversionKey, value);
        Rarodo.FlushSettings();
    }
}
