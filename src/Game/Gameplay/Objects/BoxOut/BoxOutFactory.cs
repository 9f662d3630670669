/*
 * Hands the guests' colour from the level data to the box, red by default.
 */
namespace Scurry.Game.Gameplay;

public sealed class BoxOutData : ObstacleData
{
    public ColorType Color { get; set; } = ColorType.Red;
}

public sealed class BoxOutFactory : ItemFactory<BoxOutData>
{
    protected override GridItem Make(BoxOutData data) => new BoxOut(data.Color);
}
