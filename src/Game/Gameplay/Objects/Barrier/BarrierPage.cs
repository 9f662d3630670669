/*
 * Sets up a gallery level with two walled corners, one closed at the start and one open, so that
 * both halves of the barriers' cycle can be watched side by side.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class BarrierPage : KindPage
{
    public override string Title => "Barriers";

    /// <summary>
    /// The five barriers from (0, 4) round to (4, 0) touch and form one closed group around four
    /// groups of people; the first move opens it. The three around (12, 0) start open, and the
    /// first move closes them if the green people there still stand idle. The middle cell (7, 6)
    /// lies clear of both walls, so the search for the outside starts there. Each colour has two
    /// groups of four people, which fill its target of 8.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 14,
        GridHeight = 12,
        Objects =
        [
            new BarrierData { GridPosition = new(0, 4) },
            new BarrierData { GridPosition = new(2, 4) },
            new BarrierData { GridPosition = new(4, 4) },
            new BarrierData { GridPosition = new(4, 2) },
            new BarrierData { GridPosition = new(4, 0) },
            new StickmanGroupData { GridPosition = new(0, 0) },
            new StickmanGroupData { GridPosition = new(2, 0) },
            new StickmanGroupData { GridPosition = new(0, 2), Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(2, 2), Color = ColorType.Blue },
            new BarrierData { GridPosition = new(10, 0), StartOpen = true },
            new BarrierData { GridPosition = new(10, 2), StartOpen = true },
            new BarrierData { GridPosition = new(12, 2), StartOpen = true },
            new StickmanGroupData { GridPosition = new(12, 0), Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(6, 6), Size = 2 },
            new SimplePortalData { GridPosition = new(1, 9), Size = 2, Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(11, 9), Size = 2, Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(6, 9), Size = 2, Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(8, 8), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(8, 10), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(4, 8), Color = ColorType.Yellow },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 8 }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Blue }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Yellow }],
        ],
    };
}
