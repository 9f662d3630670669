using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A box at the top of the board that wants a number of little people of its colour. The kinds say whom they take.
public abstract class Target : LevelPart
{
    private bool _hasClosed;

    public int Column { get; private set; }

    /// 0 is the front, next to the board.
    public int Row { get; private set; }

    public int Capacity { get; private set; }

    /// On their way or already inside.
    public int AssignedCount { get; private set; }

    public int ArrivedCount { get; private set; }

    /// Promised to a move whose people have not been assigned yet.
    public int ReservedCount { get; private set; }

    public int RemainingCapacity => Capacity - AssignedCount;

    public bool IsFullyAssigned => AssignedCount >= Capacity;

    public virtual bool IsFilled => ArrivedCount >= Capacity;

    public virtual bool IsAnticipatedFull => ReservedCount + AssignedCount >= Capacity;

    /// Takes nobody for now: hidden, frozen or shut.
    public virtual bool IsCurrentlyBlocked => false;

    /// Boxes that are filled and leave together with this one.
    public virtual IReadOnlyList<Target> Partners => [];

    /// What the player sees of it; the kinds colour it.
    public TargetBox Box { get; private set; } = null!;

    /// Where people appear before they drop in.
    public SceneObject SpawnPoint => Box.Ufo.SpawnPoint;

    /// The little UFO above the box, there while people drop out of it.
    public bool IsUfoActive => Box.Ufo.IsShown;

    public virtual ColorType GetColor() => ColorType.None;

    public abstract bool IsColor(ColorType color);

    public virtual bool CanAccept(Stickman stickman) => !IsFullyAssigned;

    public virtual bool CanAcceptFromUfo(Stickman stickman) => CanAccept(stickman);

    public void Initialize(int column, int row, int capacity)
    {
        if (Box == null)
        {
            Box = new TargetBox();
            Attach(Box);
        }

        Box.Colour = Palette.Of(GetColor());
        Column = column;
        Row = row;
        Capacity = capacity;
        AssignedCount = 0;
        ArrivedCount = 0;
        ReservedCount = 0;
        _hasClosed = false;
        UpdateCountText();
    }

    /// The frontmost is filled first, then the one that is nearest to being full.
    public bool ComesBefore(Target? other) =>
        other == null
        || Row < other.Row
        || Row == other.Row && RemainingCapacity < other.RemainingCapacity;

    public void SetRow(int row) => Row = row;

    public void SetUfoActive(bool active) => Box.Ufo.IsShown = active;

    /// A prediction adds and takes back; the number may be negative.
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
        Box.Welcome(ArrivedCount, Capacity);
        UpdateCountText();
        if (_hasClosed || ArrivedCount < Capacity)
            return;

        _hasClosed = true;
        GameEvents.OnTargetClosed.Raise(GetColor());
    }

    public virtual void OnBecameFrontRow() => UpdateCountText();

    public virtual void OnRemoved()
    {
    }

    protected virtual void UpdateCountText() =>
        Box.ShowCount(Capacity - ArrivedCount, isFront: Row == 0);
}
