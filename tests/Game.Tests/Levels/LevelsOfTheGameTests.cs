using System.Drawing;
using System.Text.RegularExpressions;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Levels;

/// Every level that comes with the game, won by the taps that LevelForge found. They begin with those that the level's
/// tour asks for: it must not lead into a lost game.
public sealed class LevelsOfTheGameTests
{
    /// Seconds between two taps.
    private const float Haste = 1.2f;
    private const float Patience = 8;

    private static readonly string _solutions = Path.Combine(AppContext.BaseDirectory, "Solutions");

    public static TheoryData<string> Names
    {
        get
        {
            using var game = new TestGame();
            return [.. game.Platform.Assets.Under("Levels").Select(static level => Path.GetFileName(level))];
        }
    }

    public static MatrixTheoryData<string, float> NamesAndRests => new([.. Names.Select(static name => name.Data)], [Haste, Patience]);

    /// Also by people who don't wait until everybody has arrived.
    [Theory]
    [MemberData(nameof(NamesAndRests))]
    public void CanBeWon(string name, float rest)
    {
        var config = Read(name);
        string taps = File.ReadAllText(Path.Combine(_solutions, $"{name}.taps"));
        Assert.StartsWith(string.Join(" ", (config.Tutorial?.Stages ?? [])
            .Where(static stage => stage is { Completion.Type: "ClickTarget", Highlight.TargetPositions.Count: > 0 })
            .Select(static stage => $"{stage.Highlight.TargetPositions[0].X},{stage.Highlight.TargetPositions[0].Y}")), taps);

        using var level = new PlayedLevel(config);
        foreach (string tap in taps.Split())
        {
            if (tap.Split(',') is not [var x, var y])
                continue;

            int moves = level.Game.LevelStateQuery.MoveCount;
            for (int again = 0; again < 60 && level.Game.LevelStateQuery.MoveCount == moves; again++)
            {
                if (level.Game.Grid.GetItemAt(new(int.Parse(x), int.Parse(y))) is Portal hole)
                    level.Game.HandleHoleClicked(hole);

                level.Wait(0.25f);
            }

            level.Wait(rest - 0.25f);
        }

        level.Settle();
        Assert.Equal(AdjudicationResultType.Success, level.Result);
        Assert.All(level.Game.LevelStateQuery.AllStickmen, static stickman => Assert.Equal(StickmanState.Finished, stickman.State));
    }

    /// "Blue brings the key" must not stand beside a red hole.
    [Theory]
    [MemberData(nameof(Names))]
    public void ToursSpeakOfColoursThatAreLit(string name)
    {
        var config = Read(name);
        foreach (var stage in config.Tutorial?.Stages ?? [])
        {
            var lit = stage.Highlight.TargetPositions.SelectMany(cell => ColoursAt(config, cell)).ToHashSet();
            var named = Enum.GetValues<ColorType>().Where(colour => colour != ColorType.None && Regex.IsMatch(stage.TextBox.Text, $@"\b{colour}\b", RegexOptions.IgnoreCase));
            Assert.Empty(named.Except(lit));
        }
    }

    /// Of whatever covers the cell, or of the box that tours count upwards from the board.
    private static IEnumerable<ColorType> ColoursAt(LevelConfig level, Vector2Int cell)
    {
        object? thing = cell.Y < 0
            ? level.Targets.ElementAtOrDefault(cell.X)?[-1 - cell.Y]
            : level.Objects.FindLast(thing => new Rectangle(thing!.GridPosition.X, thing.GridPosition.Y, thing.GridSize.X, thing.GridSize.Y).Contains(cell.X, cell.Y));
        return thing?.GetType().GetProperties().Where(static property => property.PropertyType == typeof(ColorType)).Select(property => (ColorType)property.GetValue(thing)!) ?? [];
    }

    private static LevelConfig Read(string name)
    {
        using var game = new TestGame();
        return LevelJson.Read(game.Platform.Assets.ReadText($"Levels/{name}")!);
    }
}
