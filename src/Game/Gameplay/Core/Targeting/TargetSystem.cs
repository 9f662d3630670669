/*
 * Holds the targets column by column and tells whether they are all filled.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The targets, queueing in columns behind the board.
public sealed class TargetSystem : Component
{
    private readonly List<List<Target>> _columns = [];

    /// <summary>
    /// This is the list itself and not a copy, so whoever keeps it sees it emptied by Clear.
    /// </summary>
    public IReadOnlyList<IReadOnlyList<Target>> Columns => _columns;

    public void Initialize(int columnCount, int gridWidth)
    {
    }

    public void RegisterTarget(Target target, int column)
    {
    }

    public void BuildGroups()
    {
    }

    /// <summary>
    /// An empty column counts as filled, and so does having no columns.
    /// </summary>
    public bool AllTargetsFilled() => _columns.TrueForAll(static column => column.TrueForAll(static target => target.IsFilled));

    public void ReserveForIncoming(IReadOnlyDictionary<ColorType, int> colorCounts)
    {
    }

    public void Clear() => _columns.Clear();
}
