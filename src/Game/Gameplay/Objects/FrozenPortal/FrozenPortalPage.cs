/*
 * Shows three frozen holes with different ice counts in one gallery level, beside an ordinary
 * purple hole that is open from the start.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class FrozenPortalPage : KindPage
{
    public override string Title => "Frozen hole";

    /// <summary>
    /// The holes open in turn, at four people a group: the purple four take the counts from 12, 8
    /// and 4 to 8, 4 and 0, the green four open the orange hole, and the orange four the last.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new FrozenPortalData { GridPosition = new(0, 1), IceCount = 12 },
            new FrozenPortalData { GridPosition = new(5, 1), Size = 2, Color = ColorType.Orange, IceCount = 8 },
            new FrozenPortalData { GridPosition = new(8, 1), Size = 2, Color = ColorType.Green, IceCount = 4 },
            new SimplePortalData { GridPosition = new(8, 6), Size = 2, Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(0, 6) },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(4, 6), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(6, 6), Color = ColorType.Purple },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
