/*
 * Runs web purchases and payment queries on a network that replies when a test calls Answer, so
 * that a test decides how late a reply is. The constructor hands _network to the game, and _shop
 * makes its requests while that game runs. A test starts a request, lets game time pass with
 * Driver.Wait, answers a path and waits again until the reply has been worked through.
 */
using Scurry.Game.Economy;
using Scurry.Game.Tests.Data;

namespace Scurry.Game.Tests.Economy;

/// The web shop's server answers late, or never.
public sealed class WebShopTests : IDisposable
{
    private const string Checkout = "/v3/direct_store/start_checkout";
    private const string Payments = "/v3/direct_store/list_ds_payments";

    private readonly SlowNetwork _network = new();
    private readonly StartedGame _game;
    private readonly RarodoPayments _shop = new();

    /// <summary>
    /// Field initialisers run before this body, so _shop is created before there is a game and its
    /// constructor must get by without one.
    /// </summary>
    public WebShopTests() => _game = new StartedGame(network: _network);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnAbandonedPurchaseDoesNotDisturbTheNext()
    {
        var failed = new List<string>();
        bool isClosed = false;
        _shop.OnError += error => failed.Add(error.ProductId);
        _shop.PurchaseWeb("first", static () => { }).Forget();
        // Twenty seconds here and thirty below: when the answer comes, the first request is 50
        // seconds old and the second 30.
        _game.Driver.Wait(20);
        _shop.GiveUp();
        _shop.PurchaseWeb("second", () => isClosed = true).Forget();

        // The first request runs out of time, the second is answered.
        _game.Driver.Wait(30);
        _network.Answer(Checkout, """{ "escrow_code": "opensesame", "expiry": 1 }""");
        _game.Driver.Wait(0.5f);
        // One link only, and it belongs to the second purchase, which is still open. The end of
        // the first is not reported, since it was given up, and the code from the server must not
        // get into the log.
        Assert.Contains("opensesame", Assert.Single(_game.OpenedLinks).Query, StringComparison.Ordinal);
        Assert.False(isClosed);
        Assert.Empty(failed);
        Assert.DoesNotContain(_game.LogLines, static line => line.Text.Contains("opensesame", StringComparison.Ordinal));
    }

    [Fact]
    public void NobodyWaitsForABrowserThatDoesNotOpen()
    {
        string? failed = null;
        bool isClosed = false;
        // Must be set before the answer arrives, because the answer is what opens the browser. The
        // buyer then gets the error and the closing callback at once.
        _game.Platform.OpenBrowser = static _ => false;
        _shop.OnError += error => failed = error.ProductId;
        _shop.PurchaseWeb("coins", () => isClosed = true).Forget();
        _game.Driver.Wait(0.1f);
        _network.Answer(Checkout, """{ "escrow_code": "opensesame", "expiry": 1 }""");
        _game.Driver.Wait(0.5f);
        Assert.Equal(("coins", true), (failed, isClosed));
    }

    [Fact]
    public void APaymentArrivesAfterARequestThatNobodyAnswered()
    {
        string? paid = null;
        _shop.OnPaymentPending += payment => paid = payment.TransactionId;
        _shop.Initialize();
        _game.Driver.Wait(20);
        // Coming back to the game asks for payments again. With the request of Initialize that
        // makes two, though the first was never answered.
        _game.Platform.HasFocus = false;
        _game.Platform.HasFocus = true;
        _game.Driver.Wait(0.1f);
        Assert.Equal(2, _network.Bodies(Payments).Count);
        _network.Answer(Payments, """[{ "purchased_product": { "product_id": "coins", "price": 1 }, "transaction_id": "7" }]""");
        _game.Driver.Wait(0.5f);
        Assert.Equal("7", paid);
    }

    [Fact]
    public void WhatWasPaidForArrivesWhateverPriceTheServerNames()
    {
        var arrived = new List<string>();
        var backend = new RarodoPaymentBackend();
        backend.OnPurchaseCompleted += purchase => arrived.Add(purchase.ProductId);
        backend.Initialize();
        _game.Driver.Wait(0.1f);
        // 1e300 is a valid JSON number but too large for a float or a decimal. The purchase has to
        // arrive by its product all the same.
        _network.Answer(Payments, """[{ "purchased_product": { "product_id": "coins", "price": 1e300 }, "transaction_id": "7" }]""");
        _game.Driver.Wait(0.5f);
        Assert.Equal(["coins"], arrived);
    }
}
