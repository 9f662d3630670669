/*
 * Plays purchases through the whole game, from the price to the coins, against the built-in store
 * and web shop. Start opens a game on a folder and waits until it can be played, Buy goes through
 * the store's dialog, and PayInBrowser sends the web shop's form over HTTP. The two shops keep
 * their transactions in the folder's backend directory, so a test can prepare one before Start or
 * copy the folder and start again from it. The balance begins at 150 coins.
 */
using System.Net;
using System.Net.Http;
using System.Text.RegularExpressions;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.Economy;

/// From the tap on a price to the goods, with the stand-ins that the game brings along.
public sealed class PurchaseTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-shop-").FullName;
    private TestGame? _game;

    private static DataManager Player => ServiceLocator.DataManager;

    private static IAPManager Shop => ServiceLocator.IAPManager;

    private TestGame Game => _game!;

    public void Dispose()
    {
        _game?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData(PurchaseTypeIAP.coin2, "150+5000 0 0 False")]
    [InlineData(PurchaseTypeIAP.infLife1, "150+6000 0 60 False")]
    [InlineData(PurchaseTypeIAP.infLife2, "150+10000 5 180 False")]
    [InlineData(PurchaseTypeIAP.noAdsBundle, "150+2000 5 0 True")]
    [InlineData(PurchaseTypeIAP.noAds, "150+0 0 0 True")]
    public void TheStoreSellsWhatItShows(PurchaseTypeIAP product, string got)
    {
        Start();
        int boosters = Player.GetUfoBoosterCount;
        Buy(product, "Buy");

        var hearts = ServiceLocator.HealthSystem.GetInfiniteHealthModifier();
        // Rounded, because a little game time has passed since the hearts were given. The expected
        // text lists coins, boosters, minutes of endless hearts and whether the adverts are gone.
        double minutes = hearts.IsActive ? Math.Round((hearts.ExpirationDate - ServerTimev2.NowUtc).TotalMinutes) : 0;
        Assert.Equal(got, $"150+{Player.Money - 150} {Player.GetUfoBoosterCount - boosters} {minutes} {Player.GetNoAdsBuy}");
        Assert.False(Shop.IsPurchasing);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.LoadingIAP));
        Assert.True(LtvManager.GetInstance().IsBuyer);
    }

    [Fact]
    public void ABundlePaidInTheWebShopArrivesThoughTheAdvertsAreGoneAlready()
    {
        Start();
        Shop.BuyProduct(PurchaseTypeIAP.noAdsBundle, IAPSource.game_ui, PaymentBackendType.RarodoPayments);
        Game.Driver.Wait(0.5f);
        // The adverts go while the bundle is still unpaid. A bundle that counted as owned from
        // then on would keep its coins back from a player who pays for it.
        Player.NoAdsPurchased();
        PayInBrowser();
        Game.Driver.Wait(0.5f);
        Assert.Equal(150 + Shop.GetProductInfo(PurchaseTypeIAP.noAdsBundle, PaymentBackendType.RarodoPayments).Currency, Player.Money);
    }

    /// What providers.json says, what the player taps, and how it ends.
    [Theory]
    [InlineData("", "Cancel", "Cancelled!")]
    [InlineData("error: 'PaymentDeclined'", "", "Failed!")]
    [InlineData("missing: ['coin1_quorvel']", "", "Failed!")]
    [InlineData("closed: 'PurchasingUnavailable'", "", "Failed!")]
    [InlineData("silent: true", "", "")]
    public void APurchaseThatFailsCostsNothingAndLetsThePlayerGo(string script, string tap, string title)
    {
        Start($"{{ store: {{ {script} }} }}");
        Buy(PurchaseTypeIAP.coin1, tap);
        if (title == "")
        {
            // A silent store never reports an end, so no title appears. By now 10 seconds have
            // passed since the purchase began, and the player must have a button to leave with.
            Game.Driver.Wait(9);
            Game.Driver.Tap("Cancel");
        }
        else
        {
            Assert.NotNull(Game.Driver.Find(title));
        }

        Assert.Equal((150, false, false), (Player.Money, Shop.IsPurchasing, ServiceLocator.UIManager.IsActive(UITypes.LoadingIAP)));
    }

    /// The program may be ended between any two steps: what the disk holds then is one more game.
    [Theory]
    [InlineData(PaymentBackendType.StoreIAP, 1000)]
    [InlineData(PaymentBackendType.RarodoPayments, 1100)]
    public void WhatIsPaidArrivesOnceWheneverTheGameEnds(PaymentBackendType backend, int coins)
    {
        Start();
        var moments = new List<string>();
        void Remember()
        {
            // The copies lie beside _folder, not in it, or the next one would take in those before
            // it. The backend directory is made first because File.Copy creates none.
            string copy = $"{_folder}-{moments.Count}";
            Directory.CreateDirectory($"{copy}/backend");
            foreach (string file in Directory.GetFiles(_folder, "*", SearchOption.AllDirectories))
                File.Copy(file, copy + file[_folder.Length..]);

            moments.Add(copy);
        }

        GiverService.OnItemGiven.Listen((_, _) => Remember());
        Player.OnCurrencyChanged.Listen(Remember);
        Shop.OnPurchaseGranted.Listen((_, _) => Remember());
        Shop.BuyProduct(PurchaseTypeIAP.coin1, IAPSource.game_ui, backend);
        Game.Driver.Wait(0.5f);
        // The store's offer is read from the screen and still needs a tap on Buy. PayInBrowser
        // returns the page but has also paid by then.
        string offer = backend == PaymentBackendType.StoreIAP ? string.Join(' ', Game.Driver.Texts.Select(static text => text.Text)) : PayInBrowser();
        Assert.Contains($"{coins:N0} coins", offer, StringComparison.Ordinal);
        if (backend == PaymentBackendType.StoreIAP)
            Game.Driver.Tap("Buy");

        Game.Driver.Wait(0.5f);
        Remember();
        Assert.Equal(150 + coins, Player.Money);
        // Three copies come from the events and one from the end, each a state in which the
        // program could have been killed.
        Assert.Equal(4, moments.Count);
        foreach (string moment in moments)
        {
            // Once more after that: what has arrived doesn't come again.
            for (int run = 0; run < 2; run++)
            {
                // The first run has to complete what the copy left open, and the second must not
                // pay it out again. In both the player has 150 + 1000 coins from the store, or 150
                // + 1100 from the web shop.
                Start(folder: moment);
                Assert.Equal(150 + coins, Player.Money);
            }

            // The game is closed before its folder is deleted, and the field is cleared so that
            // Dispose doesn't close it a second time.
            _game!.Dispose();
            _game = null;
            Directory.Delete(moment, recursive: true);
        }
    }

    [Theory]
    [InlineData("{ coin1: { currency: 0 } }", 1000)]
    [InlineData("{ coin1: { currency: 7 }, coin2: { currency: 0 } }", 7)]
    public void NobodyPaysForNothing(string contents, int coins)
    {
        using var assets = new OwnAssets();
        assets.Write("RemoteConfig/iap_data.json", contents);
        Start(assets: assets.Folder);
        Buy(PurchaseTypeIAP.coin1, "Buy");
        // A price that would buy 0 coins is passed over, and coin1 gives its usual 1000. In the
        // second row the zero belongs to coin2, and the 7 of coin1 still holds.
        Assert.Equal(150 + coins, Player.Money);
    }

    /// No season runs: there is no pass to give.
    [Fact]
    public void WhatCantBeHandedOverStaysPaid()
    {
        Start();
        Game.ExpectError("could not be handed over");
        Buy(PurchaseTypeIAP.battlePass, "Buy");
        Assert.NotNull(Game.Driver.Find("Failed!"));
        // The transaction stays open in the store's file, so the payment isn't forgotten although
        // the goods could not be given.
        Assert.Contains("\"IsFinished\": false", Game.Platform.Data.ReadText("backend/store.json"), StringComparison.Ordinal);
    }

    /// Other pages in the player's browser can't buy anything.
    [Theory]
    [InlineData("token", "0", null)]
    [InlineData("code", "0", null)]
    [InlineData("", "", "evil.example")]
    public void OnlyThePageOfTheGameTakesMoney(string field, string value, string? host)
    {
        Start();
        Shop.BuyProduct(PurchaseTypeIAP.coin1, IAPSource.game_ui, PaymentBackendType.RarodoPayments);
        Game.Driver.Wait(0.5f);
        // One form field is replaced by 0, or the form stays as it is and the request names
        // another host. An empty field name matches no entry.
        PayInBrowser(form => form.Select(entry => entry.Key == field ? KeyValuePair.Create(field, value) : entry), host);
        Game.Driver.Wait(1);
        Assert.Equal(150, Player.Money);
        // The refused payment has not ended the purchase; it still waits and has to be cancelled.
        Game.Driver.Tap("Cancel");
        Assert.False(Shop.IsPurchasing);
    }

    [Theory]
    [InlineData("store")]
    [InlineData("web-shop")]
    public void AnUnknownProductIsNoNoAds(string seller)
    {
        Directory.CreateDirectory($"{_folder}/backend");
        // Written before Start, as if left by an earlier game. Neither the null entry nor the
        // product without a match may stop the game or be taken for the removal of adverts.
        File.WriteAllText($"{_folder}/backend/{seller}.json", "[null, { \"TransactionId\": \"1\", \"ProductId\": \"from_a_later_version\" }]");
        Start();
        Game.ExpectError("unknown product");
        Game.Driver.Wait(1);
        Assert.Contains(Game.LogLines, static line => line.Text.Contains("unknown product", StringComparison.Ordinal));
        Assert.False(Player.GetNoAdsBuy);
    }

    /// The list has changed since, or holds less as long as there is a bonus for the first purchase.
    [Theory]
    [InlineData("{}")]
    [InlineData("{ products: [{ productId: 'quorvel_coin_pack_1_web' }] }")]
    [InlineData("{ isFirstTimePurchaseBonusActive: true, products: [{ productId: 'quorvel_coin_pack_1_web', coins: 9 }] }")]
    public void WhatTheWebShopNoLongerListsHoldsAsMuchAsInTheStore(string settings)
    {
        Directory.CreateDirectory($"{_folder}/backend");
        File.WriteAllText($"{_folder}/backend/web-shop.json", "[{ \"TransactionId\": \"1\", \"ProductId\": \"quorvel_coin_pack_1_web\" }]");
        using var assets = new OwnAssets();
        assets.Write("RemoteConfig/direct_store_settings.json", settings);
        Start(assets: assets.Folder);
        Game.ExpectError("Config validation");
        Game.Driver.Wait(1);
        // 150 + 1000: the amount is that of the store's pack, even where the web shop lists 9
        // coins during the bonus.
        Assert.Equal(1150, Player.Money);
    }

    private void Start(string? providers = null, string? folder = null, string? assets = null)
    {
        _game?.Dispose();
        // The file has to be there before the game is made. It goes into _folder, so a call that
        // passes another folder can't pass providers with it.
        if (providers != null)
            File.WriteAllText(Path.Combine(_folder, Providers.FileName), providers);

        _game = new TestGame(ScurryGame.FirstScene, data: folder ?? _folder, assets: assets);
        Assert.True(_game.Driver.WaitUntil(static () => GameInstaller.HasStarted && ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)));
        _game.Driver.Wait(0.2f);
    }

    private void Buy(PurchaseTypeIAP product, string tap)
    {
        Shop.BuyProduct(product, IAPSource.game_ui, PaymentBackendType.StoreIAP);
        Game.Driver.Wait(0.5f);
        if (tap != "")
            Game.Driver.Tap(tap);

        Game.Driver.Wait(0.5f);
    }

    /// What the player's browser does on the page that the game has opened, and what stands there.
    private string PayInBrowser(Func<IEnumerable<KeyValuePair<string, string>>, IEnumerable<KeyValuePair<string, string>>>? forge = null, string? host = null)
    {
        // Single demands that the game has opened exactly one link, so a test can pay this way
        // once for each game.
        var address = Game.OpenedLinks.Single();
        using var browser = new HttpClient();
        string page = Load(browser.GetStringAsync(address, TestContext.Current.CancellationToken));
        var form = Regex.Matches(page, "name=\"(\\w+)\" value=\"(\\w+)\"").Select(static field => KeyValuePair.Create(field.Groups[1].Value, field.Groups[2].Value));
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(address, "/pay")) { Content = new FormUrlEncodedContent(forge?.Invoke(form) ?? form) };
        request.Headers.Host = host;
        using var answer = Load(browser.SendAsync(request, TestContext.Current.CancellationToken));
        // Altered requests may be refused with 400 or 404. The status is not handed on, so callers
        // judge by the balance.
        Assert.True(answer.StatusCode is HttpStatusCode.OK or HttpStatusCode.BadRequest or HttpStatusCode.NotFound);
        return page;
    }

    /// The game answers between its frames.
    private T Load<T>(Task<T> loading)
    {
        while (!loading.IsCompleted)
        {
            // The page is served by the game itself, so blocking on the task would wait forever;
            // frames must go on until it is done. The short sleep leaves the connection some real
            // time.
            Game.Driver.Wait(Driver.FrameLength);
            Thread.Sleep(1);
        }

        return loading.GetAwaiter().GetResult();
    }
}
