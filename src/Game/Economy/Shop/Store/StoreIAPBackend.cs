/*
 * Fits an IAppStore to IPaymentBackend by turning its awaited answers into events. Initialize
 * opens the store and fills _products, which serves both as price list and as the sign of being
 * ready. New purchases, leftovers found on opening and those found on restoring all go through
 * Fulfill, which raises OnPurchaseCompleted. Listeners should be attached before Initialize, as
 * opening may deliver leftovers at once.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Sells through the machine's app store.
public sealed class StoreIAPBackend(IAppStore store) : IPaymentBackend
{
    /// <summary>
    /// Null until the store has opened. An empty list still counts as initialized.
    /// </summary>
    private IReadOnlyList<StoreProduct>? _products;
    private Task _opening = Task.CompletedTask;

    public event Action<PaidPurchase>? OnPurchaseCompleted;

    public event Action<string, string>? OnPurchaseFailed;

    public bool IsInitialized => _products != null;

    public void Initialize()
    {
        // Calls while the store is opening or open do nothing. After a StoreException the task is
        // complete but _products is still null, so the next call tries again.
        if (IsInitialized || !_opening.IsCompleted)
            return;

        _opening = Open();
        _opening.Forget();
    }

    public string? GetLocalizedPrice(string productId) => Find(productId)?.LocalizedPrice;

    public bool IsProductAvailable(string productId) => Find(productId)?.IsAvailable == true;

    /// <summary>
    /// onDismissUI is not needed here: a player who cancels comes back as a StoreException, which
    /// Buy reports through OnPurchaseFailed.
    /// </summary>
    public void Purchase(string productId, Action onDismissUI) => Buy(productId).Forget();

    /// <summary>
    /// Nothing is called off. Buy goes on waiting, and a late payment is still delivered through
    /// Fulfill.
    /// </summary>
    public void GiveUp()
    {
    }

    public void RestorePurchases() => Restore().Forget();

    private StoreProduct? Find(string productId) => _products?.FirstOrDefault(product => product.Id == productId);

    private async Task Open()
    {
        try
        {
            _products = await store.Open(IAPProductRegistry.All);
            Log.Info($"The store offers {_products.Count} products.");
        }
        catch (StoreException e)
        {
            Log.Warning($"The store did not open: {e.Message}");
            return;
        }

        FulfillUnfinished();
    }

    private async Task Buy(string productId)
    {
        if (!IsProductAvailable(productId))
        {
            Log.Warning($"{productId} is not on offer in the store.");
            OnPurchaseFailed?.Invoke(productId, "ProductUnavailable");
            return;
        }

        try
        {
            Fulfill(await store.Buy(productId));
        }
        catch (StoreException e)
        {
            OnPurchaseFailed?.Invoke(productId, e.Message);
        }
    }

    private void FulfillUnfinished()
    {
        // Works on a copy, because a listener may call Confirm during the loop and so change what
        // the store lists as unfinished.
        foreach (var paid in store.Unfinished.ToArray())
            Fulfill(paid);
    }

    private void Fulfill(StoreTransaction paid)
    {
        // A payment can be for a product that the store no longer offers. It is delivered all the
        // same, with price 0 and no currency. The store is told to finish only when the receiver
        // calls Confirm.
        var product = Find(paid.ProductId);
        OnPurchaseCompleted?.Invoke(new PaidPurchase(paid.ProductId, paid.Id, product?.Price ?? 0, product?.Currency ?? "", () => store.Finish(paid.Id)));
    }

    /// Brings no-ads back. Anything else that was paid and never arrived comes along.
    private async Task Restore()
    {
        if (!IsInitialized)
        {
            Log.Warning("RestorePurchases FAIL. Not initialized.");
            return;
        }

        // Null means that the store can't tell; an empty list is a real answer and leads to the
        // notice that there is nothing to restore.
        if (await store.Restore() is not { } owned)
        {
            Log.Warning($"RestorePurchases FAIL. Not supported on this platform. Current = {Platform.Current.OperatingSystem}");
            return;
        }

        PurchaseTavrinEvents.RestorePurchasedCompleted();
        if (owned.Any(static id => IAPProductRegistry.GetPurchaseType(id) is PurchaseTypeIAP.noAds or PurchaseTypeIAP.noAdsBundle))
            ServiceLocator.DataManager.NoAdsPurchased();

        Notice.Show(owned.Count > 0 ? "Your purchases are back." : "You have no lasting purchases to restore.");
        FulfillUnfinished();
    }
}
