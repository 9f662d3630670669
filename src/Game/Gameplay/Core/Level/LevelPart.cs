using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Whatever a level is made of. It knows the board and everybody else in the level.
public abstract class LevelPart : Component
{
    public GridSystem Grid => Level.Grid;

    /// To be asked from OnLevelReady on.
    public ILevelStateQuery LevelState => Level.Game.LevelStateQuery;

    private protected LevelGenerator Level => field ??= Object.InParents<LevelGenerator>()
        ?? throw new InvalidOperationException($"{Name} stands in no level.");

    /// Stands on its cells from now on, if it needs any. The level calls it for what its file puts on the board.
    public virtual void TakePlace()
    {
    }

    /// The level file ties it to another part; once for each reference, in their order.
    public virtual void LinkTo(LevelPart other)
    {
    }

    /// Everything stands in its place and can be asked for.
    public virtual void OnLevelReady()
    {
    }
}
