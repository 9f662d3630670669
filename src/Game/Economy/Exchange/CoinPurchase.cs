using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Something bought for coins: checked, paid and handed over as one, then reported.
public static class CoinPurchase
{
    public static bool CanAfford(int price) => ServiceLocator.DataManager.Money >= price;

    /// False when the coins don't reach or the goods can't be had; nothing is paid then. Without goods the seller sees to
    /// what the player gets. The source is told with the coins, goodsSource with the goods where they have one of their own.
    public static bool Make(int price, string source, ItemData? goods = null, string? goodsSource = null)
    {
        var cost = new ItemData { ItemType = ItemType.Coin, Quantity = price };
        if (price <= 0)
        {
            if (goods != null)
                GiverService.Give(goods, goodsSource ?? source);

            return true;
        }

        if (!(goods == null ? PayerService.TryPay(cost, source) : ExchangeService.Exchange(cost, goods, goodsSource ?? source)))
            return false;

        var player = ServiceLocator.DataManager;
        Rarodo.Transaction("coin", player.level, -price, player.Money, source);
        return true;
    }
}
