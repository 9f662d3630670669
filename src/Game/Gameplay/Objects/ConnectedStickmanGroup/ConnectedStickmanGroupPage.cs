/*
 * Describes a gallery level in which groups are tied by rope. The ties come from ids: "first"
 * names "second", which names "third", so a chain of three forms although "third" names nobody.
 * "left" and "below" both name "right", which makes one group the middle of another three. A plain
 * yellow group stands beside the chain without any tie.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ConnectedStickmanGroupPage : KindPage
{
    public override string Title => "Roped groups";

    /// <summary>
    /// Purple, yellow and green have holes of their own. Orange, pink and blue have boxes but no
    /// hole, and each is tied, directly or through "right", to a group that has one. Yellow's box
    /// takes 8 because two groups share that colour.
    /// </summary>
    protected override LevelConfig Level => new()
    {
        GridWidth = 12,
        GridHeight = 10,
        Objects =
        [
            new ConnectedStickmanGroupData { GridPosition = new(0, 0), Id = "first", ReferenceIds = ["second"], Color = ColorType.Purple },
            new ConnectedStickmanGroupData { GridPosition = new(2, 0), Id = "second", ReferenceIds = ["third"], Color = ColorType.Orange },
            new ConnectedStickmanGroupData { GridPosition = new(2, 2), Id = "third", Color = ColorType.Yellow },
            new StickmanGroupData { GridPosition = new(0, 2), Color = ColorType.Yellow },
            new ConnectedStickmanGroupData { GridPosition = new(6, 0), Id = "left", ReferenceIds = ["right"], Color = ColorType.Green },
            new ConnectedStickmanGroupData { GridPosition = new(10, 0), Id = "right", Color = ColorType.Pink },
            new ConnectedStickmanGroupData { GridPosition = new(10, 4), Id = "below", ReferenceIds = ["right"], Color = ColorType.Blue },
            new SimplePortalData { GridPosition = new(1, 7), Size = 2, Color = ColorType.Purple },
            new SimplePortalData { GridPosition = new(5, 7), Size = 2, Color = ColorType.Yellow },
            new SimplePortalData { GridPosition = new(9, 7), Size = 2, Color = ColorType.Green },
        ],
        Targets =
        [
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Purple }, new SimpleTargetData { Capacity = 4, Color = ColorType.Pink }],
            [new SimpleTargetData { Capacity = 4, Color = ColorType.Orange }, new SimpleTargetData { Capacity = 4, Color = ColorType.Blue }],
            [new SimpleTargetData { Capacity = 8, Color = ColorType.Yellow }, new SimpleTargetData { Capacity = 4, Color = ColorType.Green }],
        ],
    };
}
