/*
 * Gives a closing hole its colour and the number of people it takes, red and 16 by default.
 */
namespace Scurry.Game.Gameplay;

public sealed class ClosedPortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// So many people, then it is gone.
    public int Count { get; set; } = 16;
}

public sealed class ClosedPortalFactory : ItemFactory<ClosedPortalData>
{
    protected override GridItem Make(ClosedPortalData data) => new ClosedPortal(data.Color, data.Count);
}
