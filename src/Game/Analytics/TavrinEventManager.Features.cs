/*
 * Reports the shop, hearts, adverts, boosters and the alien delivery, all through Send. Booster
 * events start from the id and level that Booster sets, and BoosterUsed adds the state of the
 * delivery and the rainbow orb. Delivery events are sent only while UfoDrop.IsTest holds.
 * SourceSave is kept per game for reports that name where a purchase began.
 */
using Scurry.Engine;
using Scurry.Game.Events;

namespace Scurry.Game.Analytics;

/// Shop, adverts, boosters and hearts.
public static partial class TavrinEventManager
{
    private static readonly PerGame<string?> _sourceSave = new(static () => null);

    /// Where the player last tapped something to buy; none in this run yet.
    public static string? SourceSave
    {
        get => _sourceSave.Value;
        set => _sourceSave.Value = value;
    }

    /// The player has switched to the web shop, and that is remembered.
    private static bool ShowsWebPrices => App.ServiceLocator.IAPManager.DirectStore is { } shop
        && shop.IsDirectStoreAvailable() && shop.IsTogglePersistenceActive() && shop.LoadToggleState();

    /// The shop opened by itself, or because the player wanted it.
    public static void IAPStoreOpened(bool isAutomatic) =>
        Send("iap_store_opened", Params.New().Set("source", isAutomatic ? "auto_landing" : "ui_button").Set("key2", ShowsWebPrices ? "direct_store" : "default_store"));

    public static void HeartRefillClicked() => Send("heartrefill_clicked");

    public static void HeartRefillPurchased() => Send("heartrefill_purchased");

    public static void HeartRefillCantafford() => Send("heartrefill_cantafford");

    /// Adverts count for the level before them.
    public static void RewardedAdTapped(string placement) => Send("rw_ad_tapped", Params.New().Set("id", placement), GetLevel - 1);

    /// <summary>
    /// A player at level 12 is reported at 11, because GetLevel has already moved on to the next
    /// level to play.
    /// </summary>
    public static void RewardedAdCompleted(string placement) => Send("rw_ad_completed", Params.New().Set("id", placement), GetLevel - 1);

    public static void RewardedAdFailed(string placement) => Send("rw_ad_failed", Params.New().Set("id", placement), GetLevel - 1);

    public static void BoosterUsed(string boosterName)
    {
        // The result of Set is dropped below, so this relies on Set changing the very object it is
        // called on.
        var parameters = Booster(boosterName);
        if (UfoDrop.IsTest)
        {
            // Players in the test send both keys even before the delivery is reached, then with
            // step 0 and "false"; outside the test the keys are missing.
            parameters
                .Set("alien_delivery_step", UfoDrop.IsReached ? UfoDrop.Step : 0)
                .Set("is_alien_delivery_active", UfoDrop.IsReached ? "true" : "false");
        }

        Send("booster_used", OrbUses(parameters
            .Set("is_rainbow_orb_activated", App.ServiceLocator.RainbowOrbManager.IsActivated ? "true" : "false")
            .Set("rainbow_orb_step", Data.PlayerSaveDataStorage.RainbowOrbProgress)));
    }

    public static void BoosterCantafford(string boosterName) => Send("booster_cantafford", Booster(boosterName));

    public static void BoosterPurchased(string boosterName) => Send("booster_purchased", Booster(boosterName));

    public static void BoosterRewardedClicked(string boosterName) => Send("booster_rw_clicked", Booster(boosterName));

    public static void BoosterRewardedCompleted(string boosterName) => Send("booster_rw_completed", Booster(boosterName));

    /// <summary>
    /// Carries no step or capacity, unlike the two delivery events that go through SendDelivery.
    /// </summary>
    public static void AlienDeliveryActivated()
    {
        if (UfoDrop.IsTest)
            Send("alien_delivery_activated");
    }

    public static void AlienDeliveryTutorialShown() => SendDelivery("alien_delivery_tutorial_shown");

    public static void AlienDeliveryInfoClicked() => SendDelivery("alien_delivery_info_clicked");

    /// <summary>
    /// Asks only for the test, not for IsReached, so step and capacity go out as they stand.
    /// </summary>
    private static void SendDelivery(string name)
    {
        if (UfoDrop.IsTest)
            Send(name, Params.New().Set("alien_delivery_step", UfoDrop.Step).Set("alien_delivery_capacity", UfoDrop.Capacity));
    }

    /// <summary>
    /// The level is repeated among the parameters, beside the one that Send passes with the event.
    /// </summary>
    private static Params Booster(string name) => Params.New().Set("id", name).Set("level", GetLevel);
}
