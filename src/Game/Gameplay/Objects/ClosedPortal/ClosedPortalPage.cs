/*
 * Sets up a gallery level with three closing holes, whose numbers lie above, below and right at
 * the people of their colour.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ClosedPortalPage : KindPage
{
    public override string Title => "Closing hole";

    /// <summary>
    /// Each colour has two groups of four. Green keeps the default 16 and stays open with 8 left;
    /// pink takes 4 and closes before its second group; blue takes 8 and closes behind the last.
    /// These 24 people cannot fill the target of 40.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new ClosedPortalData { GridPosition = new(0, 1), Color = ColorType.Green },
            new ClosedPortalData { GridPosition = new(5, 1), Size = 2, Color = ColorType.Pink, Count = 4 },
            new ClosedPortalData { GridPosition = new(8, 1), Size = 2, Color = ColorType.Blue, Count = 8 },
            new StickmanGroupData { GridPosition = new(0, 5), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(2, 5), Color = ColorType.Green },
            new StickmanGroupData { GridPosition = new(5, 4), Color = ColorType.Pink },
            new StickmanGroupData { GridPosition = new(5, 6), Color = ColorType.Pink },
            new StickmanGroupData { GridPosition = new(8, 4), Color = ColorType.Blue },
            new StickmanGroupData { GridPosition = new(8, 6), Color = ColorType.Blue },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
