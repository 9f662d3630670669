namespace Scurry.Game.Gameplay;

public sealed class IceTargetData : TargetData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// How many others must go before the ice breaks.
    public int IceCount { get; set; } = 3;
}

public sealed class IceTargetFactory : TargetFactory<IceTargetData>
{
    protected override Target Make(IceTargetData data) => new IceTarget(data.Color, data.IceCount);
}
