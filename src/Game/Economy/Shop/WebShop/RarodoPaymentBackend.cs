/*
 * Fits RarodoPayments to the common payment interface by keeping the fetched products and
 * translating its events. Initialize starts the fetch, and prices and availability are answered
 * from the list that arrives. A paid purchase is passed on with a callback that confirms it, to be
 * called once the player has the goods.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Sells through the web shop.
public sealed class RarodoPaymentBackend : IPaymentBackend
{
    private readonly RarodoPayments _payments = new();
    private IReadOnlyList<RarodoProduct>? _products;
    private bool _isInitializing;
    private bool _hasBegun;

    public RarodoPaymentBackend()
    {
        _payments.OnProductsFetched += OnProductsFetched;
        _payments.OnPaymentPending += OnPaymentPending;
        _payments.OnError += OnError;
    }

    public event Action<PaidPurchase>? OnPurchaseCompleted;

    public event Action<string, string>? OnPurchaseFailed;

    /// <summary>
    /// An empty list counts as well: the backend is then initialized, but no product is available.
    /// </summary>
    public bool IsInitialized => _products != null;

    public void Initialize()
    {
        if (IsInitialized || _isInitializing)
            return;

        _isInitializing = true;
        // RarodoPayments.Initialize subscribes to focus changes, so it must run just once. A retry
        // after a failed fetch asks for the products alone.
        if (_hasBegun)
            _payments.FetchProducts().Forget();
        else
            _payments.Initialize();

        _hasBegun = true;
    }

    public string? GetLocalizedPrice(string productId) => Find(productId) is { } product ? PriceTags.Format(product.Amount) : null;

    public bool IsProductAvailable(string productId) => Find(productId) != null;

    public void Purchase(string productId, Action onDismissUI) => _payments.PurchaseWeb(productId, onDismissUI).Forget();

    public void GiveUp() => _payments.GiveUp();

    /// The shop lists by itself what has not arrived.
    public void RestorePurchases()
    {
    }

    /// <summary>
    /// FetchProducts has dropped products without an id, so it can't be null here. Spaces around a
    /// listed id don't matter.
    /// </summary>
    private RarodoProduct? Find(string productId) => _products?.FirstOrDefault(product => product.ProductId!.Trim() == productId);

    private void OnProductsFetched(IReadOnlyList<RarodoProduct> products)
    {
        (_products, _isInitializing) = (products, false);
        Log.Info($"RarodoPaymentBackend: {products.Count} products fetched.");
    }

    private void OnPaymentPending(RarodoPayment payment)
    {
        if (payment.PurchasedProduct is { ProductId: { Length: > 0 } id, Amount: var price })
            OnPurchaseCompleted?.Invoke(new PaidPurchase(id.Trim(), payment.TransactionId!, price, "USD", () => _payments.ConfirmPurchase(payment)));
        else
            Log.Error("RarodoPaymentBackend: OnPaymentPending with null productId.");
    }

    private void OnError(RarodoPaymentsError error)
    {
        // Only a checkout that could not start fails a purchase. Failed checks and confirmations
        // concern payments already made, and pass without an event.
        switch (error.Type)
        {
            case RarodoPaymentErrorType.StartCheckoutFailed or RarodoPaymentErrorType.NoEscrowCode:
                OnPurchaseFailed?.Invoke(error.ProductId, $"{error.Type}: {error.Message}");
                break;
            case RarodoPaymentErrorType.ProductsFetchFailed:
                // Lets a later Initialize try again.
                _isInitializing = false;
                break;
        }
    }
}
