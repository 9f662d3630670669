namespace Scurry.Game.Economy;

/// What the player gets with a purchase, besides what its kind does by itself.
public sealed record IAPProductInfo(int Currency = 0, IAPBooster? Booster = null, float InfLifeHours = 0)
{
    public int HeartMinutes => (int)(InfLifeHours * 60);

    /// To hand over. Hearts come first: should they fail, nothing that can be counted has been given yet.
    public IReadOnlyList<ItemData> Goods => List(
        (ItemType.HeartMinutes, HeartMinutes),
        (ItemType.Coin, Currency),
        (ItemType.UfoBooster, Booster?.ufo ?? 0),
        (ItemType.RainbowBooster, Booster?.rainbowHole ?? 0),
        (ItemType.ExtraSlot, Booster?.extraSlot ?? 0));

    /// To show beside the coins.
    public IReadOnlyList<ItemData> Extras => List(
        (ItemType.ExtraSlot, Booster?.extraSlot ?? 0),
        (ItemType.RainbowBooster, Booster?.rainbowHole ?? 0),
        (ItemType.UfoBooster, Booster?.ufo ?? 0),
        (ItemType.HeartMinutes, HeartMinutes));

    private static IReadOnlyList<ItemData> List(params IEnumerable<(ItemType Type, int Quantity)> items) =>
        [.. items.Where(static item => item.Quantity > 0).Select(static item => new ItemData { ItemType = item.Type, Quantity = item.Quantity })];
}
