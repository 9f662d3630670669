namespace Scurry.Game.Gameplay;

public sealed class ForbiddenZoneData : LevelObjectData
{
    public ColorType Color { get; set; } = ColorType.Red;

    /// So many of the colour must leave the board before it opens.
    public int RequiredCount { get; set; } = 32;

    public Vector2Int Size { get; set; } = new(4, 4);

    public override Vector2Int GridSize => Size;
}

public sealed class ForbiddenZoneFactory : ItemFactory<ForbiddenZoneData>
{
    protected override GridItem Make(ForbiddenZoneData data) => new ForbiddenZone(data);
}
