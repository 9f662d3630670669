using Newtonsoft.Json;

namespace Scurry.Game.Economy;

/// Which ways to pay are open.
public sealed class AvailablePaymentBackendsConfig
{
    [JsonProperty("unity_iap")]
    public bool HasStore { get; set; }

    [JsonProperty("rarodo_payments")]
    public bool HasWebShop { get; set; }

    /// Both when neither is named: a shop without a till helps nobody.
    [JsonIgnore]
    public IReadOnlyList<PaymentBackendType> Backends => (HasStore, HasWebShop) switch
    {
        (true, false) => [PaymentBackendType.StoreIAP],
        (false, true) => [PaymentBackendType.RarodoPayments],
        _ => [PaymentBackendType.StoreIAP, PaymentBackendType.RarodoPayments],
    };
}
