namespace Scurry.Game.Gameplay;

public sealed class DuoPortalData : PortalData
{
    /// Taken first.
    public ColorType PrimaryColor { get; set; } = ColorType.Red;

    public ColorType SecondaryColor { get; set; } = ColorType.Blue;

    /// The colours change places after so many moves.
    public int MoveCount { get; set; } = 3;
}

public sealed class DuoPortalFactory : ItemFactory<DuoPortalData>
{
    protected override GridItem Make(DuoPortalData data) => new DuoPortal(data.PrimaryColor, data.SecondaryColor, data.MoveCount);
}
