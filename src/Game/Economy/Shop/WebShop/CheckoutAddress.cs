/*
 * Turns a started checkout into the address of its payment page. Build reads the remote values at
 * each call, takes the configured payments host or else the local page's, and appends the query.
 * It relies on the checkout having an escrow code, which PurchaseWeb has checked before it calls.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Where a purchase in the web shop is paid.
internal static class CheckoutAddress
{
    public const string SuccessPath = "/checkout-completed-successfully";

    private const string NewType = "system_v2";

    /// The newer payment page, which tells when it can be shown.
    public static bool IsSystemCheckoutV2 => Type.Equals(NewType, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// An unset or empty remote value counts as system_v2, so another type must be configured
    /// explicitly to leave the newer page.
    /// </summary>
    private static string Type => RemoteConfig.Get("ds_webview_type") is { Length: > 0 } type ? type : NewType;

    public static string Build(PaymentCheckoutResponse checkout)
    {
        bool isV2 = IsSystemCheckoutV2;
        var settings = BackendSettings.Current;
        string site = settings.Variant("payments", RemoteConfig.GetBool("ds_payments_checkout_dev_url_enabled", false));
        var query = new List<(string Key, string Value)>
        {
            ("code", checkout.EscrowCode!),
            ("expiry", $"{checkout.Expiry}"),
            ("checkout_context", "zeroshot_webview"),
            ("checkout_var", RemoteConfig.Get("ds_checkout_var", "default")!),
            ("client_id", "3"),
            ("webview_type", Type),
        };
        // For other types than system_v2 the header is hidden whatever the remote switch says.
        if (!isV2 || RemoteConfig.GetBool("ds_checkout_hide_header", false))
            query.Add(("hide_header", "true"));

        if (isV2 && RemoteConfig.GetBool("ds_checkout_full_height", false))
            query.Add(("full_height", "true"));

        if (isV2 && RemoteConfig.GetBool("ds_checkout_background_image", false))
            query.Add(("background_image", "true"));

        query.AddRange([("auto_redirect", "true"), ("success_path", SuccessPath)]);
        // Open may start the local listener, so it is called just when no host is configured for
        // the site.
        string host = settings.HasHost(site) ? settings.Url(site, "") : LocalCheckout.Current.Open();
        return $"{host}/checkout-v3?{string.Join('&', query.Select(static part => $"{part.Key}={Uri.EscapeDataString(part.Value)}"))}";
    }
}
