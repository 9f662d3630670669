/*
 * Hands items to the giver that supports their type. Give turns down a null item, a quantity below
 * one or a type without a giver, with a log entry and OnGiveFailed instead of an exception. It
 * doesn't ask CanGive, so callers who take something in return must ask that first, as
 * ExchangeService does.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Gives the player items of any kind:
///   GiverService.Give(new ItemData { ItemType = ItemType.Coin, Quantity = 50 }, "welcome_back");
public static class GiverService
{
    /// <summary>
    /// The first giver that lists a type gets it, so the order decides if two list the same one.
    /// </summary>
    private static readonly IGiver[] _givers = [new CurrencyGiver(), new BoosterGiver(), new HealthGiver(), new MeteorHuntTokenGiver(), new X2BonusGiver()];

    /// The item and where it came from.
    public static readonly Signal<ItemData, string> OnItemGiven = new();
    public static readonly Signal<ExchangeRefusal> OnGiveFailed = new();

    public static void Give(ItemData? item, string source)
    {
        // Null has to be ruled out first, as the later checks and messages read the item.
        if (item == null)
            Fail("Cannot give - ItemData is null", "ItemData is null");
        else if (item.Quantity <= 0)
            Fail($"Invalid quantity {item.Quantity} for {item.ItemType}", "Invalid quantity");
        else if (GetGiverForItem(item) is not { } giver)
            Fail($"No giver found for ItemType: {item.ItemType}", "No giver found");
        else
        {
            // The signal comes after the giver is done, so listeners find the stock or balance
            // already changed.
            giver.Give(new ExchangeData(item, source));
            OnItemGiven.Raise(item, source);
        }

        void Fail(string message, string reason)
        {
            Log.Error($"GiverService: {message}");
            OnGiveFailed.Raise(new ExchangeRefusal(item, source, reason));
        }
    }

    /// One that can't be given doesn't keep the others back.
    public static void Give(IReadOnlyList<ItemData>? items, string source)
    {
        if (items is not { Count: > 0 })
        {
            Log.Warning("GiverService: Items list is null or empty");
            return;
        }

        foreach (var item in items)
            Give(item, source);
    }

    /// The player would really get it now.
    public static bool CanGive(ItemData? item) => item is { Quantity: > 0 } && GetGiverForItem(item)?.CanGive(item) == true;

    /// <summary>
    /// Null comes back for a null item, which is logged, and for a type that no giver supports,
    /// which is not.
    /// </summary>
    public static IGiver? GetGiverForItem(ItemData? item)
    {
        if (item == null)
            Log.Error("GiverService: ItemData is null");

        return item == null ? null : Array.Find(_givers, giver => giver.SupportedItemTypes.Contains(item.ItemType));
    }
}
