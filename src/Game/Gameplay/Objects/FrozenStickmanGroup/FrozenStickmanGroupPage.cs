/*
 * Shows three frozen groups in the top rows, a free group of the same colour below each, and a
 * hole for each colour.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class FrozenStickmanGroupPage : KindPage
{
    public override string Title => "Frozen groups";

    /// <summary>
    /// The ice can break with the free groups alone: at four people each, 12 leave, which covers
    /// counts of 5, 8 and 12. The orange group is freed first, by the fifth person. Each target
    /// takes 8, the frozen and the free group of its colour.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 10,
        Objects =
        [
            new FrozenStickmanGroupData { GridPosition = new(1, 1), IceCount = 12 },
            new FrozenStickmanGroupData { GridPosition = new(4, 1), IceCount = 8, Color = ColorType.Green },
            new FrozenStickmanGroupData { GridPosition = new(7, 1), IceCount = 5, Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(1, 4) },
            new StickmanGroupData { GridPosition = new(4, 4), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(7, 4), Color = ColorType.Orange },
            new SimplePortalData { GridPosition = new(1, 7), Size = 2 },
            new SimplePortalData { GridPosition = new(4, 7), Size = 2, Color = ColorType.Green },
            new SimplePortalData { GridPosition = new(7, 7), Size = 2, Color = ColorType.Orange },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 8 }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Green }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Orange }],
        ],
    };
}
