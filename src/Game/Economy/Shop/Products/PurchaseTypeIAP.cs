namespace Scurry.Game.Economy;

/// What the player can buy for money.
public enum PurchaseTypeIAP
{
    noAds,
    noAdsBundle,
    coin1,
    coin2,
    coin3,
    coin4,
    coin5,
    coin6,
    infLife1,
    infLife2,
    infLife3,
    failBundle1,
    battlePass,
}

/// Where the player came upon it. Reported by name.
public enum IAPSource
{
    main_ui,
    game_ui,
    no_ads_panel,
    no_ads_offer,
    offer,
    fail_offer,
    battle_pass_panel,
    pass_ticket_panel,
}
