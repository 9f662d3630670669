/*
 * Adds boosters to the stock that belongs to the item's type, with the exchange zone as their
 * source.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

internal sealed class BoosterGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.ExtraSlot, ItemType.RainbowBooster, ItemType.UfoBooster];

    public void Give(ExchangeData data) => BoosterStock.Of(data.ItemData.ItemType).Add(data.ItemData.Quantity, data.ExchangeZone);
}
