/*
 * Turns a reward into the sprite name and the amount text that RewardItem and RewardLine show.
 */
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// How a reward is shown: its picture, and how much of it.
public static class RewardSpriteProvider
{
    /// <summary>
    /// Null stands for nothing to show: a null reward, a quantity of zero or less, or an item type
    /// without a picture.
    /// </summary>
    public static string? GetForReward(ItemData? reward) => reward is not { Quantity: > 0 } ? null : reward.ItemType switch
    {
        ItemType.Coin => "coin",
        ItemType.Gem => "gem",
        ItemType.HeartMinutes => "heart-beating",
        ItemType.FullHeart => "heart-red",
        ItemType.MaxHealth => "heart-gift",
        ItemType.ExtraSlot => BoosterWords.Of(BoosterType.ExtraSlot).Picture,
        ItemType.RainbowBooster => BoosterWords.Of(BoosterType.Rainbow).Picture,
        ItemType.UfoBooster => BoosterWords.Of(BoosterType.Ufo).Picture,
        ItemType.MeteorHuntToken => "laser-gun",
        ItemType.X2BonusMinutes => "star-double",
        ItemType.NoAds => "shield",
        ItemType.PremiumPass => "crown",
        _ => null,
    };

    /// <summary>
    /// The reward must not be null, and its quantity isn't checked here. Types whose number says
    /// nothing get an empty text; those without a case of their own, such as coins, show the bare
    /// number.
    /// </summary>
    public static string FormatAmount(ItemData reward) => reward.ItemType switch
    {
        ItemType.HeartMinutes or ItemType.X2BonusMinutes => HeartTimeFormatter.Format(reward.Quantity),
        ItemType.ExtraSlot or ItemType.RainbowBooster or ItemType.UfoBooster or ItemType.MeteorHuntToken => $"x{reward.Quantity}",
        ItemType.FullHeart or ItemType.NoAds or ItemType.PremiumPass => "",
        _ => $"{reward.Quantity}",
    };
}
