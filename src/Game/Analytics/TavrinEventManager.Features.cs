using Scurry.Game.Events;

namespace Scurry.Game.Analytics;

/// Shop, adverts, boosters and hearts.
public static partial class TavrinEventManager
{
    /// The shop opened by itself, or because the player wanted it.
    public static void IAPStoreOpened(bool isAutomatic) =>
        Send("iap_store_opened", Params.New().Set("source", isAutomatic ? "auto_landing" : "ui_button").Set("key2", "default_store"));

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

    /// No season runs yet whose dates and steps could go along.
    public static void BattlePassGoldenTicketActivated(bool consecutiveBattle, int tier) =>
        Send("battle_pass_golden_ticket_activated", Params.New()
            .Set("consecutive_battle_pass_purchase", consecutiveBattle ? "true" : "false")
            .Set("tier", tier));

    private static Params Booster(string name) => Params.New().Set("id", name).Set("level", GetLevel);
}
