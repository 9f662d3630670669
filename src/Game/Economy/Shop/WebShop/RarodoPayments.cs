/*
 * Runs the exchange with the web shop, from the product list to the confirmation of a payment.
 * PurchaseWeb gets an escrow code and opens the page; when that closes, OnWebViewClosed frees the
 * caller and polls the shop's list of payments. A new one is raised through OnPaymentPending, and
 * the receiver answers with ConfirmPurchase, which keeps the id in a stored queue until the shop
 * has taken note. Initialize comes first, as it loads that queue and starts listening for focus.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Speaks with the web shop. Whatever becomes of the payment page: only what the shop itself lists as paid counts.
public sealed class RarodoPayments
{
    private const int CheckoutTimeout = 45;
    private const int UsualTimeout = 15;
    private const int LongestRawError = 256;

    private readonly ConfirmationQueue _confirmationQueue = new();
    /// <summary>
    /// Ids whose confirmation is being sent, so that a second pass doesn't send them again.
    /// </summary>
    private readonly HashSet<string> _activeConfirmations = [];
    private readonly Dictionary<string, RarodoPayment> _pending = [];
    /// <summary>
    /// Not stored, so a payment that was raised but never confirmed is raised again after a
    /// restart. It only grows, and Poll watches its count.
    /// </summary>
    private readonly HashSet<string> _notifiedPendingThisSession = [];
    private readonly RarodoCheckoutView _view = new();
    /// <summary>
    /// Also marks which purchase is under way: PurchaseWeb compares it after waiting for the
    /// server.
    /// </summary>
    private Action? _onPaymentDialogueClosed;
    private CancellationTokenSource _polling = new();
    private string _activeEscrowCode = "";
    private bool _isCheckingPurchases;
    /// <summary>
    /// Keeps payment_checking to one event at the start and one per checkout, however many polls
    /// follow.
    /// </summary>
    private bool _hasLoggedCheckingEvent;

    public event Action<IReadOnlyList<RarodoProduct>>? OnProductsFetched;

    public event Action<RarodoPayment>? OnPaymentPending;

    public event Action<RarodoPaymentsError>? OnError;

    public void Initialize()
    {
        try
        {
            // Must come before the check for payments, or goods already delivered would be raised
            // anew.
            _confirmationQueue.Load();
        }
        catch (JsonException e)
        {
            RaiseError(new(RarodoPaymentErrorType.Unknown, "Failed to load confirmation queue, clearing local data.", e.Message));
        }

        Platform.Current.FocusChanged += OnAppFocus;
        FetchProducts().Forget();
        CheckPendingPayments().Forget();
        ProcessConfirmationQueue();
    }

    public async Task FetchProducts()
    {
        Tell("product_fetching");
        var answer = await Post<List<RarodoProduct>>("list_products", new BaseData());
        if (!answer.IsSuccess)
        {
            RaiseError(new(RarodoPaymentErrorType.ProductsFetchFailed, "Failed to fetch products.", answer.errorMessage));
            return;
        }

        // Null entries, products without an id and prices outside 0 to just below 100000 are
        // dropped. A success without data gives an empty list, not an error.
        RarodoProduct[] products = [.. (answer.data ?? []).Where(static product => product is { ProductId: not null, HasSoundPrice: true })];
        Tell("product_fetched", Params.New().Set("product_count", products.Length));
        OnProductsFetched?.Invoke(products);
    }

    /// Opens the payment page. The callback comes when the page is gone, however it ended.
    public async Task PurchaseWeb(string productId, Action onPaymentDialogueClosed)
    {
        _onPaymentDialogueClosed = onPaymentDialogueClosed;
        Tell("escrow_started", Params.New().Set("product_id", productId));
        var request = new StartCheckoutRequest { product_id = productId, is_test = RemoteConfig.GetBool("ds_payments_test_enabled", false) };
        var answer = await Post<PaymentCheckoutResponse>("start_checkout", request, CheckoutTimeout);
        // The player has turned away in the meantime, perhaps to buy something else.
        if (_onPaymentDialogueClosed != onPaymentDialogueClosed)
            return;

        if (!answer.IsSuccess)
        {
            FailFast(new(RarodoPaymentErrorType.StartCheckoutFailed, "Purchase failed while starting checkout.", answer.errorMessage, productId));
            return;
        }

        if (string.IsNullOrEmpty(answer.data?.EscrowCode))
        {
            FailFast(new(RarodoPaymentErrorType.NoEscrowCode, "Checkout could not start: no escrow code returned.", ProductId: productId));
            return;
        }

        var checkout = answer.data;
        Tell("escrow_completed", Params.New().Set("product_id", productId).SetSecret("escrow_code", checkout.EscrowCode).Set("expiry", (double)checkout.Expiry));
        (_activeEscrowCode, _hasLoggedCheckingEvent) = (checkout.EscrowCode, false);
        string url = CheckoutAddress.Build(checkout);
        Tell("checkout_started", Params.New().SetSecret("url", url).SetSecret("escrow_code", checkout.EscrowCode).Set("method", RarodoCheckoutView.Method));
        // After a false the view has dropped OnWebViewClosed, so FailFast has to free the caller.
        if (!_view.Open(url, OnWebViewClosed, checkout.EscrowCode))
            FailFast(new(RarodoPaymentErrorType.StartCheckoutFailed, "The browser could not be opened.", ProductId: productId));
    }

    /// The player has come back without a word from the page.
    public void GiveUp()
    {
        // Dismissing an open page leads to OnWebViewClosed and so to polling, which still finds a
        // payment that went through unnoticed. While start_checkout is awaited there is no page;
        // clearing the callback then makes PurchaseWeb stop when the answer comes.
        if (_view.IsSessionActive)
            _view.Dismiss();
        else
            ReleasePurchaseFlow();
    }

    /// The player has the goods: the shop may forget the payment, and hears so until it takes note.
    public void ConfirmPurchase(RarodoPayment payment)
    {
        string id = payment.TransactionId ?? "";
        if (!_pending.ContainsKey(id) && !_confirmationQueue.Contains(id))
        {
            RaiseError(new(RarodoPaymentErrorType.ConfirmPurchaseInvalidTransaction, "ConfirmPurchase called for transaction that is not reported as pending.", "", payment.PurchasedProduct?.ProductId ?? "", id));
            return;
        }

        // Stored before it is sent, so if the game ends in between, the next start sends it.
        _confirmationQueue.Add(id);
        ProcessConfirmationQueue();
    }

    private async Task CheckPendingPayments(int timeout = UsualTimeout)
    {
        // A call made during a check returns at once and doesn't wait for its result.
        if (_isCheckingPurchases)
            return;

        if (!_hasLoggedCheckingEvent)
            Tell("payment_checking");

        (_hasLoggedCheckingEvent, _isCheckingPurchases) = (true, true);
        var answer = await Post<List<RarodoPayment>>("list_ds_payments", new BaseData(), timeout);
        // Cleared before the list is handled, so a receiver that sets off another check isn't
        // turned away.
        _isCheckingPurchases = false;
        if (answer.IsSuccess)
            OnPendingPurchasesReceived(answer.data ?? []);
        else
            RaiseError(new(RarodoPaymentErrorType.PendingCheckFailed, "Failed to check pending payments.", answer.errorMessage));
    }

    private void OnPendingPurchasesReceived(List<RarodoPayment> payments)
    {
        foreach (var payment in payments)
        {
            if (payment?.TransactionId is not { Length: > 0 } id)
                continue;

            // Kept even if it isn't raised, because ConfirmPurchase and Describe look it up here.
            _pending[id] = payment;
            // A queued id has been delivered, and raising it would hand over the goods twice. As
            // it is tested first, it isn't added to the notified ids and doesn't end polling.
            if (_confirmationQueue.Contains(id) || !_notifiedPendingThisSession.Add(id))
                continue;

            Tell("payment_pending", Describe(id));
            OnPaymentPending?.Invoke(payment);
        }
    }

    private void ProcessConfirmationQueue()
    {
        // Add is false for an id already being sent, so the filter picks the idle ones and marks
        // them in one step. ToArray ends the walk before sending starts, since a finished request
        // changes the set behind Ids.
        foreach (string id in _confirmationQueue.Ids.Where(_activeConfirmations.Add).ToArray())
            NotifyPurchaseClaimed(id).Forget();
    }

    private async Task NotifyPurchaseClaimed(string id)
    {
        var answer = await Post<object>("mark_ds_payment_processed", new MarkPaymentProcessedRequest { transaction_id = id });
        // Freed whatever the outcome, so a failed id, which stays in the queue, can be sent again
        // by the next pass.
        _activeConfirmations.Remove(id);
        if (!answer.IsSuccess)
        {
            RaiseError(new(RarodoPaymentErrorType.ConfirmPurchaseBackendFailed, "Failed to confirm purchase with backend.", answer.errorMessage, TransactionId: id));
            return;
        }

        Tell("payment_completed", Describe(id));
        _confirmationQueue.Remove(id);
    }

    private void OnWebViewClosed(string reason)
    {
        ReleasePurchaseFlow();
        Tell("checkout_completed", Params.New().Set("reason", reason).SetSecret("escrow_code", _activeEscrowCode));
        // The polling of an earlier page is cancelled before a new one starts. It runs for every
        // closing reason, since a dismissed page may still have been paid.
        _polling.Cancel();
        _polling = new CancellationTokenSource();
        Poll(_polling.Token).Forget();
        ProcessConfirmationQueue();
    }

    /// A payment may take a while to arrive in the shop's books.
    private async Task Poll(CancellationToken token)
    {
        // With the defaults the waits are 1, 2, 4, 8, 16, 32, 32 and 32 seconds, 127 in all
        // besides the requests; the last attempt is followed by a wait too.
        int attempts = RemoteConfig.GetInt("ds_polling_max_attempts", 8);
        float interval = RemoteConfig.GetFloat("ds_polling_initial_interval", 1);
        float longest = RemoteConfig.GetFloat("ds_polling_max_interval", 32);
        // Counting ids instead of looking at the answer lets a payment found by another check end
        // the polling as well.
        int known = _notifiedPendingThisSession.Count;
        for (int i = 0; i < attempts; i++)
        {
            // The fraction is cut off and one second is the least: 5.9 gives 5, and 0.5 gives 1.
            await CheckPendingPayments(Math.Max(1, (int)RemoteConfig.GetFloat("ds_polling_timeout", 5)));
            if (_notifiedPendingThisSession.Count > known)
                return;

            await Wait.RealSeconds(interval, token);
            interval = MathF.Min(2 * interval, longest);
        }
    }

    private void OnAppFocus(bool hasFocus)
    {
        if (!hasFocus)
            return;

        // With a page open the view judges what the return means, and its closing starts the
        // polling. Otherwise a single check is enough.
        if (_view.IsSessionActive)
            _view.HandleAppResumed();
        else
            CheckPendingPayments().Forget();

        // Each return to the game also retries confirmations that failed before.
        ProcessConfirmationQueue();
    }

    private void FailFast(RarodoPaymentsError error)
    {
        // Listeners hear of the error before the caller is freed. No polling follows, since no
        // page was shown.
        RaiseError(error);
        Tell("escrow_failed", Params.New().Set("product_id", error.ProductId));
        ReleasePurchaseFlow();
    }

    private void ReleasePurchaseFlow()
    {
        // Cleared before the call, so the callback may begin a new purchase without losing that
        // one's callback, and a second release does nothing.
        var closed = _onPaymentDialogueClosed;
        _onPaymentDialogueClosed = null;
        closed?.Invoke();
    }

    private void RaiseError(RarodoPaymentsError error)
    {
        Log.Warning($"[RarodoPayments] {error.Message}{(error.RawError == "" ? "" : $" | {error.RawError}")}");
        var parameters = Params.New().Set("type", error.Type.ToString()).Set("message", error.Message);
        // The event carries at most 256 characters; the log and the listeners get the full text.
        if (error.RawError != "")
            parameters.Set("raw_error", error.RawError[..Math.Min(LongestRawError, error.RawError.Length)]);

        if (error.ProductId != "")
            parameters.Set("product_id", error.ProductId);

        if (error.TransactionId != "")
            parameters.Set("transaction_id", error.TransactionId);

        Tell("error", parameters);
        OnError?.Invoke(error);
    }

    private Params Describe(string id)
    {
        // An id from an earlier run's queue may not have been listed yet; it is then described
        // with an empty product id and price 0.
        var product = _pending.GetValueOrDefault(id)?.PurchasedProduct;
        return Params.New().Set("product_id", product?.ProductId ?? "").Set("price", product?.Price ?? 0).Set("transaction_id", id);
    }

    private static void Tell(string name, Params? parameters = null) => Rarodo.Event($"rarodo_ds_{name}", -1, parameters);

    private static Task<GenericResponse<T>> Post<T>(string path, BaseData request, int timeout = UsualTimeout)
    {
        string service = BackendSettings.Current.Variant("backend", RemoteConfig.GetBool("ds_payments_dev_env_enabled", false));
        return new GenericNetworkManager<T>().PostWithResponse(BackendSettings.Current.Url(service, $"/v3/direct_store/{path}"), RarodoData.Wrap(request), timeout);
    }
}
