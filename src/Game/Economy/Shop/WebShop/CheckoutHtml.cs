/*
 * Builds the whole HTML pages that the local checkout sends to the browser. Offer and Message both
 * end in Page, which encodes the title but inserts the content as it stands, so text has to be
 * encoded before it gets there.
 */
using System.Net;

namespace Scurry.Game.Economy;

/// What the browser shows.
internal static class CheckoutHtml
{
    private const string Style = """
        body { margin: 0; min-height: 100vh; display: grid; place-items: center; font: 600 20px system-ui, sans-serif;
               color: #3a2098; background: linear-gradient(#7be0ff, #8a4df5); }
        main { width: min(26rem, 86vw); padding: 2.5rem; text-align: center; background: #fff; border-radius: 2rem; box-shadow: 0 12px 0 #5726b0; }
        h1 { margin: 0 0 .5rem; font-size: 2rem; } .price { margin: 1rem 0; font-size: 3rem; font-weight: 800; color: #1f9d2c; }
        button { width: 100%; margin-top: 1rem; padding: 1rem; border: 0; border-radius: 1.5rem; font: inherit; cursor: pointer; }
        .pay { font-size: 1.5rem; color: #fff; background: #2fc22f; box-shadow: 0 6px 0 #168a28; } small { color: #8d83bd; }
        """;

    /// <summary>
    /// Both buttons post the same hidden code and token, which LocalCheckout compares before it
    /// acts; Cancel merely changes the target through formaction.
    /// </summary>
    public static string Offer(string product, string price, string code, string token) => Page(product, $"""
        <div class="price">{WebUtility.HtmlEncode(price)}</div>
        <form method="post" action="/pay">
          <input type="hidden" name="code" value="{code}"><input type="hidden" name="token" value="{token}">
          <button class="pay" id="pay">Pay</button>
          <button id="cancel" formaction="/store-return">Cancel</button>
        </form>
        <p><small>No money moves: this shop only pretends.</small></p>
        """);

    public static string Message(string title, string text) => Page(title, $"<p>{WebUtility.HtmlEncode(text)}</p>");

    /// <summary>
    /// The style stands inside the page because the policy that LocalCheckout sends permits inline
    /// styles and blocks scripts, images and linked sheets.
    /// </summary>
    private static string Page(string title, string content) => $"""
        <!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <title>Scurry shop</title><style>{Style}</style><main><h1>{WebUtility.HtmlEncode(title)}</h1>{content}</main></html>
        """;
}
