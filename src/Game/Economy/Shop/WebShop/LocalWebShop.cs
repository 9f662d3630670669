using Newtonsoft.Json.Linq;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// "web_shop" in providers.json.
internal sealed class WebShopScript
{
    /// By product id, instead of the usual ones.
    public Dictionary<string, decimal> Prices { get; set; } = [];

    /// Ids that are not on offer.
    public List<string> Missing { get; set; } = [];

    /// Refuses to begin a checkout.
    public bool Closed { get; set; }

    /// Every payment is declined.
    public bool Declined { get; set; }

    /// Seconds until a payment stands in the books.
    public float Delay { get; set; }
}

/// Keeps the web shop's books as long as there is no server for it.
internal sealed class LocalWebShop
{
    private static readonly PerGame<LocalWebShop> _current = new(static () => new LocalWebShop());

    private readonly WebShopScript _script = Providers.Part<WebShopScript>("web_shop");
    private readonly Till _till = new("backend/web-shop.json");
    private double _booksOpenAt;

    public static LocalWebShop Current => _current.Value;

    /// The checkout that goes on, and what is bought in it. A code serves for one payment.
    public (string Code, string ProductId)? Checkout { get; private set; }

    public void Begin()
    {
        var backend = LocalBackend.Current;
        backend.Answer("/v3/direct_store/list_products", _ => IAPProductRegistry.All
            .Select(static product => product.RarodoKey)
            .Except(_script.Missing)
            .Select(id => new { product_id = id, price = PriceOf(id) }));
        backend.Answer("/v3/direct_store/start_checkout", request => _script.Closed ? null : Start((string?)request["product_id"]));
        backend.Answer("/v3/direct_store/list_ds_payments", _ => Time.UnscaledNow < _booksOpenAt ? [] : _till.Unfinished.Select(paid => new
        {
            purchased_product = new { product_id = paid.ProductId, price = PriceOf(paid.ProductId) },
            transaction_id = paid.TransactionId,
        }));
        backend.Answer("/v3/direct_store/mark_ds_payment_processed", request =>
        {
            _till.Finish((string?)request["transaction_id"] ?? "");
            return new { };
        });
    }

    public decimal PriceOf(string productId) => _script.Prices.GetValueOrDefault(productId, PriceTags.PriceOf(productId));

    public bool Pay(string code)
    {
        if (Checkout is not { } checkout || checkout.Code != code || _script.Declined || _till.Take(checkout.ProductId) == null)
            return false;

        Checkout = null;
        _booksOpenAt = Time.UnscaledNow + _script.Delay;
        return true;
    }

    public void CloseCheckout() => Checkout = null;

    private object? Start(string? productId)
    {
        if (productId == null || !IAPProductRegistry.IsRarodoProductId(productId))
            return null;

        Checkout = (Secret.New(), productId);
        return new { escrow_code = Checkout.Value.Code, expiry = Utils.Timestamp() + (long)TimeSpan.FromHours(1).TotalMilliseconds };
    }
}
