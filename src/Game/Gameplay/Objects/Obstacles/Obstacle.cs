namespace Scurry.Game.Gameplay;

/// What people have to walk around, or wait for. It stands over the middle of its cells and blocks them.
public abstract class Obstacle : GridItem
{
    public override bool IsBlocking() => true;

    public override ICellBehaviour? GetCellBehaviour() => new InertCellBehaviour();

    /// Somebody who was called earlier still has to cross it: what would rise from the floor waits a moment.
    protected bool IsWalkedOver => Level.Game.Movement.LeadsOver(this);
}
