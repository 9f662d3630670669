/*
 * Ties each product to its two shop keys, in both directions. A purchase starts from the type, and
 * `GetProductId` gives the key for the chosen backend; a payment comes back with only a key, from
 * which `GetPurchaseType` finds the type and `IsRarodoProductId` the shop. Everything reads the
 * one table `All`, so a key has to belong to a single row and a single column.
 */
namespace Scurry.Game.Economy;

/// Whether a product can be bought again and again.
public enum StoreProductType
{
    Consumable,
    NonConsumable,
}

/// A product by its names in the store and in the web shop. Its goods are counted under the source.
public sealed record ProductEntry(PurchaseTypeIAP Type, string Key, string RarodoKey, string? TransactionSource, StoreProductType StoreType = StoreProductType.Consumable);

public static class IAPProductRegistry
{
    /// <summary>
    /// The keys can't be derived from each other or from the type: `battlePass` is a golden pass on
    /// the web. `noAds` is the one row without a transaction source, so whoever reads that has to
    /// allow for null.
    /// </summary>
    public static readonly IReadOnlyList<ProductEntry> All =
    [
        new(PurchaseTypeIAP.noAds, "noads_quorvel", "quorvel_no_ads_web", null, StoreProductType.NonConsumable),
        new(PurchaseTypeIAP.noAdsBundle, "noadsbundle_quorvel", "quorvel_no_ads_bundle_web", "no_ads_bundle_iap_buy", StoreProductType.NonConsumable),
        new(PurchaseTypeIAP.battlePass, "battle_pass_quorvel", "quorvel_golden_pass_web", "battle_pass_iap_buy"),
        new(PurchaseTypeIAP.coin1, "coin1_quorvel", "quorvel_coin_pack_1_web", "coin1_iap_buy"),
        new(PurchaseTypeIAP.coin2, "coin2_quorvel", "quorvel_coin_pack_2_web", "coin2_iap_buy"),
        new(PurchaseTypeIAP.coin3, "coin3_quorvel", "quorvel_coin_pack_3_web", "coin3_iap_buy"),
        new(PurchaseTypeIAP.coin4, "coin4_quorvel", "quorvel_coin_pack_4_web", "coin4_iap_buy"),
        new(PurchaseTypeIAP.coin5, "coin5_quorvel", "quorvel_coin_pack_5_web", "coin5_iap_buy"),
        new(PurchaseTypeIAP.coin6, "coin6_quorvel", "quorvel_coin_pack_6_web", "coin6_iap_buy"),
        new(PurchaseTypeIAP.infLife1, "inf_life1_quorvel", "quorvel_inf_life_1_web", "inf_life1_bundle_iap_buy"),
        new(PurchaseTypeIAP.infLife2, "inf_life2_quorvel", "quorvel_inf_life_2_web", "inf_life2_bundle_iap_buy"),
        new(PurchaseTypeIAP.infLife3, "inf_life3_quorvel", "quorvel_inf_life_3_web", "inf_life3_bundle_iap_buy"),
        new(PurchaseTypeIAP.failBundle1, "fail_offer1_quorvel", "quorvel_fail_offer_web", "fail_offer1_bundle_iap_buy"),
    ];

    /// <summary>
    /// Throws if the type has no row, so a new `PurchaseTypeIAP` needs one before it can be priced
    /// or sold. The way back from a key gives null instead, and `IAPManager` then leaves the
    /// payment unconfirmed.
    /// </summary>
    public static ProductEntry Get(PurchaseTypeIAP type) => All.First(product => product.Type == type);

    /// <summary>
    /// Without a backend the store's key is meant.
    /// </summary>
    public static string GetProductId(PurchaseTypeIAP type, PaymentBackendType backend = PaymentBackendType.StoreIAP) =>
        backend == PaymentBackendType.RarodoPayments ? Get(type).RarodoKey : Get(type).Key;

    /// Null for what this version doesn't know.
    public static PurchaseTypeIAP? GetPurchaseType(string productId) =>
        All.FirstOrDefault(product => product.Key == productId || product.RarodoKey == productId)?.Type;

    /// <summary>
    /// `IAPManager` decides by this whether a payment is handed over with the web shop's contents
    /// or the store's. A key that isn't in the table gives false, just as a store key does, so the
    /// type has to be checked first.
    /// </summary>
    public static bool IsRarodoProductId(string productId) => All.Any(product => product.RarodoKey == productId);
}
