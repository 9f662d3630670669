/*
 * Drives the developer panel the way a person does, by keys, search, taps and typing, and checks
 * the effect on DebugOptions and the player's data. Begin starts the game as a developer inside
 * level 1, Find opens the panel and narrows it to one entry, and Write fills in a field. One test
 * presses all the entries it finds by reflection, so a new option is covered without a change
 * here.
 */
using System.Reflection;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.App;

public sealed class DeveloperPanelTests : IDisposable
{
    private readonly TestGame _game = new(liveEvents: true);

    /// <summary>
    /// Looked up anew at each use, because the panel comes and goes. Null means it is closed.
    /// </summary>
    private static DebugPanel? Panel => GameLoop.Current.Scenes.First<DebugPanel>();

    private static DebugOptions Options => DebugOptions.Current;

    private static DataManager Data => ServiceLocator.DataManager;

    public void Dispose() => _game.Dispose();

    /// Far enough for all live events. Errors in the log fail it.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryEntryCanBePressed(bool isInLevel)
    {
        // Inherited members have no entry in the panel and are left out. Property accessors are
        // methods too, and IsSpecialName keeps them out below.
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        Begin();
        foreach (string name in typeof(DebugOptions).GetMembers(Own).Where(static member => member is PropertyInfo or MethodInfo { IsSpecialName: false }).Select(static member => member.Name))
        {
            // An entry pressed before may have lowered the level or left the scene, so the
            // conditions are restored before each one.
            if (Data.level < 50)
                ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(50);

            // True when there is no level and also when the present one already has a result.
            // Either way a new one is started.
            if (isInLevel && GameLoop.Current.Scenes.First<GameplayController>() is not { Result: null })
                LevelCommands.Start(_game.Driver, 1);
            else if (!isInLevel && MenuManager.instance == null)
                OpenMenu();

            var entry = Find(name);
            // Copied first, since pressing a button may change the children that are being walked
            // through.
            foreach (var button in entry.Object.AllInChildren<Button>().ToArray())
                button.Press();

            entry.Object.InChildren<Toggle>()?.Press();
            _game.Driver.Wait(0.5f);
        }
    }

    [Fact]
    public void ALevelChosenFromTheListBeginsAndIsThePlayersOwn()
    {
        Begin();
        _game.Driver.Press("F2");
        _game.Driver.Wait(0.3f);
        _game.Driver.Tap("20");
        Assert.Null(Panel);
        _game.Driver.Wait(1);

        var launcher = ServiceLocator.GameLauncher;
        // Levels count from one and the list from zero, so level 20 is entry 19.
        Assert.Equal((20, 19), (Data.level, Data.PlayerSaveDataStorage.LastPlayedUniqueLevel));
        Assert.Equal(JsonController.RemoteLevelConfig.UniqueLevels[19].LevelID, launcher.CurrentLoadedLevelId);
        Assert.NotNull(GameLoop.Current.Scenes.First<GameplayController>());
    }

    [Fact]
    public void MovementIsHandedOnThroughTheClipboard()
    {
        Options.StickmanMoveSpeed = 12.3f;
        Options.CopyMovementConfig();
        // Both values are overwritten after copying, so pasting has to bring back 12.3 and 2.
        // StaggerDelay keeps its 7, which shows that pasting leaves it alone.
        Options.StickmanMoveSpeed = Options.DeathSpreadMax = 1;
        Options.StaggerDelay = 7;
        Options.PasteMovementConfig();
        Assert.Equal((12.3f, 2, 7), (Options.StickmanMoveSpeed, Options.DeathSpreadMax, Options.StaggerDelay));

        _game.ExpectError("[Movement] Failed to parse config");
        // The last text has a valid speed of 3 before the faulty value. It must not be applied by
        // half, so the speed stays at 12.3.
        foreach (string text in new[] { "", "null", """{ "StickmanMoveSpeed": 3, "DeathSpreadMax": "far" }""" })
        {
            _game.Platform.Clipboard.Text = text;
            Options.PasteMovementConfig();
            Assert.Equal(12.3f, Options.StickmanMoveSpeed);
        }
    }

    [Fact]
    public void ValuesAreWrittenSteppedAndDragged()
    {
        Begin();
        var driver = _game.Driver;
        Write("HoursToAdd", "24");
        var before = ServerTimev2.NowUtc;
        driver.Tap(Find("AddHours"));
        Assert.Equal(24, (ServerTimev2.NowUtc - before).TotalHours, 0.1);

        // Boosters wait for their button.
        Write("UfoCount", "7");
        int ufos = Data.GetUfoBoosterCount;
        Assert.NotEqual(7, ufos);
        driver.Tap(Find("SetBoosters"));
        Assert.Equal(7, Data.GetUfoBoosterCount);

        // A text that is no number leaves the old value of 0.8, and one step adds 0.1 to it.
        Write("CameraZoomDuration", "far");
        Assert.Equal(0.8f, Options.CameraZoomDuration);
        // Called for its search: with one entry left in the panel, "+" can only be the button of
        // this one.
        Find("CameraZoomDuration");
        driver.Tap("+");
        Assert.Equal(0.9f, Options.CameraZoomDuration);

        var slider = Find("ReturnDelay").Object.InChildren<Slider>()!;
        // Dragged far past the end of the slider, so the value stops at its maximum of 3.
        driver.Drag(slider.ScreenRect.Centre, slider.ScreenRect.Centre + new System.Numerics.Vector2(2000, 0));
        Assert.Equal(3, Options.ReturnDelay);
    }

    [Fact]
    public void TheWeeklyQuestIsTakenToAnyStage()
    {
        Begin();
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(50);
        Options.ResetWeeklyTask();
        var weekly = ServiceLocator.QuestMediator.CurrentEvent!;
        // Beyond the last stage, so the index has to stop at the count less one.
        Options.StageToSet = 99;
        Options.SetProgressWeeklyTask();
        Assert.Equal(weekly.StageProgressList.Count - 1, weekly.CurrentStageIndex);
    }

    /// <summary>
    /// The tap gives the field the focus that typing needs, and Return hands the text over.
    /// </summary>
    private void Write(string name, string text)
    {
        _game.Driver.Tap(Find(name).Object.InChildren<TextField>()!);
        _game.Driver.Type(text);
        _game.Driver.Press("Return");
    }

    private void Begin()
    {
        // Set before the game begins, so that it starts with the panel's keys at hand.
        _game.Platform.IsDeveloper = true;
        ScurryGame.Begin(_game.Loop);
        LevelCommands.Start(_game.Driver, 1);
    }

    private void OpenMenu()
    {
        var opening = Home.Open();
        Assert.True(_game.Driver.WaitUntil(() => opening.IsCompleted, seconds: 5));
    }

    /// By a search, as a developer would.
    private UiElement Find(string name)
    {
        // The key is pressed only while the panel is closed. The search is its last text field and
        // is emptied first, because typing adds to what is there. The short wait lets the list
        // follow. The name is then compared exactly, as a search may leave similar entries.
        if (Panel == null)
            _game.Driver.Press("F1");

        var search = Panel!.Object.AllInChildren<TextField>().Last();
        search.Text = "";
        search.Type(name);
        _game.Driver.Wait(0.05f);
        return Panel.Object.AllInChildren<UiElement>().FirstOrDefault(entry => entry.Name == name) ?? throw new InvalidOperationException($"The panel has no {name}.");
    }
}
