using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One stickman on its way along a path across the board, and into a hole if there is one at its end.
internal sealed class MovementRequest(Stickman stickman, IReadOnlyList<Vector3> path, Portal? targetPortal, Action<Stickman>? onComplete)
{
    private GridCell? _waitsOn;

    public Stickman Stickman { get; } = stickman;

    public Portal? TargetPortal { get; } = targetPortal;

    public Action<Stickman>? OnComplete { get; } = onComplete;

    public float Departure { get; init; }

    /// The last point reached; the path begins where the stickman stands.
    public int CurrentPathIndex { get; set; }

    public Vector3 CurrentTarget => path[CurrentPathIndex + 1];

    public bool HasReachedEnd => CurrentPathIndex >= path.Count - 1;

    /// The jump into the hole, once it has begun.
    public Tween? Jump { get; set; }

    /// Where its weight is felt.
    public GridCell? CurrentCell { get; private set; }

    public bool LeadsOver(GridItem item, GridSystem grid) =>
        TargetPortal != null && path.Skip(CurrentPathIndex).Any(point => item.Covers(grid.WorldToGrid(point)));

    public void WaitOn(GridCell? cell)
    {
        _waitsOn = cell;
        cell?.WaitingCount += 1;
    }

    public void StepOnto(GridCell? cell)
    {
        _waitsOn?.WaitingCount -= 1;
        _waitsOn = null;
        if (cell == CurrentCell)
            return;

        CurrentCell?.OnStickmanExit();
        cell?.OnStickmanEnter();
        CurrentCell = cell;
    }

    public void Abandon()
    {
        Jump?.Stop();
        StepOnto(null);
    }
}
