/*
 * Starts the whole game on a folder of its own level files and plays it through the driver, as a
 * player would. The constructor writes two levels, one that two taps win and one where the first
 * tap already loses, and Dispose removes the assets' owner again after each test. The tests then
 * follow what the player keeps: level number, moves, money and hearts. The waits between taps give
 * the windows and the curtain time to come and go.
 */
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// The whole game with one level of its own, played by taps on the screen.
public sealed class LevelFromFileTests : IDisposable
{
    /// <summary>
    /// Each group brings four people and each target holds four, so one tap on each hole fills
    /// everything. Both targets stand in front in columns of their own, so the order of taps does
    /// not matter.
    /// </summary>
    private const string Level = """
        {
          "gridWidth": 8, "gridHeight": 8,
          "objects": [
            { "$type": "GameplaySystem.SimplePortalData, Game", "gridPos": { "x": 0, "y": 0 }, "color": 1 },
            { "$type": "GameplaySystem.SimplePortalData, Game", "gridPos": { "x": 4, "y": 0 }, "color": 3 },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "gridPos": { "x": 1, "y": 5 }, "color": 1 },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "gridPos": { "x": 5, "y": 5 }, "color": 3 }
          ],
          "targets": [
            [ { "$type": "GameplaySystem.SimpleTargetData, Game", "column": 0, "color": 1, "capacity": 4 } ],
            [ { "$type": "GameplaySystem.SimpleTargetData, Game", "column": 1, "color": 3, "capacity": 4 } ]
          ]
        }
        """;

    /// Blue people stand around the red hole, and there is no blue one.
    private const string Blocked = """
        {
          "gridWidth": 4, "gridHeight": 8,
          "objects": [
            { "$type": "GameplaySystem.SimplePortalData, Game", "gridPos": { "x": 0, "y": 0 }, "color": 1 },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "gridPos": { "x": 0, "y": 4 }, "color": 3 },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "gridPos": { "x": 2, "y": 4 }, "color": 3 },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "gridPos": { "x": 1, "y": 6 }, "color": 1 }
          ],
          "targets": [ [ { "$type": "GameplaySystem.SimpleTargetData, Game", "column": 0, "color": 1, "capacity": 4 } ] ]
        }
        """;

    private readonly OwnAssets _assets = new();

    public LevelFromFileTests()
    {
        _assets.Write("Levels/level_001.json", Level);
        _assets.Write("Levels/level_002.json", Blocked);
    }

    /// <summary>
    /// Looked up anew on each use, so that a check after a change of level does not hold on to an
    /// earlier controller.
    /// </summary>
    private static GameplayController Board => GameLoop.Current.Scenes.First<GameplayController>()!;

    public void Dispose() => _assets.Dispose();

    [Fact]
    public void IsPlayedToAWinThatCounts()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 1);
        game.Driver.Wait(2);
        var data = ServiceLocator.DataManager;
        // This mark is already set before the first tap, and the win has to clear it.
        Assert.True(data.PlayerSaveDataStorage.IsLevelBeingPlayed);

        LevelCommands.TapHole(game.Driver, new(0, 0));
        LevelCommands.TapHole(game.Driver, new(4, 0));
        Assert.True(game.Driver.WaitUntil(static () => Board.Result != null), LevelCommands.DescribeState());

        Assert.Equal(AdjudicationResultType.Success, Board.Result!.ResultType);
        // The saved level has moved on from 1 to 2, and both taps counted as moves.
        Assert.Equal((2, false, 2), (data.level, data.PlayerSaveDataStorage.IsLevelBeingPlayed, data.PlayerSaveDataStorage.levelMoveCountSave));

        // Read after the win but before the button, so the reward has to be paid out later than
        // the result is known.
        int coins = data.Money;
        game.Driver.Wait(2);
        game.Driver.Tap("Continue");
        game.Driver.Wait(3);
        Assert.True(data.Money > coins);
        Assert.Equal(GameState.NotStarted, Board.State);
    }

    [Fact]
    public void ALostLevelCanBePlayedOnOrAgainForAHeart()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 2);
        var (data, hearts) = (ServiceLocator.DataManager, ServiceLocator.HealthSystem);
        // A known sum makes the price visible: 1000 before and 100 after means that playing on
        // costs 900 and no heart.
        data.SetMoneyGM(1000);
        int before = hearts.GetCurrentHealth();

        // Two blue groups, each two cells wide, fill the whole width of four, so the red people
        // behind them cannot reach their hole.
        LevelCommands.TapHole(game.Driver, new(0, 0));
        game.Driver.Wait(1.5f);
        game.Driver.Tap("Play on");
        game.Driver.Wait(3);
        Assert.Equal((100, before, GameState.Playing), (data.Money, hearts.GetCurrentHealth(), Board.State));

        // The second loss is forced, as the board has become playable by now.
        Board.DebugFail(AdjudicationResultType.TimerExpiredFail);
        game.Driver.Wait(1.5f);
        game.Driver.Tap("Close");
        game.Driver.Wait(1);
        game.Driver.Tap("Try again");

        // Closing the game while the curtain falls costs no second heart.
        Assert.False(data.PlayerSaveDataStorage.IsLevelBeingPlayed);
        game.Driver.Wait(3);
        // Trying again costs one heart and no money, and the level waits for its first tap.
        Assert.Equal((100, before - 1, GameState.NotStarted), (data.Money, hearts.GetCurrentHealth(), Board.State));
    }
}
