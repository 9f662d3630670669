using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A bench for people whose target is not open yet. It belongs to one colour until it is empty again.
public sealed partial class Slot : Component
{
    /// People on a bench are smaller than on the board.
    public const float SeatedScale = 0.66f;

    /// A whole move finds room on one bench.
    private const int SeatCount = 32;

    private const float CloseUpSeconds = 0.2f;

    /// Row by row, and in each from the middle outwards. The first two rows are those in the middle of the tray.
    private static readonly Vector3[] _seats = [.. Enumerable.Range(0, SeatCount)
        .Select(static i => new SeatRows(Columns: 8, XSpacing: 0.325f, ZSpacing: 0.36f).Place(i, SeatCount) - new Vector3(0, 0, 0.12f))
        .OrderBy(static place => MathF.Abs(place.Z))
        .ThenBy(static place => MathF.Abs(place.X))];

    private readonly List<SlotPoint> _points = [];
    private readonly List<Stickman> _seated = [];
    private int _pendingMovements;

    /// In the order in which they fill.
    public IReadOnlyList<SlotPoint> Points => _points;

    public SlotColor Color { get; } = new();

    public bool HasEmptyPoint => GetFirstEmptyPoint() != null;

    public int OccupiedCount => Count(static _ => true);

    /// Seated, not still on their way to the seat.
    public int ReadyStickmanCount => Count(static stickman => stickman.State == StickmanState.OnSlot);

    public bool IsEmpty => OccupiedCount == 0;

    public bool HasPendingMovements => _pendingMovements > 0;

    public bool IsCompacting { get; private set; }

    public void Initialize()
    {
        if (_points.Count == 0)
        {
            foreach (var seat in _seats)
            {
                var point = new SlotPoint
                {
                    LocalPosition = seat with { Y = ReceiverShapes.TrayFloor },
                    LocalRotation = Turn.Degrees(0, 180, 0),
                };
                Attach(point);
                _points.Add(point);
            }

            BuildTray();
        }

        UpdateCountText();
        ApplyVisualColor();
    }

    public SlotPoint? GetFirstEmptyPoint() => _points.Find(static point => !point.IsOccupied);

    /// The player sees it when somebody arrives; see ApplyVisualColor.
    public void SetColor(ColorType color) => Color.SetColor(color);

    public void ClearColor()
    {
        Color.ClearColor();
        ApplyVisualColor();
    }

    public void OnMovementStarted()
    {
        _pendingMovements++;
        ShowExpecting(true);
    }

    public void OnMovementEnded()
    {
        _pendingMovements = Math.Max(0, _pendingMovements - 1);
        ShowExpecting(HasPendingMovements);
        UpdateCountText();
    }

    /// Moves everybody up to the first seats, unless somebody is still walking to one.
    public void CompactSlotPoints()
    {
        if (IsCompacting)
            return;

        _seated.Clear();
        foreach (var point in _points)
        {
            switch (point.OccupyingStickman?.State)
            {
                case StickmanState.GoingToSlot:
                    return;
                case StickmanState.OnSlot:
                    _seated.Add(point.OccupyingStickman);
                    break;
            }
        }

        IsCompacting = true;
        foreach (var point in _points)
            point.ClearOccupyingStickman();

        for (int i = 0; i < _seated.Count; i++)
            Seat(_seated[i], _points[i]);

        IsCompacting = false;
        UpdateCountText();
    }

    private static void Seat(Stickman stickman, SlotPoint point)
    {
        point.SetOccupyingStickman(stickman);
        if (stickman.Object.Parent == point.Object)
            return;

        Tween.StopAll(stickman);
        stickman.Object.MoveTo(point);
        stickman.LocalScale = new(SeatedScale);
        Tween.MoveLocal(stickman, default, CloseUpSeconds);
    }

    private int Count(Func<Stickman, bool> counts)
    {
        int count = 0;
        foreach (var point in _points)
        {
            if (point.OccupyingStickman is { } stickman && counts(stickman))
                count++;
        }

        return count;
    }
}
