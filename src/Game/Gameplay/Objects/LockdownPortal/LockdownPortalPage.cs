/*
 * Sets up a sample level with two lockdown holes, a plain purple hole and a tunnel of nine purple
 * groups to supply moves elsewhere.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class LockdownPortalPage : KindPage
{
    public override string Title => "Lockdown hole";

    /// <summary>
    /// If each purple group goes as one move while red and yellow people wait, both doors shut at
    /// the fourth. The yellow one opens at the sixth, the other, with the default of 3, at the
    /// seventh.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 8,
        Objects =
        [
            new LockdownPortalData { GridPosition = new(0, 1) },
            new LockdownPortalData { GridPosition = new(5, 1), Size = 2, Color = ColorType.Yellow, MovesToOpen = 2 },
            new SimplePortalData { GridPosition = new(8, 1), Size = 2, Color = ColorType.Purple },
            new TunnelData { GridPosition = new(6, 4), Facing = FacingDirection.Down, GroupColors = [.. Enumerable.Repeat(ColorType.Purple, 9)] },
            new StickmanGroupData { GridPosition = new(0, 6) },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Yellow },
        ],
        Targets = [[new SimpleTargetData { Capacity = 60 }]],
    };
}
