using Scurry.Engine;
using Scurry.Game.Events;

namespace Scurry.Game.Analytics;

/// Shop, adverts, boosters and hearts.
public static partial class TavrinEventManager
{
    private static readonly PerGame<string?> _sourceSave = new(static () => null);

    /// The shop opened by itself, or because the player wanted it.
    public static void IAPStoreOpened(bool isAutomatic) =>
        Send("iap_store_opened", Params.New().Set("source", isAutomatic ? "auto_landing" : "ui_button").Set("key2", "default_store"));

    /// Where it was tapped also goes with a golden ticket bought later.
    public static void IAPItemTapped(string itemName, string source)
    {
        _sourceSave.Value = source;
        Send("iap_item_tapped", Params.New().Set("item_name", itemName).Set("source", source));
    }

    public static void IAPItemPurchased(string itemName) =>
        Send("iap_item_purchased", Params.New().Set("item_name", itemName).Set("rainbow_orb_step", Data.PlayerSaveDataStorage.RainbowOrbProgress));

    public static void IAPItemFailed(string itemName, string resultError) =>
        Send("iap_item_failed", Params.New().Set("item_name", itemName).Set("reason", resultError));

    public static void HeartRefillClicked() => Send("heartrefill_clicked");

    public static void HeartRefillPurchased() => Send("heartrefill_purchased");

    public static void HeartRefillCantafford() => Send("heartrefill_cantafford");

    /// Adverts count for the level before them.
    public static void RewardedAdTapped(string placement) => Send("rw_ad_tapped", Params.New().Set("id", placement), GetLevel - 1);

    public static void RewardedAdCompleted(string placement) => Send("rw_ad_completed", Params.New().Set("id", placement), GetLevel - 1);

    public static void RewardedAdFailed(string placement) => Send("rw_ad_failed", Params.New().Set("id", placement), GetLevel - 1);

    public static void BoosterUsed(string boosterName)
    {
        var parameters = Booster(boosterName);
        if (UfoDrop.IsTest)
        {
            parameters
                .Set("alien_delivery_step", UfoDrop.IsReached ? UfoDrop.Step : 0)
                .Set("is_alien_delivery_active", UfoDrop.IsReached ? "true" : "false");
        }

        Send("booster_used", OrbUses(parameters
            .Set("is_rainbow_orb_activated", App.ServiceLocator.RainbowOrbManager.IsAvailableInLevel ? "true" : "false")
            .Set("rainbow_orb_step", Data.PlayerSaveDataStorage.RainbowOrbProgress)));
    }

    public static void BoosterCantafford(string boosterName) => Send("booster_cantafford", Booster(boosterName));

    public static void BoosterPurchased(string boosterName) => Send("booster_purchased", Booster(boosterName));

    public static void BoosterRewardedClicked(string boosterName) => Send("booster_rw_clicked", Booster(boosterName));

    public static void BoosterRewardedCompleted(string boosterName) => Send("booster_rw_completed", Booster(boosterName));

    public static void OfferShow(string offerName) => Send("offer_shown", Offer(offerName));

    public static void OfferAccepted(string offerName) => Send("offer_accepted", Offer(offerName));

    public static void OfferRejected(string offerName) => Send("offer_rejected", Offer(offerName));

    public static void DirectStoreToggled(bool isOn) => Send("direct_store_toggled", Params.New().Set("direct_store_toggle", isOn ? "on" : "off"));

    public static void RestorePurchasedTapped() => Send("restore_purchase_tapped");

    public static void RestorePurchasedCompleted() => Send("restore_purchase_completed");

    private static Params Booster(string name) => Params.New().Set("id", name).Set("level", GetLevel);

    private static Params Offer(string name) => Params.New().Set("type", name).Set("level", GetLevel);
}
