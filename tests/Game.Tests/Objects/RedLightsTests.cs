/*
 * Checks when traffic lights open, depending on the people, holes and other lights beside them.
 * The single test turns each # of a board into a RedLightsData, clicks the given holes and reads
 * the states back as one string of first letters. Lights that touch along a side open together, so
 * yellow marks one that is free itself while its neighbour still waits.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class RedLightsTests
{
    /// A # is a light. After the taps each light is R(ed), Y(ellow) or G(reen), from the left, row by row.
    [Theory]
    [InlineData("#../RBb", "", "R", "nobody has moved yet")]
    [InlineData("#../RBb", "B", "G", "nobody waits beside it")]
    [InlineData("#r../yBbY", "B", "R", "people wait on both sides")]
    [InlineData("#r.R/yBbY", "R", "G", "one free side is enough")]
    [InlineData("#R../BYby", "B", "R", "holes are all around it")]
    [InlineData("r##y/RbbY/..B.", "B", "GG", "both are free below")]
    [InlineData("r##y/RybY/..B.", "B", "RY", "the left one still waits")]
    [InlineData("r##y/RybY/..B.", "BY", "GG", "they open together")]
    [InlineData("r#.b/y.#B/YR..", "B", "GG", "corners do not touch")]
    [InlineData("yyyy/r##y/R#bB/Yyyy", "R", "RRR", "the corner wants all its sides free")]
    public void LightsOpenWhenNobodyWaitsBesideThem(string board, string taps, string expected, string why)
    {
        string[] rows = board.Split('/');
        // A # at index 2 of row 1 becomes a light at (4, 2).
        var lights = rows.SelectMany(static (row, y) => row.Index()
            .Where(static cell => cell.Item == '#')
            .Select(cell => new RedLightsData { GridPosition = new(2 * cell.Index, 2 * y) }));
        using var level = PlayedLevel.With(board.Replace('#', '.'), "rrrr bbbb yyyyyyyy", [.. lights]);
        foreach (char hole in taps)
        {
            level.Game.HandleHoleClicked(level.Hole(hole));
            // A short wait is enough, as lights react to people setting off and not to their
            // arrival.
            level.Wait(0.1f);
        }

        string states = string.Concat(level.Game.LevelStateQuery.AllObstacles.OfType<RedLights>().Select(static light => $"{light.State}"[0]));
        Assert.True(expected == states, $"{states}, but {why}");
    }
}
