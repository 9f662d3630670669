namespace Scurry.Game.Economy;

/// Who takes the money. Reported by name.
public enum PaymentBackendType
{
    /// The store that the game came from.
    StoreIAP,

    /// The publisher's own shop on the web.
    RarodoPayments,
}
