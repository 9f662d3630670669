/*
 * Builds a gallery board with four red lights among six groups of people, and a hole and a target
 * for each of three colours.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class RedLightsPage : KindPage
{
    public override string Title => "Red lights";

    /// <summary>
    /// People, holes and targets without a Color are red. Each colour has two groups of four, so 2
    /// x 4 = 8 people, just what its target holds: a group more or less needs another Capacity. The
    /// lights at x 6, 8 and 10 stand in a row, parted from the one at x 0 by groups.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 12,
        Objects =
        [
            new RedLightsData { GridPosition = new(0, 0) },
            new StickmanGroupData { GridPosition = new(0, 2) },
            new StickmanGroupData { GridPosition = new(2, 0), Color = ColorType.Yellow },
            new RedLightsData { GridPosition = new(6, 0) },
            new RedLightsData { GridPosition = new(8, 0) },
            new RedLightsData { GridPosition = new(10, 0) },
            new StickmanGroupData { GridPosition = new(4, 0), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(6, 2) },
            new StickmanGroupData { GridPosition = new(8, 2), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(10, 2), Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(2, 9), Size = 2 },
            new SimplePortalData { GridPosition = new(5, 9), Size = 2, Color = ColorType.Blue },
            new SimplePortalData { GridPosition = new(8, 9), Size = 2, Color = ColorType.Yellow },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 8 }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Blue }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Yellow }],
        ],
    };
}
