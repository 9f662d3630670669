/*
 * Decides from a remote config and the player's save whether the web shop is offered, and looks up
 * what its products contain. The config is parsed once, in the constructor, so later remote
 * changes need a new instance. The answers themselves are worked out at each call from the save,
 * the settings and the clock, so a first purchase or a changed toggle takes effect at once.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

public enum EgoOfferDisplayMode
{
    StoreOnly,
    RarodoOnly,
    Both,
}

/// Whether this player is offered the web shop, and what its products contain.
public sealed class DirectStoreService
{
    private const string RemoteConfigKey = "direct_store_settings";
    private const string TogglePrefKey = "ds_toggle_state";

    private readonly IReadOnlyList<PaymentBackendType> _backends;
    private readonly DirectStoreConfig _config;
    /// <summary>
    /// Tells a config that was read from the defaults that replace a missing or unreadable one;
    /// with the defaults the shop stays unavailable.
    /// </summary>
    private readonly bool _configLoaded;

    public DirectStoreService(IReadOnlyList<PaymentBackendType> backends)
    {
        _backends = backends;
        var config = Load();
        _configLoaded = config != null;
        _config = config ?? new DirectStoreConfig();
    }

    private static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public bool IsDirectStoreAvailable() => _backends.Contains(PaymentBackendType.RarodoPayments) && _configLoaded && IsInstallDateGatePassed();

    /// <summary>
    /// Parts of a day count: with 30, a start 29.9 days ago is still too recent. A start date that
    /// can't be parsed keeps the gate shut.
    /// </summary>
    public bool IsInstallDateGatePassed() => _config.installDate <= 0
        || DateTimeUtil.TryParseAny(Player.GameStartDate, out var start) && (ServerClock.DeviceUtc - start).TotalDays >= _config.installDate;

    public bool HasPurchasedFromDS() => Player.HasPurchasedFromDirectStore;

    public void MarkDSPurchase()
    {
        Player.HasPurchasedFromDirectStore = true;
        Rarodo.SaveStorage();
    }

    /// Null when the web shop doesn't sell it.
    public IAPProductInfo? GetProductInfoForDS(PurchaseTypeIAP type) => Find(type)?.Info;

    public string? GetBadgeForDS(PurchaseTypeIAP type) => Find(type)?.badge;

    /// The badge of a product that is shown with web prices; none while the web shop is closed.
    public string? GetShownBadge(PurchaseTypeIAP type, PaymentBackendType backend) =>
        backend == PaymentBackendType.RarodoPayments && IsDirectStoreAvailable() ? GetBadgeForDS(type) : null;

    public EgoOfferDisplayMode GetEgoOfferDisplayMode()
    {
        if (!IsDirectStoreAvailable())
            return EgoOfferDisplayMode.StoreOnly;

        return _config.dsNonBuyerEgoDsOffer && HasPurchasedFromDS() && IsTogglePersistenceActive() && LoadToggleState()
            ? EgoOfferDisplayMode.RarodoOnly
            : EgoOfferDisplayMode.Both;
    }

    public bool IsTogglePersistenceActive() => _config.isTogglePrefSaveActive;

    public bool LoadToggleState() => Platform.Current.Settings.GetInt(TogglePrefKey) == 1;

    public void PersistToggleState(bool isOn)
    {
        // With persistence off, a value stored earlier is left as it was, and LoadToggleState
        // still returns it.
        if (!IsTogglePersistenceActive())
            return;

        Platform.Current.Settings.Set(TogglePrefKey, isOn ? 1 : 0);
        Rarodo.FlushSettings();
    }

    public string? GetToggleBadge() => _config.toggleBadge;

    private DirectStoreProduct? Find(PurchaseTypeIAP type)
    {
        string id = IAPProductRegistry.GetProductId(type, PaymentBackendType.RarodoPayments);
        // MarkDSPurchase ends the bonus, and the same id then leads to the usual list. To get the
        // bonus contents of a first purchase, look them up before marking it.
        bool hasBonus = _config.isFirstTimePurchaseBonusActive && !HasPurchasedFromDS();
        // There is no fallback: while the bonus holds, a product missing from the bonus list is
        // not found, even if the usual list has it.
        return (hasBonus ? _config.firstTimeBonusProducts : _config.products)?.Find(product => product?.productId == id);
    }

    private static DirectStoreConfig? Load()
    {
        if (RemoteConfig.Get(RemoteConfigKey, "") is not { Length: > 0 } text)
            return null;

        try
        {
            var config = JsonConvert.DeserializeObject<DirectStoreConfig>(text) ?? throw new JsonException("deserialized config is null");
            // Validate only logs its complaints, so a config with flaws is still used.
            config.Validate();
            return config;
        }
        catch (JsonException e)
        {
            Log.Error($"[DirectStore] Failed to parse config: {e.Message}");
            return null;
        }
    }
}
