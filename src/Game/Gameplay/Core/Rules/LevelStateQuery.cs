/*
 * Keeps lists of a level's stickmen, groups, portals and obstacles and answers the questions of
 * the rules about them. Register fills the lists, and each query reads them afresh, so an answer
 * holds only for the moment of the call. Slots and targets are read from their own systems, and
 * whether a portal has anybody to take is left to the pathfinding. Nothing here takes an entry out
 * again, so a query that cares must look at the state of a stickman or ask whether an item still
 * exists.
 */
namespace Scurry.Game.Gameplay;

/// Knows everybody and everything in the level. What is registered stays so for the whole level.
public sealed class LevelStateQuery(TargetSystem targetSystem, SlotSystem slotSystem, IPathfindingService pathfinding) : ILevelStateQuery
{
    private readonly List<Stickman> _stickmen = [];
    private readonly List<Portal> _portals = [];
    private readonly List<StickmanGroup> _groups = [];
    private readonly List<Obstacle> _obstacles = [];

    public event Action<int>? MoveCounted;

    public IReadOnlyList<Stickman> AllStickmen => _stickmen;

    public IReadOnlyList<Portal> AllPortals => _portals;

    public IReadOnlyList<Obstacle> AllObstacles => _obstacles;

    public bool IsBoardBusy => _obstacles.Exists(IsBusy) || _portals.Exists(IsBusy)
        || _groups.Exists(static group => group.IsWaitingForSelection)
        || ExplosionService.IsScattering;

    public bool IsRainbowMove { get; set; }

    public IReadOnlyList<StickmanGroup> AllStickmanGroups => _groups;

    public IReadOnlyList<IReadOnlyList<Target>> TargetColumns => targetSystem.Columns;

    public bool AreAllTargetsFilled => targetSystem.AllTargetsFilled();

    /// <summary>
    /// The value is stored before the event is raised, so a listener that reads MoveCount sees the
    /// new one. Setting the same value again raises the event again.
    /// </summary>
    public int MoveCount
    {
        get;
        set
        {
            field = value;
            MoveCounted?.Invoke(value);
        }
    }

    /// <summary>
    /// Builds a new list on each read, so a caller may sort or shorten it without touching the slot
    /// system.
    /// </summary>
    public List<Slot> AllSlots
    {
        get
        {
            var slots = new List<Slot>(slotSystem.SlotCount);
            for (int i = 0; i < slotSystem.SlotCount; i++)
            {
                if (slotSystem.GetSlot(i) is { } slot)
                    slots.Add(slot);
            }

            return slots;
        }
    }

    public List<Stickman> GetStickmenByState(StickmanState state) => _stickmen.FindAll(stickman => stickman.State == state);

    public List<Stickman> GetStickmenByColor(ColorType color) => _stickmen.FindAll(stickman => stickman.ColorProperty.IsColor(color));

    public List<Stickman> GetAvailableStickmen() => _stickmen.FindAll(static stickman => stickman.IsAvailable());

    public int GetStickmanCountByState(StickmanState state)
    {
        int count = 0;
        foreach (var stickman in _stickmen)
        {
            if (stickman.State == state)
                count++;
        }

        return count;
    }

    /// <summary>
    /// One stickman on the way to death settles both flags, so the loop ends there. Anybody else
    /// who walks only sets the first, as a later one may still be going to death. A busy board on
    /// which nobody walks gives (true, false).
    /// </summary>
    public (bool Moving, bool GoingToDeath) GetMovementStatus()
    {
        bool moving = IsBoardBusy;
        foreach (var stickman in _stickmen)
        {
            switch (stickman.State)
            {
                case StickmanState.GoingToDeath:
                    return (true, true);
                case StickmanState.GoingToHole or StickmanState.GoingToTarget or StickmanState.GoingToSlot:
                    moving = true;
                    break;
            }
        }

        return (moving, false);
    }

    public List<Portal> GetAcceptingPortals() => _portals.FindAll(static portal => portal.IsAccepting());

    /// <summary>
    /// Counts targets at every depth of the columns, not only the front ones: columns with 3 and 2
    /// places left in one and 4 in the other give 9.
    /// </summary>
    public int GetTotalRemainingTargetCapacity() =>
        TargetColumns.Sum(static column => column.Sum(static target => target.RemainingCapacity));

    public List<Slot> GetAvailableSlots() => AllSlots.FindAll(static slot => slot.HasEmptyPoint);

    public List<Slot> GetSlotsByColor(ColorType color) => AllSlots.FindAll(slot => slot.Color.IsColor(color));

    public int GetTotalAvailableSlotPoints() => AllSlots.Sum(static slot => slot.Points.Count - slot.OccupiedCount);

    /// <summary>
    /// More than a plain read: the search in PathfindingService resets the portal's selection state
    /// and notifies the portal of those it selects. Portals that do not accept are skipped without
    /// a search.
    /// </summary>
    public bool HasPossibleMove() => _portals.Exists(portal => portal.IsAccepting() && HasReachableSuitableStickmen(portal));

    public bool HasReachableSuitableStickmen(Portal portal) => pathfinding.HasSuitableStickmen(portal);

    /// With all the people that it holds.
    public void Register(LevelPart part)
    {
        if (part is Portal portal)
            _portals.Add(portal);

        if (part is Obstacle obstacle)
            _obstacles.Add(obstacle);

        // Inactive groups are found too, so people who are hidden at first count from the start.
        // The members are copied here once, so a group must have its people by now, and a part
        // must be registered only once, as nothing looks for duplicates.
        foreach (var group in part.Object.AllInChildren<StickmanGroup>(inactiveToo: true))
        {
            _groups.Add(group);
            _stickmen.AddRange(group.Stickmen);
        }
    }

    /// <summary>
    /// Exists is asked first because the lists keep items that have left the level.
    /// </summary>
    private static bool IsBusy(GridItem item) => item.Exists && item.IsBusy;
}
