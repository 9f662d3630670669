/*
 * Checks that an exchange of coins for goods happens as a whole or leaves no trace, in memory, in
 * the events and on the disk. The constructor starts a game, sets 100 coins and writes the events
 * of payer, giver and exchange into _heard in the order they come. The tests then compare that
 * order with the balances left.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.Economy;

public sealed class ExchangeTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);
    private readonly List<string> _heard = [];

    public ExchangeTests()
    {
        _game.Driver.Wait(1);
        Data.SetMoneyGM(100);
        PayerService.OnPaymentCompleted.Listen((item, _) => _heard.Add($"paid {item.Quantity}"));
        PayerService.OnRefundCompleted.Listen((item, _) => _heard.Add($"refunded {item.Quantity}"));
        GiverService.OnItemGiven.Listen((item, _) => _heard.Add($"given {item.Quantity}"));
        ExchangeService.OnExchangeCompleted.Listen(_ => _heard.Add("completed"));
        ExchangeService.OnExchangeFailed.Listen(offer => _heard.Add(offer.Reason));
        ExchangeService.OnExchangeRolledBack.Listen((_, _) => _heard.Add("rolled back"));
    }

    private static DataManager Data => ServiceLocator.DataManager;

    public void Dispose() => _game.Dispose();

    /// Coins first, then what they are to buy, as kind and quantity.
    [Theory]
    [InlineData("30", "UfoBooster 2, Coin 5", 75, 2, "paid 30; given 2; given 5; completed")]
    [InlineData("101", "UfoBooster 2", 100, 0, "Insufficient funds")]
    [InlineData("60 60", "UfoBooster 2", 100, 0, "paid 60; refunded 60; rolled back; Payment phase failed")]
    [InlineData("30", "UfoBooster 2, Coin 0", 100, 0, "Reward giving failed, transaction rolled back")]
    [InlineData("30", "UfoBooster 2, Rewarded 1", 100, 0, "Reward giving failed, transaction rolled back")]
    [InlineData("30", "Gem 5", 100, 0, "Reward giving failed, transaction rolled back")]
    [InlineData("30", "MaxHealth 3", 100, 0, "Reward giving failed, transaction rolled back")]
    [InlineData("", "Coin 5", 100, 0, "Costs list is null or empty")]
    public void AnExchangeIsDoneWhollyOrNotAtAll(string costs, string rewards, int coins, int ufos, string heard)
    {
        _game.ExpectError("ExchangeService: ");
        ItemData[] prices = [.. costs.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static coins => Item($"Coin {coins}"))];
        int ufosBefore = Data.GetUfoBoosterCount;

        bool isDone = ExchangeService.Exchange(prices, [.. rewards.Split(", ").Select(Item)], "test");

        // In the first row 100 - 30 + 5 = 75. For "60 60" each price alone is covered by 100 but
        // not both, so the first is paid and refunded, while 101 fails before a payment. If a
        // reward can't be given, neither the payment nor the rewards given before it are
        // announced, only the failure. Boosters are compared as a difference, so the number at the
        // start doesn't matter.
        Assert.Equal((heard.EndsWith("completed", StringComparison.Ordinal), coins, ufos), (isDone, Data.Money, Data.GetUfoBoosterCount - ufosBefore));
        Assert.Equal(heard, string.Join("; ", _heard));
    }

    /// Whenever the program is killed, the player has either the coins or the hearts.
    [Fact]
    public void BothHalvesReachTheDiskTogether()
    {
        ServiceLocator.HealthSystem.SetCurrentHealth(1);
        string Disk() => _game.Platform.Data.ReadText("settings-store.json")!;
        string before = Disk();
        string? between = null;
        // Reads the save in the middle of the exchange, when the item has been given. It must
        // still equal the one from before, so a program killed here loses no coins; both changes
        // are written afterwards.
        GiverService.OnItemGiven.Listen((_, _) => between = Disk());

        Assert.True(CoinPurchase.Make(40, "test", Item("FullHeart 1")));

        Assert.Equal(before, between);
        Assert.NotEqual(before, Disk());
        Assert.Equal((60, 5), (Data.Money, ServiceLocator.HealthSystem.GetCurrentHealth()));
    }

    private static ItemData Item(string text) =>
        new() { ItemType = Enum.Parse<ItemType>(text.Split(' ')[0]), Quantity = int.Parse(text.Split(' ')[1]) };
}
