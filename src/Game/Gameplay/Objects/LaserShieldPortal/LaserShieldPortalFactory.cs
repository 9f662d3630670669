namespace Scurry.Game.Gameplay;

/// Top is the row above the hole.
public enum LaserSide
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

public sealed class LaserShieldPortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// Where beams show that people still stand there. The hole waits for all four sides.
    public LaserSide[] LaserSides { get; set; } = [];
}

public sealed class LaserShieldPortalFactory : ItemFactory<LaserShieldPortalData>
{
    protected override GridItem Make(LaserShieldPortalData data) => new LaserShieldPortal(data.Color, data.LaserSides);
}
