namespace Scurry.Game.Economy;

/// Where the player sees the payment page.
public interface ICheckoutPage
{
    /// "checkout_ready", "checkout_success" and so on, as the page says it.
    event Action<string>? StatusChanged;

    /// The page has led to another address.
    event Action<Uri>? Navigated;

    /// Nothing is ever heard of a page elsewhere: the player's return to the game is its end.
    bool IsHeard(Uri address);

    /// False when there is no way to show it.
    bool Show(Uri address);

    void Close();
}
