/*
 * Keeps a fixed list of seats and works out how full the slot is from their occupants, so there is
 * no separate total to keep in step. Initialize must come first. A seat should be given its
 * occupant before OnMovementStarted, because that call spaces the seats by who holds them;
 * OnMovementEnded closes the walk. CompactSlotPoints then fills gaps left by people who have gone.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A bench for people whose target is not open yet. It belongs to one colour until it is empty again.
public sealed partial class Slot : Component
{
    /// A whole move finds room on one bench.
    private const int SeatCount = 32;

    private const float CloseUpSeconds = 0.2f;

    private readonly List<SlotPoint> _points = [];
    private readonly List<Stickman> _seated = [];
    private int _pendingMovements;
    /// <summary>
    /// The count the seats were last laid out for; -1 matches no count, so the first layout happens
    /// even with nobody there.
    /// </summary>
    private int _seatsSetFor = -1;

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
        // A second call only refreshes the text and colour, and adds no more seats.
        if (_points.Count == 0)
        {
            for (int i = 0; i < SeatCount; i++)
            {
                var point = new SlotPoint { LocalRotation = Turn.Degrees(0, 180, 0) };
                Attach(point);
                _points.Add(point);
            }

            BuildTray();
            SetSeats();
        }

        UpdateCountText();
        ApplyVisualColor();
    }

    public SlotPoint? GetFirstEmptyPoint() => _points.Find(static point => !point.IsOccupied);

    /// The player sees it when somebody arrives; see ApplyVisualColor.
    public void SetColor(ColorType color) => Color.SetColor(color);

    /// <summary>
    /// Repaints the mat at once, unlike SetColor.
    /// </summary>
    public void ClearColor()
    {
        Color.ClearColor();
        ApplyVisualColor();
    }

    public void OnMovementStarted()
    {
        _pendingMovements++;
        SetSeats();
        ShowExpecting(true);
    }

    public void OnMovementEnded()
    {
        // Stops at zero, so an end without a start cannot cancel out a later walk. The highlight
        // stays until the last walker is in.
        _pendingMovements = Math.Max(0, _pendingMovements - 1);
        ShowExpecting(HasPendingMovements);
        UpdateCountText();
    }

    /// Moves everybody up to the first seats, unless somebody is still walking to one.
    public void CompactSlotPoints()
    {
        if (IsCompacting)
            return;

        // Gathers people before any seat changes, so the early return leaves everything as it was.
        // Occupants in other states are not gathered and lose their seats below.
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
        // All seats are emptied first, or somebody who moves up would hold two. Seats 0, 2 and 5
        // become 0, 1 and 2.
        foreach (var point in _points)
            point.ClearOccupyingStickman();

        for (int i = 0; i < _seated.Count; i++)
            Seat(_seated[i], _points[i]);

        IsCompacting = false;
        SetSeats();
        UpdateCountText();
    }

    private static void Seat(Stickman stickman, SlotPoint point)
    {
        point.SetOccupyingStickman(stickman);
        // Already in this seat, so a running tween is left alone.
        if (stickman.Object.Parent == point.Object)
            return;

        Tween.StopAll(stickman);
        stickman.Object.MoveTo(point);
        stickman.LocalScale = Vector3.One;
        Tween.MoveLocal(stickman, default, CloseUpSeconds);
    }

    /// People close up when more are coming, and grow when some have left.
    private void SetSeats()
    {
        // Counts up to the last taken seat, gaps included: seats 0 and 4 give 5. With nobody there
        // the index is -1 and the count 0.
        int count = 1 + _points.FindLastIndex(static point => point.IsOccupied);
        if (count == _seatsSetFor)
            return;

        _seatsSetFor = count;
        var seating = Seating.For(count);
        for (int i = 0; i < _points.Count; i++)
        {
            var point = _points[i];
            // An unfinished glide would otherwise go on pulling the seat to its old place.
            Tween.StopAll(point);
            if (point.IsOccupied)
            {
                Tween.MoveLocal(point, seating.Place(i), CloseUpSeconds);
                Tween.Scale(point, seating.Size, CloseUpSeconds);
            }
            else
            {
                // Nobody is here to be seen sliding, so the seat jumps and is ready for the next
                // person.
                point.LocalPosition = seating.Place(i);
                point.LocalScale = new Vector3(seating.Size);
            }
        }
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
