/*
 * Drives the rainbow orb through the real menu, with a config of its own: seen from level 30, open
 * from 32, awake after two wins. The constructor starts the game and plays into level 1. Each test
 * then raises wins as events and calls Visit, which sets the player's level, opens the menu and
 * lets it run for a given time. How long it runs matters, since the button catches up with a win
 * only after a delay.
 */
using Scurry.Game.App;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Events;

/// From the teaser to the orb that goes along into the next level. Two wins wake it.
public sealed class RainbowOrbMenuTests : IDisposable
{
    private readonly OwnAssets _assets = new();
    private readonly TestGame _game;

    public RainbowOrbMenuTests()
    {
        // Has to be written before the game is made, which is given this folder.
        _assets.Write("RemoteConfig/rainbow_orb_data.json", """{ "isActive": true, "revealLevel": 30, "unlockLevel": 32, "activationThreshold": 2 }""");
        _game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(_game.Driver, 1);
        Record.IsDSTutorialShown = true;
    }

    private static UIManager Screens => ServiceLocator.UIManager;

    private static RarodoSaveData Record => ServiceLocator.DataManager.PlayerSaveDataStorage;

    /// <summary>
    /// Empty also when there is no button at all, which is how a hidden event is told from a locked
    /// one.
    /// </summary>
    private string ButtonText => _game.Loop.Scenes.First<EventButton>()?.TimeLeft ?? "";

    public void Dispose()
    {
        _game.Dispose();
        _assets.Dispose();
    }

    [Fact]
    public void ItIsSeenExplainedAndWoken()
    {
        // Level 29 is below the reveal level of 30, so no button shows. Level 31 lies between
        // reveal and unlock, so the button names the level to reach, 32.
        Visit(level: 29);
        Assert.Equal("", ButtonText);
        Visit(level: 31);
        Assert.Equal("Lvl. 32", ButtonText);

        // The tour leads to its page, which explains itself.
        Visit(level: 32);
        Assert.Equal("0 / 2", ButtonText);
        _game.Driver.Tap("Rainbow Orb");
        _game.Driver.Wait(1);
        _game.Driver.Tap("Close");
        // The tap on "Close" did nothing, because the tour was still running on the page.
        Assert.True(Screens.IsActive(UITypes.RainbowOrbEventOverlay));
        _game.Driver.Wait(9);
        Assert.Equal((true, false), (Record.RainbowOrbTutorial, ServiceLocator.TutorialSystemManager.IsRunningTutorial));
        _game.Driver.Tap("Tap to continue");
        _game.Driver.Tap("Close");

        GameplayEvents.PublishLevelWin(default);
        // After 0.9 seconds the button still has the old count; two seconds later it has taken in
        // the win. A longer first wait would miss the step from 0 to 1.
        Visit(level: 33, seconds: 0.9f);
        Assert.Equal("0 / 2", ButtonText);
        _game.Driver.Wait(2);
        Assert.Equal("1 / 2", ButtonText);

        GameplayEvents.PublishLevelWin(default);
        Visit(level: 34, seconds: 0.9f);
        // Play is tapped before the second win has been shown. The popup of the awakened orb has
        // to come all the same.
        _game.Driver.Tap("Play");
        _game.Driver.Wait(5);
        Assert.True(Screens.IsActive(UITypes.RainbowOrbStarterPopup));
        _game.Driver.Tap("Great!");
        _game.Driver.Wait(2);
        Assert.Equal(("Active", false), (ButtonText, Record.RainbowOrbActivationClaimPending));
        _game.Driver.Tap("Play");
        Assert.True(_game.Driver.WaitUntil(static () => ServiceLocator.RainbowOrbManager.Service != null, seconds: 3));
    }

    /// Nothing may keep the player in a tour whose page doesn't come.
    [Fact]
    public void TheTourOpensThePageItself()
    {
        Visit(level: 32);
        _game.Driver.Tap("Rainbow Orb");
        // Takes away the page that the tour is waiting for; the tour must still come to its end
        // and be recorded.
        Screens.Hide(UITypes.RainbowOrbEventOverlay);
        _game.Driver.Wait(10);
        Assert.True(Record.RainbowOrbTutorial);
    }

    /// Two wins wake the orb, which flies into the next level before the tour.
    [Theory]
    [InlineData(1, 0.9f)]
    [InlineData(2, 2.4f)]
    public void TheTourWaitsUntilNoPageIsOpen(int wins, float openAfter)
    {
        // The level has to reach 32 before the wins are raised, as wins below the unlock level
        // don't count.
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(32);
        for (int i = 0; i < wins; i++)
            GameplayEvents.PublishLevelWin(default);

        // With one win the page is opened after 0.9 seconds, while the button still lags behind;
        // with two, after 2.4 seconds. In both cases the tour must hold back for as long as the
        // page is open.
        Visit(level: 33, openAfter);
        _game.Driver.Tap("Rainbow Orb");
        _game.Driver.Wait(4);
        Assert.False(ServiceLocator.TutorialSystemManager.IsRunningTutorial);
        _game.Driver.Tap("Close");
        Assert.False(Screens.IsActive(UITypes.RainbowOrbEventOverlay));
    }

    private void Visit(int level, float seconds = 2)
    {
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
        Home.Open().Forget();
        // The opening is not awaited, so the time to wait starts only when the menu's panel is
        // active.
        Assert.True(_game.Driver.WaitUntil(static () => MenuManager.instance != null && Screens.IsActive(UITypes.MainMenuPanel), seconds: 3));
        _game.Driver.Wait(seconds);
    }
}
