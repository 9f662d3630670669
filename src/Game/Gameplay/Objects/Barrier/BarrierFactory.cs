/*
 * Carries the starting state from the level data into each new barrier.
 */
namespace Scurry.Game.Gameplay;

public sealed class BarrierData : ObstacleData
{
    public bool StartOpen { get; set; }
}

public sealed class BarrierFactory : ItemFactory<BarrierData>
{
    protected override GridItem Make(BarrierData data) => new Barrier(data.StartOpen);
}
