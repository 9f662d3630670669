/*
 * Turns level data for a tube, red and closed unless set otherwise, into a Tube.
 */
namespace Scurry.Game.Gameplay;

public sealed class TubeData : ObstacleData
{
    public ColorType Color { get; set; } = ColorType.Red;

    public bool StartOpen { get; set; }
}

public sealed class TubeFactory : ItemFactory<TubeData>
{
    protected override GridItem Make(TubeData data) => new Tube(data.Color, data.StartOpen);
}
