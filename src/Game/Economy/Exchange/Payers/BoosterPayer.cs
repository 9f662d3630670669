/*
 * Pays with boosters from the player's stock, looked up by item type; paying and refunding are the
 * same Add with opposite signs.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

internal sealed class BoosterPayer : IPayer
{
    public IReadOnlyList<ItemType> SupportedPaymentTypes { get; } = [ItemType.UfoBooster, ItemType.RainbowBooster, ItemType.ExtraSlot];

    public bool CanAfford(ItemData item) => BoosterStock.Of(item.ItemType).Count >= item.Quantity;

    /// <summary>
    /// The sign makes it a withdrawal: a price of 2 adds -2.
    /// </summary>
    public void Pay(ExchangeData data) => BoosterStock.Of(data.ItemData.ItemType).Add(-data.ItemData.Quantity, "booster_used");

    public void Refund(ExchangeData data) => BoosterStock.Of(data.ItemData.ItemType).Add(data.ItemData.Quantity, "booster_refund");
}
