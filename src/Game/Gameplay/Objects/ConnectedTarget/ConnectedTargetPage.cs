using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ConnectedTargetPage : TargetPage
{
    public override string Title => "Connected boxes";

    protected override List<List<TargetData?>?> Targets =>
    [
        [new ConnectedTargetData { Capacity = 4, Id = "red" }, new SimpleTargetData { Capacity = 4, Color = ColorType.Green }],
        [
            new ConnectedTargetData { Capacity = 8, Color = ColorType.Green, Id = "green", ReferenceIds = ["red"] },
            new ConnectedTargetData { Capacity = 4, Id = "behind" },
        ],
        [
            new SimpleTargetData { Capacity = 4, Color = ColorType.Orange },
            new ConnectedTargetData { Capacity = 4, Color = ColorType.Orange, Id = "orange", ReferenceIds = ["behind"] },
        ],
    ];
}
