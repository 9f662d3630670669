/*
 * Shows three shielded holes in one gallery level, with beams on four sides, two sides and one,
 * next to two ordinary holes.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class LaserShieldPortalPage : KindPage
{
    public override string Title => "Laser shield";

    /// <summary>
    /// The light blue hole has a group on each side and the yellow one a group above and below.
    /// These are purple or of the default colour, like the ordinary holes, so they can be called
    /// away first. The green hole has nobody beside it and is open from the start, its left beam
    /// dark.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 10,
        Objects =
        [
            new LaserShieldPortalData { GridPosition = new(2, 2), Color = ColorType.LightBlue, LaserSides = [LaserSide.Left, LaserSide.Right, LaserSide.Top, LaserSide.Bottom] },
            new LaserShieldPortalData { GridPosition = new(9, 2), Size = 2, Color = ColorType.Yellow, LaserSides = [LaserSide.Top, LaserSide.Bottom] },
            new LaserShieldPortalData { GridPosition = new(9, 7), Size = 2, Color = ColorType.Green, LaserSides = [LaserSide.Left] },
            new SimplePortalData { GridPosition = new(0, 8), Size = 2 },
            new SimplePortalData { GridPosition = new(6, 8), Size = 2, Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(0, 2) },
            new StickmanGroupData { GridPosition = new(2, 0) },
            new StickmanGroupData { GridPosition = new(6, 4), Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(2, 6), Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(9, 0) },
            new StickmanGroupData { GridPosition = new(9, 4), Color = ColorType.Purple },
            new StickmanGroupData { GridPosition = new(4, 8), Color = ColorType.LightBlue },
            new StickmanGroupData { GridPosition = new(2, 8), Color = ColorType.Green },
        ],
        Targets = [[new SimpleTargetData { Capacity = 40 }]],
    };
}
