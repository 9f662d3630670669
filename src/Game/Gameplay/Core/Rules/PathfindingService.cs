using System.Numerics;

namespace Scurry.Game.Gameplay;

/// Somebody who can reach the hole, and the way there.
/// GridPath begins where they stand and ends in the cell of the hole that they jump into; Path is the same in the world.
public sealed record StickmanPathResult(Stickman Stickman, IReadOnlyList<Vector3> Path, IReadOnlyList<Vector2Int> GridPath)
{
    public Vector2Int TargetHoleCell => GridPath[^1];
}

public interface IPathfindingService
{
    /// Whole groups only, in the order in which their last member was reached.
    List<StickmanPathResult> FindSuitableStickmen(Portal portal);

    bool HasSuitableStickmen(Portal portal);
}

/// Spreads from the rim of the hole over free cells and over people whom it takes.
public sealed class PathfindingService(GridSystem grid) : IPathfindingService
{
    /// A reached cell, the step before it (none at the rim) and the cell of the hole that this way leads to.
    private readonly record struct Step(Vector2Int Position, int Before, Vector2Int HoleCell);

    private readonly List<Step> _steps = [];
    private readonly Dictionary<StickmanGroup, List<(Stickman Stickman, int Step)>> _reached = [];
    private readonly HashSet<StickmanGroup> _taken = [];
    private bool[,] _visited = new bool[0, 0];

    public List<StickmanPathResult> FindSuitableStickmen(Portal portal) => Find(portal, int.MaxValue);

    /// Stops at the first group.
    public bool HasSuitableStickmen(Portal portal) => Find(portal, 1).Count > 0;

    private List<StickmanPathResult> Find(Portal portal, int enough)
    {
        var results = new List<StickmanPathResult>();
        if (!portal.IsAccepting())
            return results;

        Reset();
        portal.ResetSelectionState();
        enough = Math.Min(enough, portal.GetMaxSelectionCount());
        StartAround(portal);
        for (int i = 0; i < _steps.Count && results.Count < enough; i++)
        {
            if (grid.GetCell(_steps[i].Position) is { } cell && IsPassable(cell, i, portal, results))
                Expand(cell, i);
        }

        return results;
    }

    private void Reset()
    {
        _steps.Clear();
        _reached.Clear();
        _taken.Clear();
        if (_visited.GetLength(0) == grid.Width && _visited.GetLength(1) == grid.Height)
            Array.Clear(_visited);
        else
            _visited = new bool[grid.Width, grid.Height];
    }

    private void StartAround(Portal portal)
    {
        for (int x = 0; x < portal.GridSize.X; x++)
        {
            for (int y = 0; y < portal.GridSize.Y; y++)
            {
                var hole = portal.GridPosition + new Vector2Int(x, y);
                if (grid.IsValidPosition(hole))
                    _visited[hole.X, hole.Y] = true;

                foreach (var direction in Vector2Int.Steps)
                    Visit(hole + direction, -1, hole);
            }
        }
    }

    private void Visit(Vector2Int position, int before, Vector2Int holeCell)
    {
        if (!grid.IsValidPosition(position) || _visited[position.X, position.Y])
            return;

        _visited[position.X, position.Y] = true;
        _steps.Add(new Step(position, before, holeCell));
    }

    private bool IsPassable(GridCell cell, int step, Portal portal, List<StickmanPathResult> results)
    {
        if (cell.OccupyingItem is not Stickman stickman)
            return cell.OccupyingItem?.IsBlocking() != true;

        bool canGo = stickman.IsAvailable() || portal.IsRainbow && stickman.CanBePickedByRainbow();
        if (!canGo || !portal.CheckSuitability(stickman) || !portal.CanAcceptMore(stickman))
            return !stickman.IsBlocking();

        Reach(stickman, step, portal, results);
        return true;
    }

    private void Expand(GridCell cell, int step)
    {
        int block = cell.CascadeBlockId;
        var (position, _, holeCell) = _steps[step];
        foreach (var direction in Vector2Int.Steps)
        {
            var next = position + direction;
            if (block == 0 || grid.GetCell(next)?.CascadeBlockId == block)
                Visit(next, step, holeCell);
        }
    }

    /// Takes the group once its last member has been reached, if all of it still fits.
    private void Reach(Stickman stickman, int step, Portal portal, List<StickmanPathResult> results)
    {
        if (stickman.Group is not { } group || _taken.Contains(group))
            return;

        if (!_reached.TryGetValue(group, out var members))
            _reached[group] = members = [];

        members.Add((stickman, step));
        if (members.Count != group.GroupSize
            || members.Exists(member => !portal.CanAcceptMore(member.Stickman))
            || results.Count + group.GroupSize > portal.GetMaxSelectionCount())
            return;

        _taken.Add(group);
        foreach (var member in members)
        {
            portal.NotifyStickmanSelected(member.Stickman);
            results.Add(PathOf(member.Stickman, member.Step));
        }
    }

    private StickmanPathResult PathOf(Stickman stickman, int step)
    {
        int length = 1;
        for (int i = step; i >= 0; i = _steps[i].Before)
            length++;

        var cells = new Vector2Int[length];
        var path = new Vector3[length];
        for (int i = 0, at = step; i < length; i++)
        {
            cells[i] = at >= 0 ? _steps[at].Position : _steps[step].HoleCell;
            path[i] = grid.GridToWorld(cells[i]);
            at = at >= 0 ? _steps[at].Before : at;
        }

        return new StickmanPathResult(stickman, path, cells);
    }
}
