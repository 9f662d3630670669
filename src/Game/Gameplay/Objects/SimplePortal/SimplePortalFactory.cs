namespace Scurry.Game.Gameplay;

public sealed class SimplePortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class SimplePortalFactory : PortalFactory<SimplePortalData>
{
    protected override Portal Make(SimplePortalData data) => new SimplePortal(data.Color);
}
