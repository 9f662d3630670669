namespace Scurry.Game.Economy;

/// Takes some kinds of items as payment. A new one is a line in PayerService.
public interface IPayer
{
    void Pay(ExchangeData data);

    void Refund(ExchangeData data);

    IReadOnlyList<ItemType> SupportedPaymentTypes { get; }

    bool CanAfford(ItemData item);

    string? Icon() => null;
}
