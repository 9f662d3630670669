namespace Scurry.Game.Economy;

/// Hands out some kinds of items. A new one is a line in GiverService.
public interface IGiver
{
    void Give(ExchangeData data);

    IReadOnlyList<ItemType> SupportedItemTypes { get; }

    string? Icon() => null;

    /// False while giving would come to nothing: nobody is to pay for that.
    bool CanGive(ItemData item) => true;
}
