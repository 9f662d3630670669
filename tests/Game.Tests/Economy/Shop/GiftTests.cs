/*
 * Checks gifts from the server on their way from the request to the popup and into the player's
 * save, in a whole game with its panels. Each test waits for the game panel, scripts LocalBackend,
 * has the waiting gifts requested and then taps the popup's button. Setting Dialog to null keeps
 * the popup from opening by itself, so that the test can show it.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Tests.Economy;

public sealed class GiftTests
{
    /// <summary>
    /// The booster's value "many" is no number and has to be passed over without losing the coins
    /// beside it. The second gift has no message or button name, so the popup takes those of the
    /// first.
    /// </summary>
    private const string Gifts = """
        [
          { "id": 1, "message": "Sorry!", "button_name": "Thanks", "payload": [{ "key": "Currency", "value": 500 }, { "key": "UfoBooster", "value": "many" }] },
          { "id": 2, "payload": [{ "key": "Currency", "value": 1500 }, { "key": "AddInfHeartLiveOps", "value": 120 }, { "key": "NoAds", "value": true }] }
        ]
        """;

    /// By hand or by itself: the level goes on from there, in its own order.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALevelThatIsGivenIsTheNextOne(bool isAutomatic)
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        Assert.True(game.Driver.WaitUntil(static () => GameInstaller.HasStarted && ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)));
        game.Driver.Wait(0.5f);
        LocalBackend.Current.Answer("/api/v2/collectibles", static _ => new[] { new { id = 1, payload = new[] { new { key = "Level", value = 20, operation = "set" } } } });
        var waiting = RarodoStorageManager.GetInstance().Collectibles;
        if (!isAutomatic)
            waiting.Dialog = null;

        waiting.Request().Forget();
        game.Driver.Wait(0.1f);
        if (!isAutomatic)
            ServiceLocator.UIManager.Show(UITypes.CompensationPopup);

        game.Driver.Wait(0.5f);
        game.Driver.Tap("Claim");
        // Level 20 is the next to play, so 19 has to count as the last one played; otherwise the
        // order of levels would go on from the old place.
        Assert.Equal((20, 19), (ServiceLocator.DataManager.level, ServiceLocator.DataManager.PlayerSaveDataStorage.LastPlayedUniqueLevel));
    }

    [Fact]
    public void GiftsAddUpAndAFaultyOneKeepsNobodyWaiting()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        Assert.True(game.Driver.WaitUntil(static () => GameInstaller.HasStarted && ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel)));
        game.ExpectError("does not fit");
        LocalBackend.Current.Answer("/api/v2/collectibles", static _ => Newtonsoft.Json.Linq.JArray.Parse(Gifts));
        var waiting = RarodoStorageManager.GetInstance().Collectibles;
        waiting.Dialog = null;
        waiting.Request().Forget();
        game.Driver.Wait(0.1f);

        int coins = ServiceLocator.DataManager.Money;
        ServiceLocator.UIManager.Show(UITypes.CompensationPopup);
        game.Driver.Wait(0.5f);
        // One popup shows both gifts together: 500 + 1500 = 2000 coins, and 120 minutes of endless
        // hearts as 2h.
        Assert.Equal((true, true, true), (game.Driver.Find("Sorry!") != null, game.Driver.Find("2000") != null, game.Driver.Find("2h") != null));

        game.Driver.Tap("Thanks");
        game.Driver.Wait(4);
        // Compared with the balance from before the popup, so the coins at the start don't matter.
        Assert.Equal((2000, true), (ServiceLocator.DataManager.Money - coins, ServiceLocator.DataManager.GetNoAdsBuy));
        Assert.True(ServiceLocator.HealthSystem.IsUnlimitedHealthActive());
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.CompensationPopup));
    }
}
