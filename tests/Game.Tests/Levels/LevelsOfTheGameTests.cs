using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Levels;

/// Every level that comes with the game, won by the taps that LevelForge found. They begin with those that the level's
/// tour asks for: it must not lead into a lost game.
public sealed class LevelsOfTheGameTests
{
    private static readonly string _solutions = Path.Combine(AppContext.BaseDirectory, "Solutions");

    public static TheoryData<string> Names
    {
        get
        {
            using var game = new TestGame();
            return [.. game.Platform.Assets.Under("Levels").Select(static level => Path.GetFileName(level))];
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void CanBeWon(string name)
    {
        var config = Read(name);
        string taps = File.ReadAllText(Path.Combine(_solutions, $"{name}.taps"));
        Assert.StartsWith(string.Join(" ", (config.Tutorial?.Stages ?? [])
            .Where(static stage => stage is { Completion.Type: "ClickTarget", Highlight.TargetPositions.Count: 1 })
            .Select(static stage => $"{stage.Highlight.TargetPositions[0].X},{stage.Highlight.TargetPositions[0].Y}")), taps);

        using var level = new PlayedLevel(config);
        foreach (string tap in taps.Split())
        {
            if (tap.Split(',') is not [var x, var y])
                continue;

            level.Game.HandleHoleClicked(Assert.IsType<Portal>(level.Game.Grid.GetItemAt(new(int.Parse(x), int.Parse(y))), exactMatch: false));
            level.Settle();
        }

        Assert.Equal(AdjudicationResultType.Success, level.Result);
        Assert.All(level.Game.LevelStateQuery.AllStickmen, static stickman => Assert.Equal(StickmanState.Finished, stickman.State));
    }

    private static LevelConfig Read(string name)
    {
        using var game = new TestGame();
        return LevelJson.Read(game.Platform.Assets.ReadText($"Levels/{name}")!);
    }
}
