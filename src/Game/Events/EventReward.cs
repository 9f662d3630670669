/*
 * Holds one quest reward as a type and an amount, and turns it into the forms that other code
 * takes. Of reads the type from its name, Distribute hands the reward to the player, and
 * ToItemData fills the one matching field of a flat record. Both switches treat a type they don't
 * list as coins, so a new type needs a case in each.
 */
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Events;

/// Saved and configured as its name.
public enum RewardType
{
    Currency,
    UfoBooster,
    RainbowBooster,
    ExtraSlotBooster,
    HeartMinutes,
    X2Bonus,
}

/// One reward of the weekly quest or the dynamic quest:
///   new RewardItem().SetData(reward.ToItemData()); reward.Distribute("weekly_quest_stage_1");
public sealed record EventReward(RewardType Type, int Amount)
{
    /// What nobody knows becomes coins, so that the player gets something.
    public static EventReward Of(string? type, int amount)
    {
        // Upper and lower case are alike. A number would parse as well, so IsDefined keeps out
        // those without a member.
        if (Enum.TryParse(type, ignoreCase: true, out RewardType known) && Enum.IsDefined(known))
            return new EventReward(known, amount);

        Log.Warning($"RewardFactory: Unknown reward type '{type}', defaulting to Currency");
        return new EventReward(RewardType.Currency, amount);
    }

    public void Distribute(string source)
    {
        // The bonus must branch off here, as ItemType has no case for it and would make it coins.
        // Its amount is in minutes.
        if (Type == RewardType.X2Bonus)
            X2BonusService.Activate(Amount, source);
        else
            GiverService.Give(new ItemData { ItemType = ItemType, Quantity = Amount }, source);
    }

    public FlatItemData ToItemData() => Type switch
    {
        RewardType.UfoBooster => new() { ufoBooster = Amount },
        RewardType.RainbowBooster => new() { rainbowBooster = Amount },
        RewardType.ExtraSlotBooster => new() { extraSlotBooster = Amount },
        RewardType.HeartMinutes => new() { heartMinutes = Amount },
        RewardType.X2Bonus => new() { x2BonusMinutes = Amount },
        _ => new() { currency = Amount },
    };

    private ItemType ItemType => Type switch
    {
        RewardType.UfoBooster => ItemType.UfoBooster,
        RewardType.RainbowBooster => ItemType.RainbowBooster,
        RewardType.ExtraSlotBooster => ItemType.ExtraSlot,
        RewardType.HeartMinutes => ItemType.HeartMinutes,
        _ => ItemType.Coin,
    };
}
