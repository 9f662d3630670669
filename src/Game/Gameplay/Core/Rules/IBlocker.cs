namespace Scurry.Game.Gameplay;

/// A hole or obstacle that can make way. When the player goes on with a level in which nobody can move, all of one
/// kind try it together.
public interface IBlocker
{
    /// The kind with the lowest is asked first.
    int Priority { get; }

    /// False once there is nothing left that it could do.
    bool IsInTheWay { get; }

    /// Changes only what the search for a move sees, until it is reverted.
    void Simulate();

    void RevertSimulation();

    void MakeWay();
}
