/*
 * Names the picture for each kind of reward that can fly. Flights also look for their counter by
 * these kinds, so a new one needs an entry here and, to land on a counter, a FloatingTarget that
 * lists it.
 */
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
        [ItemSpriteType.X2Bonus] = "star-double",
        [ItemSpriteType.RainbowOrbProgress] = "rainbow-orb",
    };

    /// <summary>
    /// Null for a kind without an entry, which PlayFloating turns into an empty name.
    /// </summary>
    public static string? Get(ItemSpriteType type) => _sprites.GetValueOrDefault(type);
}
