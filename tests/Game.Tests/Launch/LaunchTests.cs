/*
 * Starts levels in the ways a player or a script can, and checks that exactly the right one is
 * running afterwards. Each test boots a whole game from its first scene, drives it through
 * LevelCommands, Script or GameLauncher and then reads the state from ServiceLocator. Only the
 * test for damaged levels needs assets of its own.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Launch;

public sealed class LaunchTests : IDisposable
{
    private readonly OwnAssets _assets = new();

    public void Dispose() => _assets.Dispose();

    /// <summary>
    /// The cases are a missing file, JSON that breaks off, a word in place of a number, and a
    /// portal that refers to null, which can be parsed but not built.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("{ \"objects\": 5")]
    [InlineData("{ \"gridWidth\": \"wide\" }")]
    [InlineData("{ \"objects\": [{ \"$type\": \"SimplePortalData\", \"isKey\": true, \"refs\": [null] }] }")]
    public void ALevelThatCannotBeBuiltIsReplaced(string? text)
    {
        if (text != null)
            _assets.Write("Levels/level_901.json", text);

        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        game.ExpectError("is damaged");
        LevelCommands.Start(game.Driver, 901);

        // The replacement board runs under the number that was asked for, so the 901 alone doesn't
        // show that another level was built.
        Assert.Equal(901, ServiceLocator.GameLauncher.CurrentLoadedLevelId);
        Assert.NotEmpty(game.Loop.Scenes.First<GameplayController>()!.LevelStateQuery.AllPortals);
        Assert.True(ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel));
    }

    [Fact]
    public void ADoubleClickStartsOneLevel()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        LevelCommands.Start(game.Driver, 1);
        int loaded = 0;
        GameEvents.OnLevelLoaded.Listen(() => loaded++);

        ServiceLocator.GameLauncher.LaunchGame(2).Forget();
        // Comes before a single frame has passed. The numbers differ to show which call wins: the
        // first, so level 2 is loaded once and level 1 not at all.
        ServiceLocator.GameLauncher.LaunchGame(1).Forget();
        game.Driver.Wait(1);

        Assert.Equal((1, 2), (loaded, ServiceLocator.GameLauncher.CurrentLoadedLevelId));
    }

    [Fact]
    public void ALevelPickedByAScriptHasItsClock()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        Script.Run(game.Driver, "start", ["player-level 27", "level 27"]);
        Assert.Equal(120, ServiceLocator.TimerManager.RemainingTime);
    }

    [Fact]
    public void ANewPlayerWinsTheFirstLevelAndGoesOnToTheNext()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        // Waits for the end of the launch as well, since the number of the level alone doesn't say
        // that it is ready.
        Assert.True(game.Driver.WaitUntil(static () => ServiceLocator.GameLauncher.CurrentLoadedLevelId == 1 && !ServiceLocator.GameLauncher.IsLaunching));
        game.Driver.Wait(1);

        var board = game.Loop.Scenes.First<GameplayController>()!;
        for (int moves = 0; moves < 20 && board.Result == null; moves++)
        {
            var hole = board.LevelStateQuery.AllPortals.First(board.LevelStateQuery.HasReachableSuitableStickmen);
            LevelCommands.TapHole(game.Driver, hole.GridPosition);
            // Goes on after four seconds if the level isn't over yet. The limit of 20 moves keeps
            // a level that can't be won from looping for ever.
            game.Driver.WaitUntil(() => board.Result != null, seconds: 4);
        }

        Assert.Equal(AdjudicationResultType.Success, board.Result?.ResultType);
        Assert.True(game.Driver.WaitUntil(() => game.Driver.Find("Continue") != null));
        game.Driver.Wait(1);
        game.Driver.Tap("Continue");
        Assert.True(game.Driver.WaitUntil(static () => ServiceLocator.GameLauncher.CurrentLoadedLevelId == 2));
    }
}
