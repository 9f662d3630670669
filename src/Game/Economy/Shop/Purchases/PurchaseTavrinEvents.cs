/*
 * Turns the steps of purchases and offers into analytics events, sent through TavrinEventManager
 * with their parameters. IAPItemTapped also leaves its source in TavrinEventManager.SourceSave,
 * where it outlives the call. Revenue takes another way: it goes to the attribution partners and,
 * for dollars, to TavrinRarodoManager as well. The three offer events share Offer, which adds the
 * level.
 */
using System.Globalization;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// What is told about purchases and offers.
public static class PurchaseTavrinEvents
{
    /// The source also goes with a golden ticket bought later.
    public static void IAPItemTapped(string itemName, IAPSource source)
    {
        TavrinEventManager.SourceSave = source.ToString();
        TavrinEventManager.Send("iap_item_tapped", Params.New().Set("item_name", itemName).Set("source", source.ToString()));
    }

    /// <summary>
    /// RewardGiverService.Grant calls this after its save, so the orb step read here is the one
    /// that holds once the goods were given.
    /// </summary>
    public static void IAPItemPurchased(string itemName) => TavrinEventManager.Send("iap_item_purchased", Params.New()
        .Set("item_name", itemName)
        .Set("rainbow_orb_step", ServiceLocator.DataManager.PlayerSaveDataStorage.RainbowOrbProgress));

    public static void IAPItemFailed(string itemName, string reason) =>
        TavrinEventManager.Send("iap_item_failed", Params.New().Set("item_name", itemName).Set("reason", reason));

    public static void RestorePurchasedTapped() => TavrinEventManager.Send("restore_purchase_tapped");

    public static void RestorePurchasedCompleted() => TavrinEventManager.Send("restore_purchase_completed");

    public static void DirectStoreToggled(bool isOn) =>
        TavrinEventManager.Send("direct_store_toggled", Params.New().Set("direct_store_toggle", isOn ? "on" : "off"));

    public static void OfferShow(string offer) => Offer("offer_shown", offer);

    public static void OfferAccepted(string offer) => Offer("offer_accepted", offer);

    public static void OfferRejected(string offer) => Offer("offer_rejected", offer);

    internal static void Revenue(AttributionToken token, PaidPurchase paid)
    {
        // The invariant culture keeps the point in the number: 4.99 is sent as "4.99" even where
        // the player's machine would write "4,99".
        Partners.Tell(PartnerKind.Attribution, token.Text(),
            new("revenue", paid.Price.ToString(CultureInfo.InvariantCulture)),
            new("currency", paid.Currency));
        // The amount is passed on without its currency and nothing converts it, so a price in
        // another currency would be counted as dollars.
        if (paid.Currency == "USD")
            TavrinRarodoManager.LogIapLtv((float)paid.Price);
    }

    /// What the player is shown of a purchase: "iap_popup_completed" and the like.
    internal static void Popup(string name, string productId, string state, string detail) =>
        TavrinEventManager.Send($"iap_popup_{name}", Params.New()
            .Set("item_name", productId)
            .Set("state", state)
            .Set("detail", detail)
            .Set("timestamp", DateTexts.Write(ServerClock.DeviceUtc)));

    private static void Offer(string name, string offer) =>
        TavrinEventManager.Send(name, Params.New().Set("type", offer).Set("level", TavrinEventManager.GetLevel));
}
