/*
 * Turns the data of a tied box into the box itself, handing over the colour.
 */
namespace Scurry.Game.Gameplay;

public sealed class ConnectedTargetData : TargetData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class ConnectedTargetFactory : TargetFactory<ConnectedTargetData>
{
    protected override Target Make(ConnectedTargetData data) => new ConnectedTarget(data.Color);
}
