namespace Scurry.Game.Economy;

/// What has a picture of its own and a counter that rewards fly to.
public enum ItemSpriteType
{
    Currency = 0,
    UfoBooster = 10,
    RainbowBooster = 20,
    ExtraSlotBooster = 30,
    Heart = 40,
    PremiumPass = 50,
    NoAds = 60,
    X2Bonus = 70,
    RainbowOrbProgress = 80,
}

public static class ItemSpriteProvider
{
    private static readonly Dictionary<ItemSpriteType, string> _sprites = new()
    {
        [ItemSpriteType.Currency] = "coin",
        [ItemSpriteType.UfoBooster] = "ufo",
        [ItemSpriteType.RainbowBooster] = "rainbow",
        [ItemSpriteType.ExtraSlotBooster] = "magic-wand",
        [ItemSpriteType.Heart] = "heart-red",
        [ItemSpriteType.PremiumPass] = "crown",
        [ItemSpriteType.NoAds] = "shield",
        [ItemSpriteType.X2Bonus] = "star-glowing",
        [ItemSpriteType.RainbowOrbProgress] = "rainbow",
    };

    public static string? Get(ItemSpriteType type) => _sprites.GetValueOrDefault(type);

    /// One picture for a whole reward: that of its first part, in this order.
    public static string? GetForReward(FlatItemData? reward) => reward switch
    {
        { currency: > 0 } => Get(ItemSpriteType.Currency),
        { ufoBooster: > 0 } => Get(ItemSpriteType.UfoBooster),
        { rainbowBooster: > 0 } => Get(ItemSpriteType.RainbowBooster),
        { extraSlotBooster: > 0 } => Get(ItemSpriteType.ExtraSlotBooster),
        { heartMinutes: > 0 } => Get(ItemSpriteType.Heart),
        { premiumBattlePass: true } => Get(ItemSpriteType.PremiumPass),
        { noAds: true } => Get(ItemSpriteType.NoAds),
        _ => null,
    };
}
