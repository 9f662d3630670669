using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A crate that stands in the way for good.
public sealed class BoxObstacle : Obstacle
{
    protected override void OnCreated() => Attach(new Model(Crates.Of(GridSize), Colour.White));
}
