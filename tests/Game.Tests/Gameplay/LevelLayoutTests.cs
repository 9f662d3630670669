/*
 * Builds levels of many sizes and checks on the screen, not in the world, that targets, waiting
 * slots and board lie one below the other between the two bars. The layout of the generator sets
 * up a camera, and Seen turns the models of each part into one rectangle as that camera shows it.
 */
using System.Numerics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class LevelLayoutTests : TestGame
{
    /// <summary>
    /// Screen heights count downwards, so the parts must lie between 140 and 1690.
    /// </summary>
    private const float TopBar = 140;
    private const float BoosterBar = 1690;

    [Theory]
    [InlineData(6, 6, 4, 3)]
    [InlineData(6, 12, 4, 3)]
    [InlineData(8, 8, 4, 1)]
    [InlineData(10, 12, 4, 3)]
    [InlineData(12, 6, 2, 1)]
    [InlineData(12, 14, 6, 4)]
    public void EverythingIsSeenAndNothingOverlaps(int gridWidth, int gridHeight, int columns, int rows)
    {
        // Each column gets one target more than can be seen, so there is always a hidden row,
        // which the check of the targets leaves out.
        var level = new LevelConfig
        {
            GridWidth = gridWidth,
            GridHeight = gridHeight,
            VisibleTargetCount = rows,
            Targets = [.. Enumerable.Range(0, columns).Select(_ => Enumerable.Range(0, rows + 1).Select(static _ => (TargetData?)new SimpleTargetData()).ToList())],
        };
        var generator = LevelGenerator.Build(level, Loop.Scenes.Active);
        var layout = generator.Layout;
        var camera = new WorldCamera { Size = layout.CameraSize };
        // The camera looks down at a slant, which shortens depth on the screen; dividing by the
        // sine undoes that.
        camera.Position = new Vector3(layout.CameraCentre.X, 0, layout.CameraCentre.Y / WorldCamera.Sin);

        var targets = Seen(camera, generator.TargetSystem.Columns.SelectMany(static column => column).Where(target => target.Row < rows));
        var slots = Seen(camera, Enumerable.Range(0, 4).Select(i => generator.SlotSystem.GetSlot(i)!));
        var board = Seen(camera, [generator.Grid]);

        float[] fromTopToBottom = [TopBar, targets.Top, targets.Bottom, slots.Top, slots.Bottom, board.Top, board.Bottom, BoosterBar];
        // A sorted copy equals the list only if it was in order already. Edges that just meet
        // still pass.
        Assert.Equal(fromTopToBottom.Order(), fromTopToBottom);
        Assert.All([targets, slots, board], static part => Assert.True(part is { Left: >= 0, Right: <= WorldCamera.DesignWidth }));
    }

    private static (float Left, float Top, float Right, float Bottom) Seen(WorldCamera camera, IEnumerable<Component> parts)
    {
        // A part without models makes Min throw, so something that was never built cannot pass as
        // fitting.
        var corners = parts
            .SelectMany(static part => part.Object.AllInChildren<Model>())
            .Select(WorldBox.Of)
            .SelectMany(box => new[] { camera.ToScreen(box.Lowest), camera.ToScreen(box.Highest) })
            .ToList();
        return (corners.Min(static at => at.X), corners.Min(static at => at.Y), corners.Max(static at => at.X), corners.Max(static at => at.Y));
    }
}
