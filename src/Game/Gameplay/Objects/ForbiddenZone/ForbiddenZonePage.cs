/*
 * Gives the gallery a page with a sample level for forbidden zones: a green one that requires 4
 * and a larger one, 6 by 4, that requires 8, set among groups, holes, a tube and a box.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ForbiddenZonePage : KindPage
{
    public override string Title => "Forbidden zones";

    /// <summary>
    /// Built anew on each read. Both zones share their grid position with another object, a group
    /// at (0, 0) and a tube at (6, 0). The second reaches x 6 + 6 = 12, just the GridWidth, so a
    /// wider zone needs a wider grid.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 12,
        Objects =
        [
            new ForbiddenZoneData { GridPosition = new(0, 0), Color = ColorType.Green, RequiredCount = 4 },
            new StickmanGroupData { GridPosition = new(0, 0) },
            new StickmanGroupData { GridPosition = new(2, 0), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(0, 2), Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(2, 2), Size = 2, Color = ColorType.Blue },
            new ForbiddenZoneData { GridPosition = new(6, 0), Size = new(6, 4), RequiredCount = 8 },
            new TubeData { GridPosition = new(6, 0), Color = ColorType.Green },
            new BoxObstacleData { GridPosition = new(8, 0) },
            new StickmanGroupData { GridPosition = new(10, 2), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(0, 5), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(9, 5) },
            new SimplePortalData { GridPosition = new(2, 8), Size = 2 },
            new SimplePortalData { GridPosition = new(7, 8), Size = 2, Color = ColorType.Green },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 8 }],
            [new SimpleTargetData { Capacity = 16, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Blue }],
        ],
    };
}
