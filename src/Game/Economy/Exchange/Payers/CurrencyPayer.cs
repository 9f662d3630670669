/*
 * Pays in coins from the player's money.
 */
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Whoever sells something tells what the coins were spent on.
internal sealed class CurrencyPayer : IPayer
{
    public IReadOnlyList<ItemType> SupportedPaymentTypes { get; } = [ItemType.Coin, ItemType.Gem];

    /// <summary>
    /// A price in gems finds this payer, but is turned down here whatever the balance.
    /// </summary>
    public bool CanAfford(ItemData item) => item.ItemType == ItemType.Coin && ServiceLocator.DataManager.Money >= item.Quantity;

    /// <summary>
    /// SetMoney is given the change, not the new balance: a price of 900 goes in as -900.
    /// </summary>
    public void Pay(ExchangeData data) => ServiceLocator.DataManager.SetMoney(-data.ItemData.Quantity);

    public void Refund(ExchangeData data) => ServiceLocator.DataManager.SetMoney(data.ItemData.Quantity);
}
