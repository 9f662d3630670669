/*
 * Plays up to the level where the Ufo booster becomes active and checks three ways of getting one:
 * as a present, for coins and for adverts. The constructor calls Play, which starts a game on a
 * temporary folder; a test that disposes this game and calls Play again sees what the earlier one
 * saved there. Ufos and IsPresented go through ServiceLocator, so a game must be running when they
 * are used. The coin and advert tests enter through OpenOffer, which empties the stock first.
 */
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

using Scurry.Game.Tests.Adverts;

namespace Scurry.Game.Tests.Boosters;

/// Where boosters come from in a level: as a present, for coins, for adverts.
public sealed class NewBoosterTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-test-").FullName;
    private TestGame _game;

    public NewBoosterTests() => _game = Play();

    private static int Ufos
    {
        get => ServiceLocator.DataManager.GetUfoBoosterCount;
        // AddUfoBooster takes a difference, so the present count is subtracted: with 2 in stock,
        // setting 0 adds -2.
        set => ServiceLocator.DataManager.AddUfoBooster(value - Ufos, "test");
    }

    private static bool IsPresented => ServiceLocator.UIManager.IsActive(UITypes.BoosterUnlockPopup);

    public void Dispose()
    {
        // The game goes first, since it works in the folder that is deleted next.
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// The game may be closed before the player has taken the present, and after.
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 2)]
    [InlineData(3, 3)]
    public void ANewBoosterIsPresentedUntilItIsTaken(int before, int after)
    {
        Assert.True(IsPresented);
        _game.Dispose();
        _game = Play();
        // The present fills up to 2 rather than adding 2: claiming lifts 0 and 1 to 2 and leaves 3
        // alone.
        Ufos = before;
        Assert.True(IsPresented);

        _game.Driver.Tap("Claim");
        _game.Driver.Wait(1);
        Assert.Equal((after, false), (Ufos, IsPresented));
        _game.Dispose();
        _game = Play();
        Assert.Equal((after, false), (Ufos, IsPresented));
    }

    [Theory]
    [InlineData(499, 499, 0)]
    [InlineData(500, 0, 3)]
    public void MoreCanBeBoughtForCoins(int coins, int left, int ufos)
    {
        OpenOffer();
        ServiceLocator.DataManager.SetMoneyGM(coins);
        _game.Driver.Tap("Buy");
        _game.Driver.Wait(0.5f);
        Assert.Equal((left, ufos), (ServiceLocator.DataManager.Money, Ufos));
        if (ufos > 0)
            return;

        _game.Driver.Tap("Close");
        _game.Driver.Wait(0.5f);
        Assert.NotNull(_game.Driver.Find("None left"));
    }

    [Fact]
    public void AdvertsBringSomeEachDay()
    {
        var config = JsonController.BoosterRewardedConfig;
        (config.vosk_booster_rewarded_enabled, config.vosk_booster_rewarded_first_level_to_display) = (true, 1);
        config.vosk_booster_rewarded_daily_cap = 2;
        _game.AwaitAdverts();
        // One advert fails to show, so the first tap gives nothing and must not use up the daily
        // cap: the offer still reads 2/2 afterwards.
        AdvertSettings.Current.ShowFailures = 1;
        OpenOffer();
        _game.Driver.Tap("Get 1x");
        Assert.Equal(0, Ufos);
        for (int watched = 0; watched < 2; watched++)
        {
            _game.AwaitAdverts();
            Assert.NotNull(_game.Driver.Find($"{2 - watched}/2"));
            _game.Driver.Tap("Get 1x");
            _game.CloseAdvert();
            _game.Driver.Wait(0.5f);
            // OpenOffer puts the stock back to 0, so each round expects 1 and not a running total.
            Assert.Equal(1, Ufos);
            OpenOffer();
        }

        Assert.Null(_game.Driver.Find("Get 1x"));
        _game.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(2, BoosterRewardedService.GetRemainingCount(BoosterType.Ufo));
    }

    private void OpenOffer()
    {
        Ufos = 0;
        ServiceLocator.UIManager.Switch(UITypes.InGameOfferBoosterPopup, new InGameOfferBoosterPopupData(BoosterType.Ufo));
        _game.Driver.Wait(0.5f);
    }

    private TestGame Play()
    {
        var game = new TestGame(ScurryGame.FirstScene, data: _folder);
        LevelCommands.Start(game.Driver, 1);
        // The booster's active level is asked of a running game, hence a first start, the jump,
        // and a second start that enters the level.
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(ServiceLocator.BoosterManager.GetActiveLevel(BoosterType.Ufo));
        LevelCommands.Start(game.Driver, 1);
        game.Driver.Wait(1);
        return game;
    }
}
