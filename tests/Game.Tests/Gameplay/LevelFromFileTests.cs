using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Tests.Gameplay;

/// The whole game with one level of its own, played by taps on the screen.
public sealed class LevelFromFileTests : IDisposable
{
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

    private readonly string _assets = Directory.CreateTempSubdirectory("scurry-assets-").FullName;

    public LevelFromFileTests()
    {
        Directory.CreateDirectory(Path.Combine(_assets, "Levels"));
        File.WriteAllText(Path.Combine(_assets, "Levels", "level_001.json"), Level);
        File.WriteAllText(Path.Combine(_assets, "Levels", "level_002.json"), Blocked);
    }

    public void Dispose() => Directory.Delete(_assets, recursive: true);

    [Fact]
    public void IsPlayedToAWinThatCounts()
    {
        using var game = new TestGame("Boot", assets: _assets);
        LevelCommands.Start(game.Driver, 1);
        game.Driver.Wait(2);
        var data = ServiceLocator.DataManager;
        Assert.True(data.PlayerSaveDataStorage.IsLevelBeingPlayed);

        LevelCommands.TapHole(game.Driver, new(0, 0));
        LevelCommands.TapHole(game.Driver, new(4, 0));
        Assert.True(game.Driver.WaitUntil(static () => GameLoop.Current.Scenes.First<GameplayController>()?.Result != null), LevelCommands.DescribeState());

        Assert.Equal(AdjudicationResultType.Success, GameLoop.Current.Scenes.First<GameplayController>()!.Result!.ResultType);
        Assert.Equal((2, false, 2), (data.level, data.PlayerSaveDataStorage.IsLevelBeingPlayed, data.PlayerSaveDataStorage.levelMoveCountSave));

        int coins = data.Money;
        game.Driver.Wait(2);
        game.Driver.Tap("Continue");
        game.Driver.Wait(3);
        Assert.True(data.Money > coins);
        Assert.Equal(GameState.NotStarted, GameLoop.Current.Scenes.First<GameplayController>()!.State);
    }

    [Fact]
    public void ALostLevelCanBePlayedOnOrAgainForAHeart()
    {
        using var game = new TestGame("Boot", assets: _assets);
        LevelCommands.Start(game.Driver, 2);
        var (data, hearts) = (ServiceLocator.DataManager, ServiceLocator.HealthSystem);
        data.SetMoneyGM(1000);
        int before = hearts.GetCurrentHealth();

        LevelCommands.TapHole(game.Driver, new(0, 0));
        game.Driver.Wait(1);
        game.Driver.Tap("Play on");
        game.Driver.Wait(3);
        Assert.Equal((100, before, GameState.Playing), (data.Money, hearts.GetCurrentHealth(), GameLoop.Current.Scenes.First<GameplayController>()!.State));

        GameLoop.Current.Scenes.First<GameplayController>()!.DebugFail(AdjudicationResultType.TimerExpiredFail);
        game.Driver.Wait(1);
        game.Driver.Tap("Close");
        game.Driver.Wait(1);
        game.Driver.Tap("Try again");
        game.Driver.Wait(3);
        Assert.Equal((100, before - 1, GameState.NotStarted), (data.Money, hearts.GetCurrentHealth(), GameLoop.Current.Scenes.First<GameplayController>()!.State));
    }
}
