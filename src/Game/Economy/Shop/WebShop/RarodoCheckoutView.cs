/*
 * Follows one payment page and turns its events, the player's return or a dismissal into one
 * closing reason. Open stores the callback, and its presence is what marks a session as active.
 * InvokeClosed takes it away before calling it, so the first end wins and later ones reach nobody.
 * The page object is shared, so its events are ignored while no session is active.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

/// One payment page at a time, from its opening to the one reason why it closed. It grants nothing.
public sealed class RarodoCheckoutView
{
    public const string Method = "browser";

    /// <summary>
    /// A reason for the callback, not a path; addresses are compared with
    /// CheckoutAddress.SuccessPath, which has a leading slash.
    /// </summary>
    private const string Succeeded = "checkout-completed-successfully";
    private const string StoreReturn = "/store-return";

    private readonly ICheckoutPage _page = LocalCheckout.Current;
    private Action<string>? _onClosed;
    private Uri? _address;
    private string _escrowCode = "";
    private bool _pageLoaded;

    public RarodoCheckoutView()
    {
        _page.StatusChanged += OnStatusChanged;
        _page.Navigated += OnNavigated;
    }

    public bool IsSessionActive => _onClosed != null;

    /// False when the page cannot be shown; then nothing more is heard of it.
    public bool Open(string url, Action<string> onClosed, string escrowCode)
    {
        (_address, _onClosed, _escrowCode, _pageLoaded) = (new Uri(url), onClosed, escrowCode, false);
        if (_page.Show(_address))
            return true;

        // The callback is dropped without being called, as the caller learns of the failure from
        // the return value.
        _onClosed = null;
        _page.Close();
        return false;
    }

    public void Dismiss() => InvokeClosed("user_dismiss");

    public void HandleAppResumed()
    {
        // A page that reports its own status is left to do so; for one elsewhere, coming back is
        // the end.
        if (_address != null && !_page.IsHeard(_address))
            InvokeClosed("focus");
    }

    private void OnStatusChanged(string status)
    {
        if (!IsSessionActive)
            return;

        switch (status)
        {
            case "checkout_start_loading":
                Tell("checkout_start_loading", "channel");
                break;
            case "checkout_ready":
                _pageLoaded = true;
                Tell(status, "channel");
                break;

            // A page that was never there can't have taken money.
            case "checkout_success" when _pageLoaded:
                Tell(status, "channel");
                InvokeClosed(Succeeded);
                break;
            case "checkout_failed" when _pageLoaded:
                Tell(status, "channel");
                InvokeClosed(status);
                break;
        }
    }

    private void OnNavigated(Uri address)
    {
        if (!IsSessionActive)
            return;

        // Without the trailing slash, "/store-return/" matches too. The prefix check below accepts
        // "/store-return/x" but not "/store-returned".
        string path = address.AbsolutePath.TrimEnd('/');
        if (path == CheckoutAddress.SuccessPath)
        {
            Tell("checkout_success", "success_path");
            InvokeClosed(Succeeded);
        }
        else if (path == StoreReturn || path.StartsWith($"{StoreReturn}/", StringComparison.Ordinal))
        {
            InvokeClosed("store_return");
        }
    }

    private void InvokeClosed(string reason)
    {
        // The page is closed before the callback runs, since Close drops the shop's current
        // checkout and would otherwise take one that the callback had just begun.
        var closed = _onClosed;
        _onClosed = null;
        _page.Close();
        closed?.Invoke(reason);
    }

    private void Tell(string name, string source) =>
        Rarodo.Event($"rarodo_ds_{name}", -1, Params.New().SetSecret("escrow_code", _escrowCode).Set("method", Method).Set("source", source));
}
