/*
 * Shows three hidden groups in the top row, each with a visible group of another colour right
 * below it, and a hole for each of the three colours.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class HiddenStickmanGroupPage : KindPage
{
    public override string Title => "Hidden groups";

    /// <summary>
    /// Each hidden group is revealed when a neighbour leaves: pink from (0, 2) reveals the green
    /// one, orange from (2, 2) the pink one, and green from (6, 2) the orange one. Pink needs a
    /// capacity of 12, as it has three groups of four, and the others 8.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new HiddenStickmanGroupData { GridPosition = new(0, 0), Color = ColorType.Green },
            new HiddenStickmanGroupData { GridPosition = new(2, 0), Color = ColorType.Pink },
            new HiddenStickmanGroupData { GridPosition = new(6, 0), Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(0, 2), Color = ColorType.Pink },
            new StickmanGroupData { GridPosition = new(2, 2), Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(6, 2), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(8, 2), Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(1, 5), Size = 2, Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(4, 5), Size = 2, Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(7, 5), Size = 2, Color = ColorType.Orange },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 12, Color = ColorType.Pink }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Orange }],
        ],
    };
}
