/*
 * Swaps costs for rewards. The short overloads wrap single items in lists and end in the one with
 * two lists, which runs Trade inside Rarodo.SaveTogether. Trade checks the lists, the rewards and
 * the funds in that order, and only then pays and gives. The outcome goes to the caller as a bool
 * and to listeners as a signal, raised while SaveTogether is still running.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

/// Trades some items for others: all of it or nothing, and both halves are saved as one.
public static class ExchangeService
{
    public static readonly Signal<ExchangeOffer> OnExchangeCompleted = new();
    public static readonly Signal<ExchangeOffer> OnExchangeFailed = new();

    /// What the player got back, and what it had been paid for.
    public static readonly Signal<IReadOnlyList<ItemData>, string> OnExchangeRolledBack = new();

    public static bool Exchange(ItemData cost, ItemData reward, string zone) => Exchange([cost], [reward], zone);

    public static bool Exchange(ItemData cost, IReadOnlyList<ItemData>? rewards, string zone) => Exchange([cost], rewards, zone);

    public static bool Exchange(IReadOnlyList<ItemData>? costs, ItemData reward, string zone) => Exchange(costs, [reward], zone);

    public static bool Exchange(IReadOnlyList<ItemData>? costs, IReadOnlyList<ItemData>? rewards, string zone)
    {
        bool isDone = false;
        // The action returns nothing, so Trade's answer comes out through the captured variable.
        Rarodo.SaveTogether(() => isDone = Trade(costs, rewards, zone));
        return isDone;
    }

    /// <summary>
    /// Each cost is looked at by itself, not the sum, and the first one out of reach ends the
    /// search.
    /// </summary>
    public static bool CanAffordExchange(IReadOnlyList<ItemData>? costs)
    {
        foreach (var cost in costs ?? [])
        {
            if (PayerService.CanAfford(cost))
                continue;

            Log.Warning($"ExchangeService: Cannot afford {cost?.ItemType} x{cost?.Quantity}");
            return false;
        }

        // A missing or empty list gets through the loop, but counts as not affordable.
        return costs is { Count: > 0 };
    }

    public static void RollbackPayments(IReadOnlyList<ItemData>? paidItems, string zone)
    {
        // With nothing paid, as when the very first payment fails, there is no refund and no
        // signal.
        if (paidItems is not { Count: > 0 })
            return;

        Log.Info($"ExchangeService: Rolling back {paidItems.Count} payments");
        foreach (var item in paidItems)
            PayerService.Refund(item, zone);

        OnExchangeRolledBack.Raise(paidItems, zone);
    }

    private static bool Trade(IReadOnlyList<ItemData>? costs, IReadOnlyList<ItemData>? rewards, string zone)
    {
        if (costs is not { Count: > 0 })
        {
            Log.Error("ExchangeService: Costs list is null or empty");
            return Fail("Costs list is null or empty");
        }

        if (rewards is not { Count: > 0 })
        {
            Log.Error("ExchangeService: Rewards list is null or empty");
            return Fail("Rewards list is null or empty");
        }

        // Looked at before anything is taken: what has been given can't be taken back.
        if (!rewards.All(GiverService.CanGive))
        {
            Log.Error($"ExchangeService: Can't give {string.Join(", ", rewards.Select(static reward => $"{reward?.ItemType} x{reward?.Quantity}"))}");
            return Fail("Reward giving failed, transaction rolled back");
        }

        if (!CanAffordExchange(costs))
        {
            Log.Warning($"ExchangeService: Cannot afford exchange in zone '{zone}'");
            return Fail("Insufficient funds");
        }

        // Holds just the costs already taken. If the third of three fails, the first two are
        // refunded and the third is not.
        var paid = new List<ItemData>();
        foreach (var cost in costs)
        {
            // Can still fail after the check above, for instance when two costs draw on the same
            // coins and only one of them is covered.
            if (!PayerService.TryPay(cost, zone))
            {
                Log.Error($"ExchangeService: Payment failed for {cost.ItemType} x{cost.Quantity}");
                RollbackPayments(paid, zone);
                return Fail("Payment phase failed");
            }

            paid.Add(cost);
        }

        // Give returns nothing, so a refusal would go unnoticed here; this step relies on CanGive
        // having been asked before the payment.
        GiverService.Give(rewards, zone);
        Log.Info($"ExchangeService: Exchange completed successfully in zone '{zone}'");
        OnExchangeCompleted.Raise(new ExchangeOffer(costs, rewards, zone));
        return true;

        // Returns false so that each check can report its reason and leave in one statement.
        bool Fail(string reason)
        {
            OnExchangeFailed.Raise(new ExchangeOffer(costs, rewards, zone, reason));
            return false;
        }
    }
}
