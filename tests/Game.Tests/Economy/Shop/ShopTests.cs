/*
 * Drives a running game through its shop popups by taps and by the texts on screen, and asks the
 * services directly where the screen doesn't tell enough. Every test begins with the game that
 * Start has brought as far as the gameplay panel. Open shows a screen and gives it time, Flip taps
 * the switch between the two kinds of price, and Reads looks for a text. The tour tests go through
 * the main menu instead, and the last theory needs no screen: it feeds settings to RemoteConfig
 * and asks a new DirectStoreService.
 */
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Economy;

/// The shop and its offers, as a player uses them.
public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// The test runner creates the class anew for each test and each row of data, so no two share a
    /// game. It isn't readonly because one test replaces it; Dispose then ends whichever game is
    /// here last.
    /// </summary>
    private TestGame _game = Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void CardsTurnOverAndRememberThePrices()
    {
        Open(UITypes.InGameShopPopup);
        Assert.Equal((true, false), (Reads("$1.99"), Reads("$1.79")));

        // An odd number of taps ends on the other side from the start, so $1.79 takes the place of
        // $1.99. Two or four would lead back.
        Flip();
        Flip();
        Flip();
        _game.Driver.Wait(0.5f);
        Assert.Equal((true, true, true), (Reads("$1.79"), Reads("1,100"), Reads("+10%")));

        // No flip after reopening: the price has to come from the side that was remembered.
        _game.Driver.Tap("Close");
        Open(UITypes.InGameShopPopup);
        Assert.True(Reads("$1.79"));
    }

    /// A web price is only shown for what the web shop has.
    [Fact]
    public void WhatTheWebShopDoesNotListKeepsThePriceOfTheStore()
    {
        _game.Dispose();
        using var assets = new OwnAssets();
        // Only one product is listed. So $1.99 has to stay after the flip, and $1.79, which the
        // same flip brings with the usual settings, must not appear.
        assets.Write("RemoteConfig/direct_store_settings.json", "{ installDate: 0, products: [{ productId: 'quorvel_coin_pack_2_web', coins: 5500 }] }");
        _game = Start(assets.Folder);
        Open(UITypes.InGameShopPopup);
        Flip();
        _game.Driver.Wait(0.5f);
        Assert.Equal((true, false, true), (Reads("$1.99"), Reads("$1.79"), Reads("$6.99")));

        // The switch is still on from the shop, so this popup would show $3.49 if the web shop
        // listed what it sells.
        Open(UITypes.KeepPlayingPopup);
        _game.Driver.Tap("Second chance");
        Assert.Equal((true, false), (Reads("$3.99"), Reads("$3.49")));
    }

    [Fact]
    public void WhatIsBoughtForGoodIsNoLongerOnSale()
    {
        Open(UITypes.InGameShopPopup);
        // ToArray holds on to the cards found now. A lazy query would search the scenes again
        // after the purchase and might ask other cards.
        var cards = _game.Loop.Scenes.All<IAPView>().Where(static card => card.Type is PurchaseTypeIAP.noAds or PurchaseTypeIAP.noAdsBundle).ToArray();
        Assert.All(cards, static card => Assert.True(card.Active));

        ServiceLocator.DataManager.NoAdsPurchased();
        Assert.All(cards, static card => Assert.False(card.Active));
    }

    /// The tour needs the switch, and the switch two shops. Who is in a hurry can't leave it half way.
    [Fact]
    public void ATourLeadsToTheWebShopOnce()
    {
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(15);
        var opening = Home.Open();
        Assert.True(_game.Driver.WaitUntil(() => opening.IsCompleted));
        Assert.True(DirectStoreTutorialDefinition.IsPending);
        // The stored state is on, yet the tour has to begin with the switch off, as is checked
        // below; otherwise its first step would have nothing to turn on.
        ServiceLocator.IAPManager.DirectStore.PersistToggleState(true);

        // The place is noted before the tour begins, because the hasty taps below go to a point
        // and not to a text. They must neither open the settings nor stop the tour.
        var settings = _game.Driver.Find("Settings")!.Value.Centre;
        var tour = DirectStoreTutorialDefinition.Run();
        _game.Driver.Wait(1);
        _game.Driver.Tap("Shop");
        for (int i = 0; i < 10; i++)
            _game.Driver.Tap(settings.X, settings.Y);

        Assert.True(_game.Driver.WaitUntil(() => Reads("Turn on to see special prices")));
        Assert.False(DirectStoreTutorialDefinition.FindBackendToggle()!.Switch.IsOn);
        // At this step only the first tap may count. If both did, the switch would be off again.
        Flip();
        Flip();
        Assert.True(_game.Loop.Scenes.First<BackendToggle>()!.Switch.IsOn);
        Assert.True(_game.Driver.WaitUntil(() => Reads("Turn off to see regular prices")));
        _game.Driver.Wait(0.5f);
        Flip();
        Assert.True(_game.Driver.WaitUntil(() => tour.IsCompletedSuccessfully));
        Assert.False(DirectStoreTutorialDefinition.IsPending);
        // The tap that ended the tour turned the switch off. With the tour over it obeys again, so
        // one more tap turns it on.
        Flip();
        Assert.True(_game.Loop.Scenes.First<BackendToggle>()!.Switch.IsOn);

        _game.Driver.Tap("Home");
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel));
    }

    [Fact]
    public void WhoHasSeenEnoughOfTheWayToTheWebShopPressesEscape()
    {
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(15);
        var opening = Home.Open();
        Assert.True(_game.Driver.WaitUntil(() => opening.IsCompleted));
        var tour = DirectStoreTutorialDefinition.Run();
        _game.Driver.Wait(1);
        // Escape has to end the task normally, not by an exception, and the tour counts as seen.
        // That Settings can be tapped afterwards shows that nothing holds back input any more.
        _game.Driver.Press("Escape");
        _game.Driver.Wait(0.5f);
        Assert.Equal((true, false), (tour.IsCompletedSuccessfully, DirectStoreTutorialDefinition.IsPending));
        _game.Driver.Tap("Settings");
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.SettingsPanel));
    }

    /// Days since the first start, what the settings ask for, and whether the web shop is there.
    [Theory]
    [InlineData(29.9, "{ products: [{ productId: 'x', coins: 1 }] }", false)]
    [InlineData(30.1, "{ products: [{ productId: 'x', coins: 1 }] }", true)]
    [InlineData(0, "{ installDate: 0, products: [{ productId: 'x', coins: 1 }] }", true)]
    [InlineData(99, "", false)]
    [InlineData(99, "{", false)]
    public void TheWebShopOpensAfterSomeDays(double days, string settings, bool isOpen)
    {
        // Only the broken text announces an error. Empty settings also keep the shop closed, but
        // no error is expected of them.
        if (settings == "{")
            _game.ExpectError("Failed to parse config");

        // The date is written in whole seconds. The rows lie 0.1 days, or 2.4 hours, on either
        // side of 30 days, so the lost fraction can't change the result.
        ServiceLocator.DataManager.PlayerSaveDataStorage.GameStartDate = _game.Clock.GetUtcNow().UtcDateTime.AddDays(-days).ToString("yyyy-MM-dd HH:mm:ss", null);
        // The settings are a text inside the outer JSON. Serializing quotes them, so even "{"
        // leaves the outer part valid and only the inner one fails to parse.
        RemoteConfig.Init(JsonConvert.SerializeObject(new { data = new { keys = new[] { "direct_store_settings" }, values = new[] { settings } } }));
        Assert.Equal(isOpen, new DirectStoreService([PaymentBackendType.StoreIAP, PaymentBackendType.RarodoPayments]).IsDirectStoreAvailable());
    }

    private static TestGame Start(string? assets = null)
    {
        var game = new TestGame(ScurryGame.FirstScene, assets: assets);
        // HasStarted comes first because && then leaves ServiceLocator alone until the game is
        // installed.
        Assert.True(game.Driver.WaitUntil(static () => GameInstaller.HasStarted && ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)));
        return game;
    }

    private bool Reads(string text) => _game.Driver.Find(text) != null;

    /// <summary>
    /// Taps the object and not a label, so it works on either side. A screen with a BackendToggle
    /// must be open, or this throws.
    /// </summary>
    private void Flip() => _game.Driver.Tap(_game.Loop.Scenes.First<BackendToggle>()!.Switch.Object);

    private void Open(string screen)
    {
        ServiceLocator.UIManager.Switch(screen);
        _game.Driver.Wait(0.6f);
    }
}
