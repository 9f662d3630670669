/*
 * Turns level data for a hole, red unless set otherwise, into a SimplePortal.
 */
namespace Scurry.Game.Gameplay;

public sealed class SimplePortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class SimplePortalFactory : ItemFactory<SimplePortalData>
{
    protected override GridItem Make(SimplePortalData data) => new SimplePortal(data.Color);
}
