/*
 * Describes a gallery level with three duo holes that differ in size, colours and pace. The first
 * keeps the defaults, red before blue with three moves.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class DuoPortalPage : KindPage
{
    public override string Title => "Duo hole";

    /// <summary>
    /// The second hole starts with blue and may swap at every move, the third starts with yellow
    /// and needs two. Moves into the plain green hole count for all three, so its group can be used
    /// to turn them.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new DuoPortalData { GridPosition = new(0, 1) },
            new DuoPortalData { GridPosition = new(5, 1), Size = 2, PrimaryColor = ColorType.Blue, SecondaryColor = ColorType.Red, MoveCount = 1 },
            new DuoPortalData { GridPosition = new(8, 1), Size = 2, PrimaryColor = ColorType.Yellow, SecondaryColor = ColorType.Purple, MoveCount = 2 },
            new SimplePortalData { GridPosition = new(8, 6), Size = 2, Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(0, 6) },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(4, 6), Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(6, 6), Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(8, 4), Color = ColorType.Green },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
