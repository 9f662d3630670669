namespace Scurry.Game.Economy;

/// Paid, but not handed over yet. Until Confirm is called it comes again, at the latest with the next start.
public sealed record PaidPurchase(string ProductId, string TransactionId, decimal Price, string Currency, Action Confirm);

public interface IPaymentBackend
{
    event Action<PaidPurchase>? OnPurchaseCompleted;

    /// The product and why.
    event Action<string, string>? OnPurchaseFailed;

    /// Knows its products and their prices.
    bool IsInitialized { get; }

    /// Again after a failure, it tries anew.
    void Initialize();

    /// Null while there is none.
    string? GetLocalizedPrice(string productId);

    bool IsProductAvailable(string productId);

    /// Ends with one of the events, or with onDismissUI when the player went away without a word.
    void Purchase(string productId, Action onDismissUI);

    /// The player has gone back to the game and waits no longer. A payment may still come.
    void GiveUp();

    void RestorePurchases();
}
