namespace Scurry.Game.Gameplay;

/// What one kind of obstacle can do to free a board on which nobody can move.
public interface IBlockerRemedy
{
    string BlockerName { get; }

    /// Lower ones are tried first.
    int Priority { get; }

    /// Changes only what the search for a move sees, until it is reverted.
    void Simulate();

    void RevertSimulation();

    void Commit();

    bool IsCurrentlyBlocking(ILevelStateQuery levelState);
}
