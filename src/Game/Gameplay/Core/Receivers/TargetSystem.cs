using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The columns of targets beyond the slots. The one in front is filled, leaves, and those behind it move up.
public sealed partial class TargetSystem : Component
{
    private const float ColumnSpacing = 2.28f;
    private const float RowSpacing = 1.12f;

    /// Of the rows that there is no room for, the next two are seen as a narrow edge: more are coming.
    private const int PeekingRows = 2;
    private const float PeekDepth = 0.24f;
    private const float PeekHeight = 0.05f;

    private readonly List<List<Target>> _columns = [];
    private readonly List<TargetGroup> _groups = [];
    private int _visibleRows;
    private bool? _allFilled;

    /// The columns have moved up: other targets stand in front now.
    public event Action? OnFrontRowChanged;

    public int ColumnCount => _columns.Count;

    public IReadOnlyList<IReadOnlyList<Target>> Columns => _columns;

    /// Those that have left do not count.
    public int TotalTargetCount => _columns.Sum(static column => column.Count);

    public IReadOnlyList<TargetGroup> Groups => _groups;

    public void Initialize(LevelLayout layout)
    {
        Clear();
        _columns.Clear();
        for (int i = 0; i < layout.TargetColumns; i++)
            _columns.Add([]);

        _visibleRows = layout.VisibleRows;
        LocalPosition = layout.Targets;
        LocalScale = new Vector3(layout.TargetScale);
    }

    public Vector3 CalculateTargetPosition(int column, int row)
    {
        int behind = Math.Max(0, row - _visibleRows + 1);
        return Object.PointToWorld(new Vector3(ColumnSpacing * (column - (ColumnCount - 1) / 2f), -PeekHeight * behind, RowSpacing * (row - behind) + PeekDepth * behind));
    }

    /// Between the first and the last column.
    public Vector3 GetAreaCenter(int row) => Object.PointToWorld(new Vector3(0, 0, RowSpacing * row));

    /// Those farther behind come out when the others have moved up.
    public bool IsRowShown(int row) => row < _visibleRows + PeekingRows;

    /// From the left edge of the first column to the right edge of the last.
    public static float WidthOf(int columns) => ColumnSpacing * (columns - 1) + ReceiverShapes.BoxWidth;

    public static float DepthOf(int rows, int peekingRows) =>
        RowSpacing * (rows - 1) + PeekDepth * Math.Min(peekingRows, PeekingRows) + ReceiverShapes.BoxDepth;

    public void RegisterTarget(Target target, int column)
    {
        if (column < 0 || column >= ColumnCount)
        {
            Log.Error($"[TargetSystem] Invalid column index: {column}");
            return;
        }

        var targets = _columns[column];
        int behind = targets.FindIndex(other => other.Row > target.Row);
        targets.Insert(behind < 0 ? targets.Count : behind, target);
        MarkAllTargetsFilledDirty();
    }

    /// Once all targets stand and partners know each other.
    public void BuildGroups()
    {
        _groups.Clear();
        _groups.AddRange(_columns.SelectMany(static column => column).Select(static target => target.Group).Distinct());
    }

    public bool AllTargetsFilled()
    {
        _allFilled ??= _columns.TrueForAll(static column => column.TrueForAll(static target => target.IsFilled));
        return _allFilled.Value;
    }

    public void MarkAllTargetsFilledDirty() => _allFilled = null;

    public void Clear()
    {
        Tween.StopAll(this);
        _removalQueue.Clear();
        _groups.Clear();
        _isSliding = false;
        MarkAllTargetsFilledDirty();
        foreach (var column in _columns)
        {
            foreach (var target in column)
            {
                target.ClearReservations();
                target.Object.Destroy();
            }

            column.Clear();
        }

        _leaving.ForEach(static target => target.Object.Destroy());
        _leaving.Clear();
    }

    /// Who takes a newcomer in this column. Usually only the front one, but people also see past a front that has
    /// all its people to the same colour behind it.
    public Target? GetSuitableTarget(int column, Stickman stickman)
    {
        if (column < 0 || column >= ColumnCount)
            return null;

        var targets = _columns[column];
        for (int i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            bool hasNext = i + 1 < targets.Count;
            if (hasNext && target.IsFullyAssigned && targets[i + 1].GetColor() == target.GetColor())
                continue;

            if (target.CanAccept(stickman))
                return target;

            if (!hasNext || !target.IsAnticipatedFull || !stickman.BypassFrontRowCheck)
                return null;
        }

        return null;
    }

    /// The first of those that take a newcomer in their column.
    public Target? FindAcceptingTarget(Stickman stickman)
    {
        Target? best = null;
        for (int column = 0; column < ColumnCount; column++)
        {
            if (GetSuitableTarget(column, stickman) is { } target && target.ComesBefore(best))
                best = target;
        }

        return best;
    }

    /// Only those that really stand in front; for people who can wait for the others to move up.
    public Target? FindAcceptingFrontTarget(Stickman stickman)
    {
        Target? best = null;
        foreach (var column in _columns)
        {
            if (column.Count == 0 || column[0].IsFullyAssigned || !column[0].CanAccept(stickman))
                continue;

            if (best == null || column[0].RemainingCapacity < best.RemainingCapacity)
                best = column[0];
        }

        return best;
    }

    /// The closest anywhere in the columns, also shut ones, for people who come from above.
    public Target? FindClosestTarget(Stickman stickman)
    {
        Target? best = null;
        foreach (var column in _columns)
        {
            foreach (var target in column)
            {
                if (target.CanAcceptFromUfo(stickman) && target.ComesBefore(best))
                    best = target;
            }
        }

        return best;
    }

    /// Somebody has landed in a target.
    public void Receive(Stickman stickman, Target target)
    {
        if (IsLastToArrive(target))
            Celebrate(stickman, target);
        else
            Settle(stickman, target);
    }

    /// Promises whole targets to a move of several colours, front rows first. The first target of a column that
    /// cannot be filled ends its column.
    public void ReserveForIncoming(IReadOnlyDictionary<ColorType, int> colorCounts)
    {
        var left = new Dictionary<ColorType, int>(colorCounts);
        var closed = new HashSet<int>();
        foreach (var target in _columns.SelectMany(static column => column).OrderBy(static target => target.Row).ThenBy(static target => target.Column))
        {
            if (closed.Contains(target.Column))
                continue;

            if (target.IsCurrentlyBlocked)
            {
                closed.Add(target.Column);
                continue;
            }

            if (target.IsFullyAssigned || target.IsAnticipatedFull)
                continue;

            int need = target.RemainingCapacity - target.ReservedCount;
            int coming = left.GetValueOrDefault(target.GetColor());
            if (coming >= need)
            {
                target.AddReservation(need);
                left[target.GetColor()] = coming - need;
            }
            else
            {
                closed.Add(target.Column);
            }
        }
    }

    /// Once nobody is on the way: those who were expected may have found their places in other targets.
    public void ForgetReservations()
    {
        foreach (var target in _columns.SelectMany(static column => column))
            target.ClearReservations();
    }

    private void Settle(Stickman stickman, Target target)
    {
        stickman.SetState(StickmanState.Finished);
        stickman.Active = false;
        target.OnStickmanArrived();
        GameEvents.OnStickmanCollected.Raise(stickman.ColorProperty.GetColor());
        if (target.AssignedCount == target.ArrivedCount)
            target.SetUfoActive(false);

        if (target.IsFilled)
            HandleTargetFilled(target);
    }
}
