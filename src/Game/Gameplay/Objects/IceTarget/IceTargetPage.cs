/*
 * Lists iced boxes with counts of 12, 4 and 8; the one with 4 stands behind a green box and waits
 * to melt.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class IceTargetPage : TargetPage
{
    public override string Title => "Iced boxes";

    protected override List<List<TargetData?>?> Targets =>
    [
        [new IceTargetData { Capacity = 8, IceCount = 12 }],
        [new SimpleTargetData { Capacity = 8, Color = ColorType.Green }, new IceTargetData { Capacity = 4, Color = ColorType.Orange, IceCount = 4 }],
        [new IceTargetData { Capacity = 4, Color = ColorType.Orange, IceCount = 8 }],
    ];
}
