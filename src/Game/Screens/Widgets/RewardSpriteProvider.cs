using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The picture that stands for a reward: that of the first thing in it.
public static class RewardSpriteProvider
{
    public static string? GetForReward(FlatItemData? reward) => reward switch
    {
        null => null,
        { currency: > 0 } => "coin",
        { heartMinutes: > 0 } => "heart-beating",
        { extraSlotBooster: > 0 } => BoosterWords.Of(BoosterType.ExtraSlot).Picture,
        { rainbowBooster: > 0 } => BoosterWords.Of(BoosterType.Rainbow).Picture,
        { ufoBooster: > 0 } => BoosterWords.Of(BoosterType.Ufo).Picture,
        { maxHealthSet: true } => "heart-gift",
        { x2BonusMinutes: > 0 } => "star-glowing",
        { chestLarge: true } => "gift",
        { chestMedium: true } => "toolbox",
        { chestSmall: true } => "package",
        { noAds: true } => "shield",
        { premiumBattlePass: true } => "crown",
        _ => null,
    };
}
