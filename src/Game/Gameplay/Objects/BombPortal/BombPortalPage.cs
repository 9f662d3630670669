/*
 * Sets up a gallery level with three bombs whose fuses differ in length, so that calm, warning and
 * blast can be seen within a few moves.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class BombPortalPage : KindPage
{
    public override string Title => "Bomb hole";

    /// <summary>
    /// Orange keeps the default 10 moves. Light blue starts at 4 and turns urgent at 3, after one
    /// counted move. Green starts at 1, so the first counted move burns it down if green people
    /// still wait.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new BombPortalData { GridPosition = new(1, 1), Color = ColorType.Orange },
            new BombPortalData { GridPosition = new(4, 1), Color = ColorType.LightBlue, InitialCounter = 4 },
            new BombPortalData { GridPosition = new(7, 1), Color = ColorType.Green, InitialCounter = 1 },
            new SimplePortalData { GridPosition = new(8, 6), Size = 2 },
            new StickmanGroupData { GridPosition = new(0, 4), Color = ColorType.Orange },
            new StickmanGroupData { GridPosition = new(2, 4), Color = ColorType.LightBlue },
            new StickmanGroupData { GridPosition = new(4, 4), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(6, 4), Color = ColorType.Red },
            new StickmanGroupData { GridPosition = new(0, 6), Color = ColorType.Red },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
