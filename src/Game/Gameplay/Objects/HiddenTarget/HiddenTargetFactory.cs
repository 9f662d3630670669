namespace Scurry.Game.Gameplay;

public sealed class HiddenTargetData : TargetData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class HiddenTargetFactory : TargetFactory<HiddenTargetData>
{
    protected override Target Make(HiddenTargetData data) => new HiddenTarget(data.Color);
}
