/*
 * Plays the tours that are written into level files, by tapping and pressing keys as a player
 * would. Begin starts a level and waits until its tour is up; given a stage, it first writes a
 * level of its own into the _assets folder. Progress is kept in the _data folder, which outlives a
 * single TestGame, so Again can close the game and open another that remembers what was seen. The
 * constructor has already begun level 1, whose tour is "first_hole".
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Tests.Tutorials;

/// The tours that levels begin with, played by taps.
public sealed class LevelTourTests : IDisposable
{
    /// <summary>
    /// Shown by the tour of level 1, so finding it on screen means that the tour still waits for
    /// its tap.
    /// </summary>
    private const string Line = "Tap the hole!\nEverybody in red runs home.";

    /// As long as everything stays bright after the tap.
    private const float Rest = 3;

    private readonly string _data = Directory.CreateTempSubdirectory("scurry-test-").FullName;
    private readonly OwnAssets _assets = new();
    /// <summary>
    /// Not readonly, because Again replaces the game halfway through a test.
    /// </summary>
    private TestGame _game;

    public LevelTourTests()
    {
        _game = Open();
        Begin(1);
    }

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    /// <summary>
    /// Looked up at each use, since every Begin loads a new level and an object kept from before
    /// would be stale.
    /// </summary>
    private static GameplayController Level => GameLoop.Current.Scenes.First<GameplayController>()!;

    private static Portal Hole => Level.LevelStateQuery.AllPortals[0];

    /// <summary>
    /// The game closes before the folders it works in are deleted.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _assets.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    /// <summary>
    /// Taps every booster and then a raster of 6 by 34 points, leaving out those on the hole. The
    /// level must still be unstarted and the text still there, which shows that none of them got
    /// through.
    /// </summary>
    [Fact]
    public void OnlyWhatIsLitTakesTaps()
    {
        foreach (var booster in Enum.GetValues<BoosterType>())
            _game.Driver.Tap(BoosterButton.Of(booster)!);

        for (int x = 40; x < 1080; x += 200)
        {
            for (int y = 250; y < 1920; y += 50)
            {
                if (!IsOnHole(x, y))
                    _game.Driver.Tap(x, y);
            }
        }

        Assert.Equal((GameState.NotStarted, Line), (Level.State, _game.Driver.Find(Line)?.Text));

        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        _game.Driver.Wait(Rest);
        Assert.Equal((GameState.Playing, false, true), (Level.State, Tutorials.IsRunningTutorial, Tutorials.IsTutorialCompleted("first_hole")));
    }

    /// <summary>
    /// The tap on (4, 0) is swallowed, so after the right one on (4, 2) the count of moves is 1,
    /// not 2.
    /// </summary>
    [Fact]
    public void AWrongHoleDoesNotEndTheLesson()
    {
        Begin(3);
        LevelCommands.TapHole(_game.Driver, new(4, 0));
        _game.Driver.Wait(0.3f);
        Assert.Equal(GameState.NotStarted, Level.State);

        LevelCommands.TapHole(_game.Driver, new(4, 2));
        Assert.Equal(1, Level.LevelStateQuery.MoveCount);
    }

    /// Whoever takes a seat in a lit box, and its lid.
    [Fact]
    public void WhatComesToALitThingIsLitToo()
    {
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        var box = Level.LevelStateQuery.TargetColumns[0][0].Object.InChildren<TargetBox>()!.Object;
        // The figure takes its seat only after the box was lit, so its layer must be set on
        // arrival. It needs time to get there, hence the wait.
        Assert.True(_game.Driver.WaitUntil(() => box.InChildren<Figure>() != null));
        Assert.Equal(Layers.Highlighted, box.InChildren<Figure>()!.Object.Layer);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(8)]
    [InlineData(16)]
    public void TheBubbleHidesNeitherHolesNorFrontBoxes(int level)
    {
        Begin(level);
        var bubble = GameLoop.Current.Scenes.First<TutorialTextBoxView>()!.ScreenRect;
        var things = Level.LevelStateQuery.AllPortals.Select(static hole => hole.Object)
            .Concat(Level.LevelStateQuery.TargetColumns.Select(static column => column[0].Object));
        // Checks the middle of each thing, not its outline, and only the front box of every
        // column.
        Assert.All(things, thing => Assert.False(bubble.Contains(WorldCamera.Of(CameraRole.Board)!.ToScreen(thing.Position))));
    }

    /// The popup lies over the hole: its taps are its own.
    [Theory]
    [InlineData("Escape")]
    [InlineData("Pause")]
    public void ThePauseStaysInReach(string way)
    {
        // "Escape" is a key, "Pause" something on screen to tap; both must open the same popup.
        if (way == "Escape")
            _game.Driver.Press(way);
        else
            _game.Driver.Tap(way);

        _game.Driver.Wait(0.6f);
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.SettingsPopup));
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        Assert.Equal(GameState.NotStarted, Level.State);

        _game.Driver.Press("Escape");
        _game.Driver.Wait(0.6f);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.SettingsPopup));
        Assert.NotNull(_game.Driver.Find(Line));
    }

    /// <summary>
    /// The tap moves the tour on and the popup opens right after it. Six seconds let the next stage
    /// come up underneath, and Escape must still reach the popup rather than be held back by the
    /// tour.
    /// </summary>
    [Fact]
    public void ThePauseCanBeClosedThoughTheTourWentOnBelowIt()
    {
        Begin(3);
        LevelCommands.TapHole(_game.Driver, new(4, 2));
        _game.Driver.Press("Escape");
        _game.Driver.Wait(6);
        Assert.True(Tutorials.IsRunningTutorial);

        _game.Driver.Press("Escape");
        _game.Driver.Wait(0.6f);
        Assert.False(ServiceLocator.UIManager.IsActive(UITypes.SettingsPopup));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BeginsAnewUntilItWasSeenToItsEnd(bool closesGame)
    {
        // Leaves level 1 before its hole was tapped, so the tour must come again. With closesGame,
        // only what was saved in _data can carry the answer over, here and after the second Again.
        Again(closesGame);
        Assert.NotNull(_game.Driver.Find(Line));

        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        _game.Driver.Wait(Rest);
        Again(closesGame);
        Assert.False(Tutorials.IsRunningTutorial);
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        Assert.Equal(GameState.Playing, Level.State);
    }

    /// <summary>
    /// Winning while the tour still waits for its tap cancels it: the next level loads and
    /// "first_hole" is not marked as completed.
    /// </summary>
    [Fact]
    public void EndsWithItsLevel()
    {
        Level.DebugWin();
        _game.Driver.Wait(2);
        _game.Driver.Tap("Continue");
        Assert.True(_game.Driver.WaitUntil(static () => ServiceLocator.GameLauncher.CurrentLoadedLevelId == 2));
        Assert.False(Tutorials.IsTutorialCompleted("first_hole"));
    }

    /// The level can be played on, and the tour comes again next time.
    [Theory]
    [InlineData("""{ "highlight": { "targetPositions": [{ "x": 4, "y": 5 }] }, "completion": { "type": "ClickTarget" } }""")]
    [InlineData("""{ "highlight": { "boosterTargets": [99] }, "completion": { "type": "ClickTarget" } }""")]
    [InlineData("""{ "completion": { "type": "clicktarget" } }""")]
    public void EndsWhenThereIsNothingToTap(string stage)
    {
        // The stages ask for a tap on a place with nothing to tap, on a booster that doesn't
        // exist, and on nothing at all. The last also shows that the type is read whatever its
        // case, since the same condition logs the message.
        Begin(901, stage);
        Assert.Contains(_game.LogLines, static line => line.Text == "[TutorialSystem] ClickTargetCondition: No click targets available");
        Assert.Equal((false, false), (Tutorials.IsRunningTutorial, Tutorials.IsTutorialCompleted("own")));
        LevelCommands.TapHole(_game.Driver, Hole.GridPosition);
        Assert.Equal(GameState.Playing, Level.State);
    }

    /// <summary>
    /// A missing type, an EngineEvent with no event to wait for and an unknown type all fall back
    /// to a tap anywhere, so that no level file can leave the player stuck. The tap ends the tour
    /// and starts nothing in the level.
    /// </summary>
    [Theory]
    [InlineData("""{ "textBox": { "enabled": true, "text": "Hello" } }""")]
    [InlineData("""{ "completion": { "type": "EngineEvent" }, "blockInputOutsideHighlight": false }""")]
    [InlineData("""{ "highlight": { "targetPositions": [{ "x": 2, "y": 2 }] }, "completion": { "type": "nonsense" } }""")]
    public void ATapAnywhereGoesOn(string stage)
    {
        Begin(901, stage);
        Assert.True(Tutorials.IsRunningTutorial);
        _game.Driver.Tap(540, 1000);
        _game.Driver.Wait(1);
        Assert.Equal((true, GameState.NotStarted), (Tutorials.IsTutorialCompleted("own"), Level.State));
    }

    /// <summary>
    /// Opens a game of its own, as the list is needed before any test instance exists. The level
    /// number is the last three characters of the asset name: "level_016" gives 16.
    /// </summary>
    public static TheoryData<int> LevelsWithTours()
    {
        using var game = new TestGame();
        return [.. game.Platform.Assets.Under("Levels")
            .Where(name => LevelJson.Read(game.Platform.Assets.ReadText(name)!).Tutorial is { Stages.Count: > 0 })
            .Select(static name => int.Parse(name[^3..]))];
    }

    /// Whoever does what the hand shows, or taps where there is none, sees each tour to its end, whatever else is tried
    /// on the way.
    [Theory]
    [MemberData(nameof(LevelsWithTours))]
    public void EveryTourCanBeFollowed(int level)
    {
        Begin(level);
        // Read before anything is tapped, because it is null once the tour has ended.
        string id = Tutorials.CurrentTutorialId!;
        Fidget();
        Begin(level);
        // The condition acts as well as checks: each call fidgets, then taps where the hand
        // points.
        Assert.True(_game.Driver.WaitUntil(() => FollowTour() == null, seconds: 60), "It never ended.");
        Assert.True(Tutorials.IsTutorialCompleted(id), $"'{id}' was not seen to its end.");
    }

    /// <summary>
    /// Two presses open the settings and close them again, so the tap on the booster meets the tour
    /// and not the popup.
    /// </summary>
    private void Fidget()
    {
        foreach (string key in new[] { "Escape", "Escape" })
        {
            _game.Driver.Press(key);
            _game.Driver.Wait(0.4f);
        }

        _game.Driver.Tap(BoosterButton.Of(BoosterType.ExtraSlot)!);
    }

    /// <summary>
    /// Taps the middle of the hand, or the middle of the page when no hand is shown. Returns null
    /// once no tour is running.
    /// </summary>
    private string? FollowTour()
    {
        Fidget();
        var hand = GameLoop.Current.Scenes.All<TutorialPointerView>().FirstOrDefault();
        var place = hand?.ScreenRect.Centre ?? new(540, 1000);
        _game.Driver.Tap(place.X, place.Y);
        _game.Driver.Wait(0.4f);
        return Tutorials.CurrentTutorialId;
    }

    /// <summary>
    /// The collider may sit on a child of the hole, so the search goes up through its parents. A
    /// ray that hits nothing gives false.
    /// </summary>
    private static bool IsOnHole(float x, float y) =>
        Collider.Hit(WorldCamera.Of(CameraRole.Board)!.RayThrough(new(x, y)))?.Object.InParents<Portal>() != null;

    private TestGame Open() => new(ScurryGame.FirstScene, data: _data, assets: _assets.Folder);

    /// <summary>
    /// Own levels are level 1 with its tour swapped: the text is cut before "tutorial" and the new
    /// one put at the end. This needs that key in level 1, with nothing the level requires after
    /// it; without the key the cut throws.
    /// </summary>
    private void Begin(int level, string? stage = null)
    {
        if (stage != null)
        {
            string first = _game.Platform.Assets.ReadText("Levels/level_001")!;
            _assets.Write($"Levels/level_{level}.json", $$"""{{first[..first.IndexOf("\"tutorial\"")]}} "tutorial": { "tutorialId": "own", "stages": [{{stage}}] } }""");
        }

        LevelCommands.Start(_game.Driver, level);
        _game.Driver.Wait(2.5f);
    }

    private void Again(bool closesGame)
    {
        if (closesGame)
        {
            // The old game has to be closed before another opens on the same data folder.
            _game.Dispose();
            _game = Open();
        }

        Begin(1);
    }
}
