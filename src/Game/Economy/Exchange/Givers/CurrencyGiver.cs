/*
 * Pays out coins and reports them as a transaction; for gems it just writes a log entry.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

internal sealed class CurrencyGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.Coin, ItemType.Gem];

    /// There is no purse for gems yet.
    public bool CanGive(ItemData item) => item.ItemType == ItemType.Coin;

    public void Give(ExchangeData data)
    {
        int amount = data.ItemData.Quantity;
        if (data.ItemData.ItemType == ItemType.Gem)
        {
            Log.Info($"Gave {amount} Gems from {data.ExchangeZone}");
            return;
        }

        var player = ServiceLocator.DataManager;
        // Takes the amount given, not a new total. It must run before the report below, which
        // reads Money as the balance afterwards.
        player.SetMoney(amount);
        Rarodo.Transaction("coin", player.level, amount, player.Money, data.ExchangeZone);
        Log.Info($"[CurrencyGiver] Gave {amount} Coins from {data.ExchangeZone}");
    }
}
