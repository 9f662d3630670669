/*
 * Checks the menu: how it starts a level, what it shows about the next ones, and how its tabs lead
 * to other pages. OpenMenu passes through level 1 and goes home with the wanted player level,
 * because the tests need a game that is fully set up. MenuManager.instance exists while the menu
 * does and is null once a level has replaced it, so tests fetch it after OpenMenu.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.Screens;

public sealed class MenuTests : IDisposable
{
    private readonly TestGame _game = new(ScurryGame.FirstScene);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The scene, the panel and the button are checked together, since the scene can be active
    /// before its panel can be used.
    /// </summary>
    private bool IsInMenu => _game.Loop.Scenes.Active.Name == ScurryGame.MenuScene
        && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel) && _game.Driver.Find("Play") != null;

    /// <summary>
    /// The start is requested twice, by the button and by a direct call, and must load one level.
    /// The limit of 0.7 seconds leaves time for the dive but for little else.
    /// </summary>
    [Fact]
    public void SomebodyDivesInAndTheLevelOpensOnce()
    {
        OpenMenu(level: 16);
        int loaded = 0;
        GameEvents.OnLevelLoaded.Listen(() => loaded++);

        _game.Driver.Tap("Play");
        MenuManager.instance!.GameSceneStarted();
        Assert.True(_game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 0.7f));

        _game.Driver.Wait(1);
        Assert.Equal((1, null), (loaded, MenuManager.instance));
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.MainMenuOverlay));
    }

    /// <summary>
    /// After only 0.1 seconds nobody is ready to dive. The level then has to open within 0.3
    /// seconds, without waiting for the animation.
    /// </summary>
    [Fact]
    public void WhoeverPlaysBeforeTheDiverIsUpPlaysAtOnce()
    {
        OpenMenu(level: 16, settle: 0.1f);
        MenuManager.instance!.GameSceneStarted();
        Assert.True(_game.Driver.WaitUntil(static () => ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 0.3f));
    }

    [Fact]
    public void WithoutHeartsThereIsNoDive()
    {
        OpenMenu(level: 16);
        ServiceLocator.HealthSystem.SetCurrentHealth(0);
        _game.Driver.Tap("Play");
        _game.Driver.Wait(1);

        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.MenuRefillHeartPopup));
        Assert.Equal(ScurryGame.MenuScene, _game.Loop.Scenes.Active.Name);
    }

    /// The counter is a button while it has a plus. Otherwise a tap isn't even heard.
    [Theory]
    [InlineData(5, 0, false)]
    [InlineData(0, 1, true)]
    public void HeartsCanBeTappedWhenThereAreNone(int hearts, int clicks, bool isOffered)
    {
        OpenMenu(level: 16);
        ServiceLocator.HealthSystem.SetCurrentHealth(hearts);
        int heard = 0;
        // Counts the taps that reach a control. With 5 hearts the counter takes none, so the count
        // stays 0; with 0 hearts the tap is heard and opens the offer.
        UiInput.Current.Tapped += _ => heard++;
        _game.Driver.Tap(_game.Loop.Scenes.First<HeartView>()!);
        Assert.Equal((clicks, isOffered), (heard, ServiceLocator.UIManager.IsActive(UITypes.MenuRefillHeartPopup)));
    }

    /// <summary>
    /// The numbers are the difficulties of this level and the three after it. From 26 they are 0,
    /// 0, 0, 2, so level 29 is the hard one, and opened at 29 the 2 comes first and the menu says
    /// "Very Hard". Levels 15 to 18 lie below the start level of 20 and show 0.
    /// </summary>
    [Theory]
    [InlineData(15, 0, 0, 0, 0)]
    [InlineData(25, 1, 0, 0, 0)]
    [InlineData(26, 0, 0, 0, 2)]
    [InlineData(29, 2, 0, 0, 0)]
    public void TheNextLevelsTellTheirDifficulty(int level, params int[] expected)
    {
        JsonController.RemoteLevelConfig.DifficultyUIStartLevel = 20;
        OpenMenu(level);

        var highlights = MenuManager.instance!.HighlightStateController;
        Assert.Equal(expected.Select((difficulty, ahead) => new HighlightState(level + ahead, (LevelDifficulty)difficulty)),
            Enumerable.Range(0, 4).Select(highlights.GetMenuHoleHighlightState));
        Assert.NotNull(_game.Driver.Find($"Level {level}"));
        Assert.NotNull(_game.Driver.Find($"{level + 3}"));
        Assert.Equal(expected[0] == 2, _game.Driver.Find("Very Hard") != null);
    }

    /// <summary>
    /// The second call comes while the first is still under way. There must be one MenuManager in
    /// the end, and nothing left of the level's screens.
    /// </summary>
    [Fact]
    public void AllWaysHomeLeadToOneMenu()
    {
        LevelCommands.Start(_game.Driver, 1);
        Home.Open().Forget();
        Home.Open().Forget();
        Assert.True(_game.Driver.WaitUntil(() => IsInMenu, seconds: 2));
        Assert.Single(_game.Loop.Scenes.All<MenuManager>());
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel) || ServiceLocator.UIManager.IsActive(UITypes.InGameOverlay));
    }

    [Fact]
    public void TabsLeadToThePagesUnlessTheyAreLocked()
    {
        // The UI manager is kept in a local variable, so the game must have started before it is
        // read.
        Assert.True(_game.Driver.WaitUntil(static () => GameInstaller.HasStarted));
        var screens = ServiceLocator.UIManager;
        OpenMenu(level: 16);
        var overlay = _game.Loop.Scenes.First<MainMenuOverlay>()!;
        // The lock has to hold for a tap as well as for a page requested through data. Once it is
        // lifted, the menu becomes inactive behind the shop but isn't destroyed, so Home and Play
        // must work again.
        overlay.IsPageNavigationLocked = true;
        _game.Driver.Tap("Shop");
        screens.SetData(UITypes.MainMenuOverlay, new MainMenuOverlayData(UITypes.ShopPanel));
        Assert.Equal((true, true), (screens.IsActive(UITypes.MainMenuPanel), MenuManager.instance!.Active));

        overlay.IsPageNavigationLocked = false;
        _game.Driver.Tap("More");
        Assert.Equal((false, true, false), (screens.IsActive(UITypes.MainMenuPanel), screens.IsActive(UITypes.ShopPanel), MenuManager.instance.Active));

        _game.Driver.Wait(0.5f);
        _game.Driver.Tap("Home");
        _game.Driver.Wait(0.5f);
        _game.Driver.Tap("Play");
        Assert.True(_game.Driver.WaitUntil(() => screens.IsActive(UITypes.GamePlayPanel), seconds: 1));
    }

    /// <summary>
    /// The player level is set before going home, so that the menu is built for it. A short settle
    /// time catches the menu while it is still opening.
    /// </summary>
    private void OpenMenu(int level, float settle = 2)
    {
        LevelCommands.Start(_game.Driver, 1);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
        Home.Open().Forget();
        Assert.True(_game.Driver.WaitUntil(static () => MenuManager.instance != null && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel), seconds: 2));
        _game.Driver.Wait(settle);
    }
}
