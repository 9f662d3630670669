/*
 * Builds a gallery board with five tunnels that cover all four facings, one loose group, and a
 * hole and a target for each of three colours.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class TunnelPage : KindPage
{
    public override string Title => "Tunnels";

    /// <summary>
    /// The loose yellow group stands at (8, 2), the exit of the tunnel at (8, 0), so that tunnel
    /// lets nobody out until the group has gone. Each colour comes to five groups, 5 x 4 = 20
    /// people, as its target holds; yellow has four in the tunnels and the loose one. Changing
    /// GroupColors therefore means changing a Capacity.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 14,
        GridHeight = 14,
        Objects =
        [
            new TunnelData { GridPosition = new(1, 0), Facing = FacingDirection.Down, GroupColors = [ColorType.Red, ColorType.Blue, ColorType.Red, ColorType.Yellow] },
            new TunnelData { GridPosition = new(0, 5), Facing = FacingDirection.Left, GroupColors = [ColorType.Yellow, ColorType.Red, ColorType.Blue] },
            new TunnelData { GridPosition = new(10, 5), Facing = FacingDirection.Right, GroupColors = [ColorType.Blue, ColorType.Yellow] },
            new TunnelData { GridPosition = new(11, 9), Facing = FacingDirection.Up, GroupColors = [ColorType.Red, ColorType.Blue, ColorType.Yellow] },
            new TunnelData { GridPosition = new(8, 0), Facing = FacingDirection.Down, GroupColors = [ColorType.Blue, ColorType.Red] },
            new StickmanGroupData { GridPosition = new(8, 2), Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(1, 10), Size = 2 },
            new SimplePortalData { GridPosition = new(4, 10), Size = 2, Color = ColorType.Blue },
            new SimplePortalData { GridPosition = new(7, 10), Size = 2, Color = ColorType.Yellow },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 20 }],
            [new SimpleTargetData { Capacity = 20, Color = ColorType.Blue }],
            [new SimpleTargetData { Capacity = 20, Color = ColorType.Yellow }],
        ],
    };
}
