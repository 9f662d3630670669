/*
 * Lays out three columns of boxes that show both kinds of tie.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ConnectedTargetPage : TargetPage
{
    public override string Title => "Connected boxes";

    /// <summary>
    /// "red" and "green" stand at the front of neighbouring columns. "left" and "right" wait second
    /// in the outer columns, with the middle column between them. Without a Color a tied box is
    /// red.
    /// </summary>
    protected override List<List<TargetData?>?> Targets =>
    [
        [
            new ConnectedTargetData { Capacity = 4, Id = "red", ReferenceIds = ["green"] },
            new ConnectedTargetData { Capacity = 4, Id = "left", ReferenceIds = ["right"] },
        ],
        [
            new ConnectedTargetData { Capacity = 8, Id = "green", Color = ColorType.Green },
            new SimpleTargetData { Capacity = 4, Color = ColorType.Orange },
        ],
        [
            new SimpleTargetData { Capacity = 4, Color = ColorType.Orange },
            new ConnectedTargetData { Capacity = 4, Id = "right", Color = ColorType.Orange },
        ],
    ];
}
