/*
 * Sets up a gallery level with plain crates of several sizes next to trays that turn into crates,
 * so that both kinds can be compared.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class BoxOutPage : KindPage
{
    public override string Title => "Boxes";

    /// <summary>
    /// Light blue has two trays of four guests, pink one tray and one free group, so each colour
    /// brings the 8 people its target holds. The crate at (4, 0) is 6 wide and ends exactly at the
    /// board's edge, as does the one at (0, 4), which is 6 deep.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 10,
        GridHeight = 10,
        Objects =
        [
            new BoxObstacleData { GridPosition = new(0, 0) },
            new BoxObstacleData { GridPosition = new(4, 0), Size = new(6, 2) },
            new BoxObstacleData { GridPosition = new(0, 4), Size = new(2, 6) },
            new BoxObstacleData { GridPosition = new(2, 2), Size = new(1, 1) },
            new BoxObstacleData { GridPosition = new(8, 8), Size = new(2, 1) },
            new BoxOutData { GridPosition = new(4, 4), Color = ColorType.LightBlue },
            new BoxOutData { GridPosition = new(6, 4), Color = ColorType.Pink },
            new BoxOutData { GridPosition = new(4, 2), Color = ColorType.LightBlue },
            new StickmanGroupData { GridPosition = new(6, 2), Color = ColorType.Pink },
            new SimplePortalData { GridPosition = new(3, 7), Size = 2, Color = ColorType.LightBlue },
            new SimplePortalData { GridPosition = new(6, 7), Size = 2, Color = ColorType.Pink },
        ],
        Targets = [[new SimpleTargetData { Capacity = 8, Color = ColorType.LightBlue }], [new SimpleTargetData { Capacity = 8, Color = ColorType.Pink }]],
    };
}
