namespace Scurry.Game.Economy;

/// A product as the store offers it to this player.
public sealed record StoreProduct(string Id, string LocalizedPrice, decimal Price, string Currency, bool IsAvailable = true);

/// A payment that the store has taken.
public sealed record StoreTransaction(string Id, string ProductId);

/// The store says no, and why: "UserCancelled", "PaymentDeclined" and so on.
public sealed class StoreException(string reason) : Exception(reason);

/// The app store of the player's machine.
public interface IAppStore
{
    /// Without this nothing else works.
    Task<IReadOnlyList<StoreProduct>> Open(IEnumerable<ProductEntry> products);

    /// Paid, but never finished, in whatever run of the game.
    IReadOnlyList<StoreTransaction> Unfinished { get; }

    /// Lets the player pay.
    Task<StoreTransaction> Buy(string productId);

    /// The player has the goods; the store forgets the payment, except what is bought for good.
    void Finish(string transactionId);

    /// What this player has once bought for good. Null where the store can't tell.
    Task<IReadOnlyList<string>?> Restore();
}
