/*
 * Lists boxes for the gallery with two hidden ones, each second in its list, because a box in row
 * 0 gets no doors.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class HiddenTargetPage : TargetPage
{
    public override string Title => "Hidden boxes";

    protected override List<List<TargetData?>?> Targets =>
    [
        [new SimpleTargetData { Capacity = 8 }],
        [new SimpleTargetData { Capacity = 4, Color = ColorType.Green }, new HiddenTargetData { Capacity = 8, Color = ColorType.Orange }],
        [new SimpleTargetData { Capacity = 4, Color = ColorType.Green }, new HiddenTargetData { Capacity = 8 }],
    ];
}
