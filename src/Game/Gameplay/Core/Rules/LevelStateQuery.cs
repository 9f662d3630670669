namespace Scurry.Game.Gameplay;

/// Knows everybody and everything in the level. What is registered stays so for the whole level.
public sealed class LevelStateQuery(TargetSystem targetSystem, SlotSystem slotSystem, IPathfindingService pathfinding) : ILevelStateQuery
{
    private readonly List<Stickman> _stickmen = [];
    private readonly List<Portal> _portals = [];
    private readonly List<StickmanGroup> _groups = [];

    public event Action<int>? MoveCounted;

    public IReadOnlyList<Stickman> AllStickmen => _stickmen;

    public IReadOnlyList<Portal> AllPortals => _portals;

    public IReadOnlyList<StickmanGroup> AllStickmanGroups => _groups;

    public IReadOnlyList<IReadOnlyList<Target>> TargetColumns => targetSystem.Columns;

    public bool AreAllTargetsFilled => targetSystem.AllTargetsFilled();

    public int MoveCount
    {
        get;
        set
        {
            field = value;
            MoveCounted?.Invoke(value);
        }
    }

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

    public (bool Moving, bool GoingToDeath) GetMovementStatus()
    {
        bool moving = false;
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

    public int GetTotalRemainingTargetCapacity() =>
        TargetColumns.Sum(static column => column.Sum(static target => target.RemainingCapacity));

    public List<Slot> GetAvailableSlots() => AllSlots.FindAll(static slot => slot.HasEmptyPoint);

    public List<Slot> GetSlotsByColor(ColorType color) => AllSlots.FindAll(slot => slot.Color.IsColor(color));

    public int GetTotalAvailableSlotPoints() => AllSlots.Sum(static slot => slot.Points.Count - slot.OccupiedCount);

    public bool HasPossibleMove() => _portals.Exists(portal => portal.IsAccepting() && HasReachableSuitableStickmen(portal));

    public bool HasReachableSuitableStickmen(Portal portal) => pathfinding.HasSuitableStickmen(portal);

    public void Clear()
    {
        _stickmen.Clear();
        _portals.Clear();
        _groups.Clear();
    }

    public void RegisterPortal(Portal? portal) => Register(_portals, portal);

    public void RegisterStickmanGroup(StickmanGroup? group) => Register(_groups, group);

    public void RegisterStickman(Stickman? stickman) => Register(_stickmen, stickman);

    public void UnregisterPortal(Portal portal) => _portals.Remove(portal);

    public void UnregisterStickmanGroup(StickmanGroup group) => _groups.Remove(group);

    public void UnregisterStickman(Stickman stickman) => _stickmen.Remove(stickman);

    private static void Register<T>(List<T> list, T? item) where T : class
    {
        if (item != null && !list.Contains(item))
            list.Add(item);
    }
}
