/*
 * Holds names and prices for the pretend stores. LocalStore takes the name for its purchase sheet
 * from NameOf and builds its offers from PriceOf and Format. Whether a product id belongs to the
 * web shop decides which of the two prices applies.
 */
using System.Globalization;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// What the stand-ins for store and web shop call their goods, and what they ask for them.
internal static class PriceTags
{
    /// <summary>
    /// An empty name marks a coin pack, whose name NameOf works out. A purchase type that the
    /// registry knows needs an entry here, or the lookups in NameOf and PriceOf throw.
    /// </summary>
    private static readonly Dictionary<PurchaseTypeIAP, (string Name, decimal Store, decimal Web)> _tags = new()
    {
        [PurchaseTypeIAP.noAds] = ("No adverts", 4.99m, 3.99m),
        [PurchaseTypeIAP.noAdsBundle] = ("No adverts bundle", 8.99m, 7.99m),
        [PurchaseTypeIAP.coin1] = ("", 1.99m, 1.79m),
        [PurchaseTypeIAP.coin2] = ("", 7.99m, 6.99m),
        [PurchaseTypeIAP.coin3] = ("", 13.99m, 11.99m),
        [PurchaseTypeIAP.coin4] = ("", 29.99m, 25.99m),
        [PurchaseTypeIAP.coin5] = ("", 49.99m, 42.99m),
        [PurchaseTypeIAP.coin6] = ("", 89.99m, 76.99m),
        [PurchaseTypeIAP.infLife1] = ("Small bundle", 8.99m, 7.99m),
        [PurchaseTypeIAP.infLife2] = ("Big bundle", 15.99m, 13.99m),
        [PurchaseTypeIAP.infLife3] = ("Giant bundle", 24.99m, 21.99m),
        [PurchaseTypeIAP.failBundle1] = ("Second chance", 3.99m, 3.49m),
        [PurchaseTypeIAP.battlePass] = ("Gold Pass", 7.99m, 6.99m),
    };

    /// Packs of coins are called by what is in them.
    public static string NameOf(string productId)
    {
        // The id must be a known one: without a type this throws, whereas PriceOf answers 0.
        var type = IAPProductRegistry.GetPurchaseType(productId)!.Value;
        if (_tags[type].Name is { Length: > 0 } name)
            return name;

        // The amount of coins is looked up for the backend that the id belongs to. A Currency of
        // 5000 becomes "5,000 coins".
        var backend = IAPProductRegistry.IsRarodoProductId(productId) ? PaymentBackendType.RarodoPayments : PaymentBackendType.StoreIAP;
        return string.Create(CultureInfo.InvariantCulture, $"{ServiceLocator.IAPManager.GetProductInfo(type, backend).Currency:N0} coins");
    }

    /// 0 for what only a newer version sells.
    public static decimal PriceOf(string productId)
    {
        if (IAPProductRegistry.GetPurchaseType(productId) is not { } type)
            return 0;

        // For coin2 a web shop id costs 6.99 and a store id 7.99.
        var (_, store, web) = _tags[type];
        return IAPProductRegistry.IsRarodoProductId(productId) ? web : store;
    }

    public static string Format(decimal price) => string.Create(CultureInfo.InvariantCulture, $"${price:F2}");
}
