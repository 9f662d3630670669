using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// A box at the top of the board that wants a number of little people of its colour. The kinds say when they take them.
public abstract class Target : LevelPart
{
    /// The people of a box climb a scale that its last one ends, two octaves at most.
    private const int LowestNote = -7;
    private const int LastNote = 7;

    private readonly ColorType _color;
    private bool _hasClosed;

    protected Target(ColorType color)
    {
        _color = color;
        Group = new TargetGroup(this);
        Box.Colour = Palette.Of(color);
        Attach(Box);
    }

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

    /// Everybody is in, here and in the boxes that leave with this one.
    public bool IsFilled => Group.Targets.All(static target => target.ArrivedCount >= target.Capacity);

    public bool IsAnticipatedFull => Group.Targets.All(static target => target.ReservedCount + target.AssignedCount >= target.Capacity);

    /// Takes nobody for now: hidden, frozen or shut.
    public virtual bool IsCurrentlyBlocked => false;

    /// Those that are filled and leave together, this one among them.
    public TargetGroup Group { get; internal set; }

    /// What the player sees of it.
    public TargetBox Box { get; } = new();

    /// Where people appear before they drop in.
    public SceneObject SpawnPoint => Box.Ufo.SpawnPoint;

    /// What it is known to want: some kinds keep their colour to themselves.
    public virtual ColorType GetColor() => _color;

    public bool IsColor(ColorType color) => color == _color;

    public virtual bool CanAccept(Stickman stickman) => !IsCurrentlyBlocked && CanAcceptFromUfo(stickman);

    /// From above people get in whatever lies over the box.
    public bool CanAcceptFromUfo(Stickman stickman) => !IsFullyAssigned && stickman.ColorProperty.IsColor(_color);

    public virtual void Initialize(int column, int row, int capacity)
    {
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

    public void AcceptStickman(Stickman stickman)
    {
        AssignedCount++;
        if (ReservedCount > 0)
            ReservedCount--;
    }

    public virtual void OnStickmanArrived()
    {
        ArrivedCount++;
        Box.Welcome(ArrivedCount, Capacity);
        Feedback.Moment("pop", volume: 0.35f, SoundManager.Note(Math.Max(LowestNote, LastNote + ArrivedCount - Capacity)));
        UpdateCountText();
        if (_hasClosed || ArrivedCount < Capacity)
            return;

        _hasClosed = true;
        GameEvents.OnTargetClosed.Raise(GetColor());
    }

    public virtual void OnBecameFrontRow() => UpdateCountText();

    /// In front there is room for the number still wanted.
    protected virtual bool ShowsCount => Row == 0;

    protected void UpdateCountText() => Box.ShowCount(ShowsCount ? Capacity - ArrivedCount : 0);
}
