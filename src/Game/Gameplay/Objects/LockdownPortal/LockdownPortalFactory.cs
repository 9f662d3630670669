namespace Scurry.Game.Gameplay;

public sealed class LockdownPortalData : PortalData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// How many moves elsewhere open the door again.
    public int MovesToOpen { get; set; } = 3;
}

public sealed class LockdownPortalFactory : ItemFactory<LockdownPortalData>
{
    protected override GridItem Make(LockdownPortalData data) => new LockdownPortal(data.Color, data.MovesToOpen);
}
