namespace Scurry.Game.Economy;

/// What a reward or a price is made of. Saved and sent as its number.
public enum ItemType
{
    Coin = 10,
    Gem = 20,
    ExtraSlot = 30,
    UfoBooster = 40,
    RainbowBooster = 50,
    IAP = 60,
    Rewarded = 70,
    HeartMinutes = 80,
    FullHeart = 90,
    MaxHealth = 100,
    MeteorHuntToken = 110,
    X2BonusMinutes = 120,
    NoAds = 130,
    PremiumPass = 140,
}

public sealed class ItemData
{
    public ItemType ItemType;

    /// Coins, boosters, minutes, hearts or tokens, by kind.
    public int Quantity;
}

/// A whole reward in one flat record, as the first battle pass and old tournaments describe it.
public sealed class FlatItemData
{
    public int currency;
    public int rainbowBooster;
    public int extraSlotBooster;
    public int ufoBooster;
    public int heartMinutes;
    public int fullHeartRate;
    public bool chestSmall;
    public bool chestMedium;
    public bool chestLarge;
    public bool maxHealthSet;
    public int maxHealthCount;
    public bool premiumBattlePass;
    public bool noAds;
    public int x2BonusMinutes;
}
