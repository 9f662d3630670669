using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Events;

/// Configured and saved as its name.
public enum RewardType
{
    Currency,
    UfoBooster,
    RainbowBooster,
    ExtraSlotBooster,
    HeartMinutes,
    X2Bonus,
}

/// Reads the rewards of the weekly quest and the dynamic quest:
///   GiverService.Give(RewardFactory.CreateReward(step.rewardData), "dynamic_quest");
public static class RewardFactory
{
    private static readonly Dictionary<RewardType, ItemType> _items = new()
    {
        [RewardType.Currency] = ItemType.Coin,
        [RewardType.UfoBooster] = ItemType.UfoBooster,
        [RewardType.RainbowBooster] = ItemType.RainbowBooster,
        [RewardType.ExtraSlotBooster] = ItemType.ExtraSlot,
        [RewardType.HeartMinutes] = ItemType.HeartMinutes,
        [RewardType.X2Bonus] = ItemType.X2BonusMinutes,
    };

    private static readonly PerGame<HashSet<string>> _warnings = new(static () => []);

    public static ItemData? CreateReward(RewardData? reward)
    {
        if (reward != null)
            return CreateReward(reward.rewardType, reward.amount);

        Log.Error("RewardFactory: RewardData is null");
        return null;
    }

    /// What nobody knows becomes coins, so that the player gets something. The source is told where it can't be read,
    /// such as " in storage".
    public static ItemData CreateReward(string? type, int amount, string source = "")
    {
        if (string.IsNullOrEmpty(type))
            WarnOnce($"RewardFactory: Empty reward type{source}, defaulting to Currency");
        else if (!Enum.TryParse(type, ignoreCase: true, out RewardType known))
            WarnOnce($"RewardFactory: Unknown reward type '{type}'{source}, defaulting to Currency");
        else if (!_items.TryGetValue(known, out var item))
            WarnOnce($"RewardFactory: Unhandled reward type '{type}'{source}, defaulting to Currency");
        else
            return new ItemData { ItemType = item, Quantity = amount };

        return new ItemData { ItemType = ItemType.Coin, Quantity = amount };
    }

    /// As it is saved.
    public static string NameOf(ItemData reward) => _items.First(entry => entry.Value == reward.ItemType).Key.ToString();

    /// Pages read their rewards again and again.
    private static void WarnOnce(string warning)
    {
        if (_warnings.Value.Add(warning))
            Log.Warning(warning);
    }
}
