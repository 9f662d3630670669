/*
 * Routes a price to the first payer in _payers that lists its item type, and announces the outcome
 * through static signals. TryPay does the main work: it checks the item, the quantity and the
 * balance, then has the payer take the amount. Pay ends there, for one item or for each of a list.
 * Refund goes to the payer without looking at quantity or balance.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Takes items of any kind as payment, if the player has them.
public static class PayerService
{
    /// <summary>
    /// The order decides if two payers list one type, as Array.Find takes the first. IAPPayer lists
    /// none, so the lookup does not reach it.
    /// </summary>
    private static readonly IPayer[] _payers = [new CurrencyPayer(), new IAPPayer(), new BoosterPayer()];

    /// The item and what it was paid for.
    public static readonly Signal<ItemData, string> OnPaymentCompleted = new();
    public static readonly Signal<ExchangeRefusal> OnPaymentFailed = new();
    public static readonly Signal<ItemData, string> OnRefundCompleted = new();

    public static bool CanAfford(ItemData? item)
    {
        if (GetPayerForItem(item) is { } payer)
            return payer.CanAfford(item!);

        Log.Warning($"PayerService: No payer found for ItemType: {item?.ItemType}");
        return false;
    }

    /// Each by itself: two prices of one kind are not added up.
    public static bool CanAfford(IReadOnlyList<ItemData>? items) => !IsEmpty(items) && items!.All(CanAfford);

    public static void Pay(ItemData? item, string zone) => TryPay(item, zone);

    public static void Pay(IReadOnlyList<ItemData>? items, string zone)
    {
        if (IsEmpty(items))
            return;

        // The whole list is checked before anything is taken, so one price out of reach leaves the
        // others unpaid. The refusal carries no item, as it speaks for the list.
        if (!CanAfford(items))
        {
            Log.Warning("PayerService: Cannot afford all items in the list");
            OnPaymentFailed.Raise(new ExchangeRefusal(null, zone, "Cannot afford all items"));
            return;
        }

        foreach (var item in items!)
            Pay(item, zone);
    }

    public static void Refund(ItemData? item, string zone)
    {
        if (item == null)
        {
            Log.Error("PayerService: Cannot refund - ItemData is null");
        }
        else if (GetPayerForItem(item) is { } payer)
        {
            payer.Refund(new ExchangeData(item, zone));
            OnRefundCompleted.Raise(item, zone);
        }
        else
        {
            Log.Error($"PayerService: No payer found for ItemType: {item.ItemType}");
        }
    }

    public static IPayer? GetPayerForItem(ItemData? item)
    {
        if (item == null)
            Log.Error("PayerService: ItemData is null");

        return item == null ? null : Array.Find(_payers, payer => payer.SupportedPaymentTypes.Contains(item.ItemType));
    }

    internal static bool TryPay(ItemData? item, string zone)
    {
        string? reason = null;
        if (item == null)
        {
            Log.Error("PayerService: Cannot pay - ItemData is null");
            reason = "ItemData is null";
        }
        else if (item.Quantity <= 0)
        {
            // Comes before the balance check, because a quantity of -5 would pass as affordable,
            // and taking it away would add five.
            Log.Error($"PayerService: Invalid quantity {item.Quantity} for {item.ItemType}");
            reason = "Invalid quantity";
        }
        else if (!CanAfford(item))
        {
            Log.Warning($"PayerService: Cannot afford {item.ItemType} x{item.Quantity}");
            reason = "Insufficient funds";
        }

        if (reason != null)
        {
            OnPaymentFailed.Raise(new ExchangeRefusal(item, zone, reason));
            return false;
        }

        // No reason means that the item is not null and that CanAfford has found its payer, so
        // neither can be null here. The signal follows the payment, so listeners see the amount
        // already taken.
        GetPayerForItem(item)!.Pay(new ExchangeData(item!, zone));
        OnPaymentCompleted.Raise(item!, zone);
        return true;
    }

    private static bool IsEmpty(IReadOnlyList<ItemData>? items)
    {
        if (items is { Count: > 0 })
            return false;

        Log.Warning("PayerService: Items list is null or empty");
        return true;
    }
}
