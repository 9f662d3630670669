namespace Scurry.Game.Gameplay;

public sealed class BombPortalData : PortalData
{
    public BombPortalData() => Size = 2;

    public ColorType Color { get; set; } = ColorType.Red;

    /// Moves until it goes off.
    public int InitialCounter { get; set; } = 10;

    /// From so few moves on it warns the player.
    public int WarningThreshold { get; set; } = 3;
}

public sealed class BombPortalFactory : ItemFactory<BombPortalData>
{
    protected override GridItem Make(BombPortalData data) => new BombPortal(data.Color, data.InitialCounter, data.WarningThreshold);
}
