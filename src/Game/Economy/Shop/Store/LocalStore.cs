using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// "store" in providers.json.
internal sealed class StoreScript
{
    /// By product id, instead of the usual ones.
    public Dictionary<string, decimal> Prices { get; set; } = [];

    /// Ids that are not on offer.
    public List<string> Missing { get; set; } = [];

    /// Why it doesn't open, such as "PurchasingUnavailable".
    public string Closed { get; set; } = "";

    /// Why every purchase fails, such as "PaymentDeclined".
    public string Error { get; set; } = "";

    /// Seconds until any answer.
    public float Delay { get; set; }

    /// Never answers a purchase.
    public bool Silent { get; set; }
}

/// Stands in for an app store: it shows what a purchase would cost, and takes no money.
internal sealed class LocalStore : IAppStore
{
    private readonly StoreScript _script = Providers.Part<StoreScript>("store");
    private readonly Till _till = new("backend/store.json");

    public IReadOnlyList<StoreTransaction> Unfinished => [.. _till.Unfinished.Select(static paid => new StoreTransaction(paid.TransactionId, paid.ProductId))];

    public async Task<IReadOnlyList<StoreProduct>> Open(IEnumerable<ProductEntry> products)
    {
        await Answer();
        return _script.Closed == "" ? [.. products.Select(static product => product.Key).Except(_script.Missing).Select(Offer)] : throw new StoreException(_script.Closed);
    }

    public async Task<StoreTransaction> Buy(string productId)
    {
        await Answer();
        if (_script.Silent)
            await Wait.Until(static () => false);

        if (_script.Error != "")
            throw new StoreException(_script.Error);

        if (!await PurchaseSheet.Ask(PriceTags.NameOf(productId), Offer(productId).LocalizedPrice))
            throw new StoreException("UserCancelled");

        return _till.Take(productId) is { } paid ? new StoreTransaction(paid.TransactionId, productId) : throw new StoreException("PaymentDeclined");
    }

    public void Finish(string transactionId) => _till.Finish(transactionId);

    public Task<IReadOnlyList<string>?> Restore() => Task.FromResult<IReadOnlyList<string>?>(
        [.. IAPProductRegistry.All.Where(product => product.StoreType == StoreProductType.NonConsumable && _till.Has(product.Key)).Select(static product => product.Key)]);

    private Task Answer() => _script.Delay > 0 ? Wait.RealSeconds(_script.Delay) : Task.CompletedTask;

    private StoreProduct Offer(string productId)
    {
        decimal price = _script.Prices.GetValueOrDefault(productId, PriceTags.PriceOf(productId));
        return new StoreProduct(productId, PriceTags.Format(price), price, "USD");
    }
}
