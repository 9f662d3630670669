/*
 * Plays the offer shown to a player without hearts, both over the menu and inside a level. Open
 * brings the game to that point, and each test then taps buttons by their caption and reads money,
 * hearts and active screens through ServiceLocator. xUnit creates a new instance for each case, so
 * each one runs on its own TestGame, which Dispose ends.
 */
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

using Scurry.Game.Tests.Adverts;

namespace Scurry.Game.Tests.Screens;

/// Out of hearts, in the menu and after a lost level.
public sealed class HeartOfferTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    private static HealthSystem Hearts => ServiceLocator.HealthSystem;

    private static bool IsInMenu => ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel);

    private static bool IsPlaying => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A refill is all or nothing at 900 coins: 900 leaves 0 coins and 5 hearts, while 899 leaves
    /// both as they were and leads to the shop.
    /// </summary>
    [Theory]
    [InlineData(false, 899, 899, 0)]
    [InlineData(false, 900, 0, 5)]
    [InlineData(true, 899, 899, 0)]
    [InlineData(true, 900, 0, 5)]
    public void ARefillFillsUpOrTakesNothing(bool isInLevel, int coins, int left, int hearts)
    {
        Open(isInLevel);
        ServiceLocator.DataManager.SetMoneyGM(coins);
        _game.Driver.Tap("Refill");
        _game.Driver.Wait(2);

        Assert.Equal((left, hearts), (ServiceLocator.DataManager.Money, Hearts.GetCurrentHealth()));
        if (hearts > 0)
        {
            Assert.Equal((isInLevel, !isInLevel), (IsPlaying, IsInMenu));
            // Inside a level the refill also restarts it, and the log shows that this happens
            // exactly once. From the menu there is nothing to restart.
            Assert.Equal(isInLevel ? 1 : 0, _game.LogLines.Count(static line => line.Text.Contains("Restarting level")));
            return;
        }

        // From the shop, the way leads back to the offer or the menu.
        Assert.NotNull(_game.Driver.Find("Best offer"));
        _game.Driver.Tap(isInLevel ? "Close" : "Home");
        _game.Driver.Wait(0.5f);
        Assert.Equal((isInLevel, !isInLevel), (_game.Driver.Find("Out of hearts") != null, IsInMenu));
    }

    /// Also when the server names another one while the offer is open.
    [Fact]
    public void WhatARefillCostsIsWhatItSays()
    {
        Open(isInLevel: false);
        ServiceLocator.DataManager.SetMoneyGM(2000);
        // The price arrives while the popup is open, so the popup has to redraw itself. Money is
        // read right after the tap: 2000 - 1900 = 100.
        RemoteConfig.Init("""{"tag":"A","data":{"keys":["heart_refill_currency"],"values":["1900"]}}""");
        _game.Driver.Wait(0.1f);
        Assert.NotNull(_game.Driver.Find("1,900"));

        _game.Driver.Tap("Refill");
        Assert.Equal(100, ServiceLocator.DataManager.Money);
    }

    /// <summary>
    /// An advert that was shown pays its heart even when it reports no reward. One that fails to
    /// show pays nothing and leaves the offer open, and then there is no advert to close.
    /// </summary>
    [Theory]
    [InlineData("watched", 1)]
    [InlineData("closed without a reward", 1)]
    [InlineData("fails to show", 0)]
    public void OneAdvertIsOneHeart(string advert, int hearts)
    {
        _game.AwaitAdverts();
        AdvertSettings.Current.Rewards = advert == "watched";
        AdvertSettings.Current.ShowFailures = advert == "fails to show" ? 1 : 0;
        Open(isInLevel: false);
        _game.Driver.Tap("+1 heart");
        if (hearts > 0)
            _game.CloseAdvert();

        _game.Driver.Wait(1);
        Assert.Equal((hearts, hearts == 0), (Hearts.GetCurrentHealth(), ServiceLocator.UIManager.IsActive(UITypes.MenuRefillHeartPopup)));
    }

    /// <summary>
    /// The player goes home behind the running advert, so the popup that asked for it is gone when
    /// the advert closes. The heart must still arrive, and must not pull the player back into the
    /// level.
    /// </summary>
    [Fact]
    public void WhoeverWatchesAndLeavesGetsTheHeartInTheMenu()
    {
        _game.AwaitAdverts();
        Open(isInLevel: true);
        _game.Driver.Tap("+1 heart");
        _game.Driver.Wait(0.5f);
        _game.PressBehindAdvert("Close");
        _game.Driver.Wait(2);
        _game.CloseAdvert();
        _game.Driver.Wait(2);
        Assert.Equal((1, true, false), (Hearts.GetCurrentHealth(), IsInMenu, IsPlaying));
    }

    /// <summary>
    /// Hearts are set to zero last, so neither the start of the level nor the way home runs without
    /// hearts.
    /// </summary>
    private void Open(bool isInLevel)
    {
        LevelCommands.Start(_game.Driver, 1);
        if (!isInLevel)
        {
            Home.Open().Forget();
            _game.Driver.Wait(2);
        }

        Hearts.SetCurrentHealth(0);
        ServiceLocator.UIManager.Switch(isInLevel ? UITypes.RefillHeartPopup : UITypes.MenuRefillHeartPopup);
        _game.Driver.Wait(0.5f);
    }
}
