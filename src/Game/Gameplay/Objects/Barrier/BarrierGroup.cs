/*
 * Splits the board once, at construction, into the cells outside the walls and the rest, and later
 * judges by where idle stickmen stand. OnMove either toggles the barriers or opens them for good;
 * OpenIfNobodyIsOutside and a barrier's MakeWay can end the turns as well. After OpenForGood,
 * further calls change nothing.
 */
namespace Scurry.Game.Gameplay;

/// Barriers that hang together and wall off a part of the board. They open and close in turn with the moves, until
/// they are found open with nobody waiting inside.
public sealed class BarrierGroup
{
    private readonly IReadOnlyList<Barrier> _barriers;
    private readonly ILevelStateQuery _levelState;
    private readonly HashSet<Vector2Int> _outside;
    private bool _isOpen;

    public BarrierGroup(IReadOnlyList<Barrier> barriers, GridSystem grid, ILevelStateQuery levelState)
    {
        _barriers = barriers;
        _levelState = levelState;
        _isOpen = barriers[0].IsOpen;
        // Has to come after _barriers is set, because the fill asks IsWall, which reads it.
        _outside = FindOutside(grid);
        foreach (var barrier in barriers)
            barrier.Group = this;
    }

    public bool IsOpenForGood { get; private set; }

    public void OnMove()
    {
        if (IsOpenForGood)
            return;

        // A closed group opens on the first move. On the second it closes again if somebody idle
        // is still inside, and otherwise stays open for good.
        if (_isOpen && !IsAnybodyIdle(outside: false))
            OpenForGood();
        else
            Toggle();
    }

    public void OpenIfNobodyIsOutside()
    {
        if (!IsOpenForGood && !IsAnybodyIdle(outside: true))
            OpenForGood();
    }

    public void OpenForGood()
    {
        if (IsOpenForGood)
            return;

        IsOpenForGood = _isOpen = true;
        foreach (var barrier in _barriers)
            barrier.LeaveForGood();
    }

    private void Toggle()
    {
        _isOpen = !_isOpen;
        foreach (var barrier in _barriers)
            barrier.SetOpen(_isOpen);
    }

    private bool IsAnybodyIdle(bool outside)
    {
        foreach (var stickman in _levelState.AllStickmen)
        {
            // The fill never steps onto a barrier's cells, so they count as inside. People already
            // on their way hold nothing up.
            if (stickman.State == StickmanState.Idle && _outside.Contains(stickman.GridPosition) == outside)
                return true;
        }

        return false;
    }

    /// All that can be reached from the middle of the board without crossing the barriers.
    private HashSet<Vector2Int> FindOutside(GridSystem grid)
    {
        var middle = FreeCellNear(new Vector2Int(grid.Width / 2, grid.Height / 2), grid);
        var outside = new HashSet<Vector2Int> { middle };
        var next = new Queue<Vector2Int>(outside);
        while (next.TryDequeue(out var cell))
        {
            foreach (var neighbour in grid.GetNeighbors(cell))
            {
                // Add returns false for a cell already found, so none is queued twice and the loop
                // ends.
                if (!IsWall(neighbour.GridPosition) && outside.Add(neighbour.GridPosition))
                    next.Enqueue(neighbour.GridPosition);
            }
        }

        return outside;
    }

    /// In ever larger squares around the cell.
    private Vector2Int FreeCellNear(Vector2Int middle, GridSystem grid)
    {
        // On a 14 by 12 board the middle is (7, 6): reach 0 tests that cell alone, reach 1 the
        // square from (6, 5) to (8, 7).
        for (int reach = 0; reach < Math.Max(grid.Width, grid.Height); reach++)
        {
            for (int x = -reach; x <= reach; x++)
            {
                for (int y = -reach; y <= reach; y++)
                {
                    var cell = middle + new Vector2Int(x, y);
                    if (grid.IsValidPosition(cell) && !IsWall(cell))
                        return cell;
                }
            }
        }

        return middle;
    }

    private bool IsWall(Vector2Int cell) => _barriers.Any(barrier => barrier.Covers(cell));
}
