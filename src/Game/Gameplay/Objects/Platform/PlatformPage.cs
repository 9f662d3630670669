/*
 * Shows platforms in the gallery on a small level with portals and targets to play them through.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class PlatformPage : KindPage
{
    public override string Title => "Platforms";

    /// <summary>
    /// The first platform keeps the defaults: one place, red above blue. The second is 6 by 4
    /// cells, so it has 3 columns and 2 rows of places; place 4, at cell (7, 3), is switched off
    /// and its two colours go unused. Over both platforms each colour has four groups: red 1 + 3,
    /// blue 3 + 1, yellow 2 + 2. Keep that balance with the targets when changing a colour.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 12,
        Objects =
        [
            new PlatformData { GridPosition = new(1, 1) },
            new PlatformData
            {
                GridPosition = new(5, 1),
                Size = new(6, 4),
                TopColors = [ColorType.Blue, ColorType.Blue, ColorType.Blue, ColorType.Yellow, ColorType.Yellow, ColorType.Yellow],
                BottomColors = [ColorType.Yellow, ColorType.Red, ColorType.Yellow, ColorType.Red, ColorType.Blue, ColorType.Red],
                ValidGroups = [true, true, true, true, false, true],
            },
            new SimplePortalData { GridPosition = new(2, 8), Size = 2 },
            new SimplePortalData { GridPosition = new(5, 8), Size = 2, Color = ColorType.Blue },
            new SimplePortalData { GridPosition = new(8, 8), Size = 2, Color = ColorType.Yellow },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 16 }],
            [new SimpleTargetData { Capacity = 16, Color = ColorType.Blue }],
            [new SimpleTargetData { Capacity = 16, Color = ColorType.Yellow }],
        ],
    };
}
