/*
 * Serves the payment page over HTTP on the loopback address and reports what happens there through
 * events. Open finds a port and starts Serve, which passes each request to Answer; that compares
 * it with the shop's current checkout, sends a page and then raises the event. ShowOffer makes the
 * token that the two buttons must send back, so an offer has to be shown before anything can be
 * paid.
 */
using System.Net;
using System.Text;
using System.Web;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// The payment page of the web shop's stand-in. It is served to this machine only, and opened in the player's browser.
/// Money is taken only on a page that the game itself has opened.
internal sealed class LocalCheckout : ICheckoutPage
{
    private const int FirstPort = 49152;
    private const int LastPort = 65535;
    private const int Attempts = 20;

    /// Anybody may send something here; no more than this is read.
    private const int LongestForm = 1000;

    private static readonly PerGame<LocalCheckout> _current = new(static () => new LocalCheckout());

    private HttpListener? _listener;
    private string _host = "";
    private string _token = "";

    public static LocalCheckout Current => _current.Value;

    public event Action<string>? StatusChanged;

    public event Action<Uri>? Navigated;

    private static LocalWebShop Shop => LocalWebShop.Current;

    /// The address of the site. It stays open as long as the game runs.
    public string Open()
    {
        // Once a listener is set the loop is skipped, so later calls return the same address. Each
        // failed try draws another random port.
        for (int i = 0; _listener == null && i < Attempts; i++)
            TryListen(Random.Shared.Next(FirstPort, LastPort));

        return $"http://{_host}";
    }

    public bool IsHeard(Uri address) => address.Authority == _host;

    public bool Show(Uri address) => Platform.Current.OpenBrowser(address);

    /// <summary>
    /// The browser tab stays. What ends is the checkout in the shop, so a later request with its
    /// code gets the page saying that it is over.
    /// </summary>
    public void Close() => Shop.CloseCheckout();

    private void TryListen(int port)
    {
        // A closed listener can't be started again, so each try makes its own.
        var listener = new HttpListener();
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        try
        {
            listener.Start();
        }
        catch (HttpListenerException)
        {
            // Somebody else has this port.
            listener.Close();
            return;
        }

        (_listener, _host) = (listener, $"127.0.0.1:{port}");
        GameLoop.Current.Ended += Stop;
        Serve(listener).Forget();
    }

    private void Stop()
    {
        _listener?.Close();
    }

    private async Task Serve(HttpListener listener)
    {
        while (listener.IsListening)
        {
            HttpListenerContext visit;
            try
            {
                visit = await listener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                // Stop closes the listener, which makes the waiting call throw; this is how the
                // loop ends.
                return;
            }

            // Not awaited, so a slow browser doesn't hold up the next request.
            Answer(visit).Forget();
        }
    }

    private async Task Answer(HttpListenerContext visit)
    {
        var request = visit.Request;
        using var reader = new StreamReader(request.InputStream);
        // A body of 1 to 1000 bytes is read as the form. Otherwise, also when the length is
        // unknown (-1), the query is used, which is where a GET of the offer carries its code. A
        // form of 1001 bytes is thus ignored.
        var form = HttpUtility.ParseQueryString(request.ContentLength64 is > 0 and <= LongestForm ? await reader.ReadToEndAsync() : request.Url!.Query);

        // Other sites may send the browser here, but under their own name and without the page's token.
        bool isOurs = request.UserHostName == _host && Shop.Checkout?.Code == form["code"] && form["code"] != null;
        // A payment is taken while its page is being made, but the closing event is only returned
        // here, to be raised after sending.
        var (html, tell) = (request.HttpMethod, request.Url!.AbsolutePath) switch
        {
            ("GET", "/checkout-v3") when isOurs => ShowOffer(),
            ("POST", "/pay") when isOurs && form["token"] == _token => TakePayment(form["code"]!),
            ("POST", "/store-return") when isOurs && form["token"] == _token =>
                (CheckoutHtml.Message("Nothing was bought", "You can close this page and go back to Scurry."), () => Navigated?.Invoke(request.Url)),
            _ => (CheckoutHtml.Message("This checkout is over", "Open the shop in Scurry to begin a new one."), (Action?)null),
        };

        var response = visit.Response;
        response.ContentType = "text/html; charset=utf-8";
        response.Headers["Cache-Control"] = "no-store";
        response.Headers["Referrer-Policy"] = "no-referrer";
        response.Headers["Content-Security-Policy"] = "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'";
        try
        {
            await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(html));
            response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or IOException or ObjectDisposedException)
        {
            Log.Info($"The browser went away: {e.Message}");
        }

        // Raised even if the browser has gone, because a payment may already have been taken and
        // the view must hear of it.
        tell?.Invoke();
    }

    private (string Html, Action Tell) ShowOffer()
    {
        StatusChanged?.Invoke("checkout_start_loading");
        var (code, product) = Shop.Checkout!.Value;
        // Each showing makes a new token, so after a reload the buttons of the earlier page no
        // longer work.
        _token = Secret.New();
        return (CheckoutHtml.Offer(PriceTags.NameOf(product), PriceTags.Format(Shop.PriceOf(product)), code, _token), () => StatusChanged?.Invoke("checkout_ready"));
    }

    /// <summary>
    /// Pay clears the checkout when it succeeds, so posting the same form twice can't pay twice:
    /// the second gets the page saying that it is over.
    /// </summary>
    private (string Html, Action Tell) TakePayment(string code) => Shop.Pay(code)
        ? (CheckoutHtml.Message("Thank you!", "Your purchase is waiting for you in Scurry. You can close this page."), () => StatusChanged?.Invoke("checkout_success"))
        : (CheckoutHtml.Message("Payment declined", "Nothing was bought. You can close this page and go back to Scurry."), () => StatusChanged?.Invoke("checkout_failed"));
}
