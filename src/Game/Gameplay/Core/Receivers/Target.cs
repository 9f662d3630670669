using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A box behind the board that wants people of its colour.
public abstract class Target : Component
{
    private bool _closed;

    public int Column { get; private set; }

    /// 0 is the front.
    public int Row { get; private set; }

    public int Capacity { get; private set; }

    /// On their way or arrived.
    public int AssignedCount { get; private set; }

    public int ArrivedCount { get; private set; }

    /// Promised by a move that has not assigned them yet.
    public int ReservedCount { get; private set; }

    public int RemainingCapacity => Capacity - AssignedCount;

    public virtual bool IsFilled => ArrivedCount >= Capacity;

    public bool IsFullyAssigned => AssignedCount >= Capacity;

    public virtual bool IsAnticipatedFull => ReservedCount + AssignedCount >= Capacity;

    public virtual bool IsCurrentlyBlocked => false;

    public virtual ColorType GetColor() => ColorType.None;

    public abstract bool IsColor(ColorType color);

    public virtual bool CanAccept(Stickman stickman) => AssignedCount < Capacity;

    public virtual bool CanAcceptFromUfo(Stickman stickman) => CanAccept(stickman);

    public void Initialize(int column, int row, int capacity)
    {
        (Column, Row, Capacity) = (column, row, capacity);
        AssignedCount = ArrivedCount = ReservedCount = 0;
        _closed = false;
        UpdateCountText();
    }

    public void SetRow(int row) => Row = row;

    public void AddReservation(int count) => ReservedCount += count;

    public void ClearReservations() => ReservedCount = 0;

    public virtual void AcceptStickman(Stickman stickman)
    {
        AssignedCount++;
        if (ReservedCount > 0)
            ReservedCount--;
    }

    public virtual void OnStickmanArrived()
    {
        ArrivedCount++;
        UpdateCountText();
        if (_closed || ArrivedCount < Capacity)
            return;

        _closed = true;
        GameEvents.OnTargetClosed?.Invoke(GetColor());
    }

    public virtual void OnBecameFrontRow() => UpdateCountText();

    public virtual void OnRemoved()
    {
    }

    protected virtual void UpdateCountText()
    {
    }
}
