using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

public sealed record RarodoProduct(
    [property: JsonProperty("product_id")] string? ProductId,
    [property: JsonProperty("price")] double Price)
{
    private const double HighestPrice = 100_000;

    [JsonIgnore]
    public bool HasSoundPrice => Price is >= 0 and < HighestPrice;

    /// For the books; a price beyond reason counts for nothing there, but what was paid for arrives all the same.
    [JsonIgnore]
    public decimal Amount => HasSoundPrice ? (decimal)Price : 0;
}

/// Paid in the web shop, and not handed over as far as the shop knows.
public sealed record RarodoPayment(
    [property: JsonProperty("purchased_product")] RarodoProduct? PurchasedProduct,
    [property: JsonProperty("transaction_id")] string? TransactionId);

public sealed record PaymentCheckoutResponse(
    [property: JsonProperty("escrow_code")] string? EscrowCode,
    [property: JsonProperty("expiry")] long Expiry);

public enum RarodoPaymentErrorType
{
    Unknown,
    ProductsFetchFailed,
    StartCheckoutFailed,
    NoEscrowCode,
    PendingCheckFailed,
    ConfirmPurchaseInvalidTransaction,
    ConfirmPurchaseBackendFailed,
}

public sealed record RarodoPaymentsError(RarodoPaymentErrorType Type, string Message, string RawError = "", string ProductId = "", string TransactionId = "");

internal sealed class StartCheckoutRequest : BaseData
{
    public string product_id = "";
    public bool is_test;
}

internal sealed class MarkPaymentProcessedRequest : BaseData
{
    public string transaction_id = "";
}
