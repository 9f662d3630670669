/*
 * The contract for finding destinations: people are queued with EnqueueForTargeting and placed by
 * ProcessQueue, and the events hand those who need a slot, or have no place at all, to the
 * listeners.
 */
namespace Scurry.Game.Gameplay;

/// Decides where people go who have left the board.
public interface ITargetingService : IDisposable
{
    event Action<Stickman, Slot> OnStickmanAssignedToSlot;

    event Action<Stickman, Slot> OnStickmanAssignedToRainbowSlot;

    event Action<Stickman> OnStickmanNoDestination;

    event Action<Stickman, Target, Slot> OnSlotStickmanRerouted;

    void EnqueueForTargeting(Stickman stickman);

    void AssignToTarget(Stickman stickman, Target target, bool immediate);

    void AssignToClosestTarget(Stickman stickman);

    void JumpToClosestTarget(Stickman stickman);

    Target? FindClosestTargetOfSameColor(Stickman stickman);

    void ProcessQueue(float deltaTime);

    void RerouteSlotStickmen();

    /// <summary>
    /// Returns how many people were sent on, which is 0 for a slot that is compacting or has
    /// movements pending.
    /// </summary>
    int RerouteSpecificSlot(Slot slot);

    int DispatchSlotWithUfoDrop(Slot slot);

    void MarkSlotRerouteDirty();

    void Clear();

    /// <summary>
    /// Calls onAllComplete once, when the last person with a target has landed, or before returning
    /// if nobody has one.
    /// </summary>
    void DropStickmenFromUfo(IReadOnlyCollection<Stickman> stickmen, Action onAllComplete);
}
