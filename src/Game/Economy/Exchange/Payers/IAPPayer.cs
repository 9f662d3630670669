using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Real money is taken by the store, not from the player's belongings: no kind of item leads here.
internal sealed class IAPPayer : IPayer
{
    public IReadOnlyList<ItemType> SupportedPaymentTypes { get; } = [];

    public bool CanAfford(ItemData item) => true;

    public void Pay(ExchangeData data) => Log.Info($"Initiating IAP purchase: {data.ItemData.ItemType} x{data.ItemData.Quantity}");

    public void Refund(ExchangeData data) => Log.Info($"Processing IAP refund: {data.ItemData.ItemType} x{data.ItemData.Quantity}");
}
