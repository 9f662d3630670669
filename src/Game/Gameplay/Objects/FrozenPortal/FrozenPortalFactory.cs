namespace Scurry.Game.Gameplay;

public sealed class FrozenPortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// How many people must go elsewhere before the ice breaks.
    public int IceCount { get; set; } = 3;
}

public sealed class FrozenPortalFactory : ItemFactory<FrozenPortalData>
{
    protected override GridItem Make(FrozenPortalData data) => new FrozenPortal(data.Color, data.IceCount);
}
