/*
 * Turns level data for a one-colour box, red unless set otherwise, into a SimpleTarget.
 */
namespace Scurry.Game.Gameplay;

public sealed class SimpleTargetData : TargetData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class SimpleTargetFactory : TargetFactory<SimpleTargetData>
{
    protected override Target Make(SimpleTargetData data) => new SimpleTarget(data.Color);
}
