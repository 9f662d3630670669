/*
 * Moves people from slots on to targets, either for all slots after something has marked them
 * dirty or for one slot on request. Each way goes through Send, which frees the seat and counts
 * the person on the target, and then through TidyUp, which closes the gaps and gives up the
 * colour. The ways differ in the targets they consider, front ones or the closest anywhere, and in
 * who starts the movement: a listener of OnSlotStickmanRerouted or this class.
 */
namespace Scurry.Game.Gameplay;

/// Sends people who wait on slots to targets that have opened.
public sealed partial class TargetingService
{
    private readonly bool _rerouteWalkers;
    private readonly List<Slot> _slotsToVisit = [];
    /// <summary>
    /// Starts as true, so the first pass looks at the slots without waiting for a mark.
    /// </summary>
    private bool _isRerouteDirty = true;

    public void MarkSlotRerouteDirty() => _isRerouteDirty = true;

    /// The emptiest slots go first, so that they become free for another colour.
    public void RerouteSlotStickmen()
    {
        if (!_isRerouteDirty)
            return;

        // Cleared before the work, so a mark that is set during the pass leads to another one.
        _isRerouteDirty = false;
        _slotsToVisit.Clear();
        for (int i = 0; i < _slotSystem.SlotCount; i++)
        {
            // A slot that is passed over here gets its next look only after the flag has been set
            // again.
            if (_slotSystem.GetSlot(i) is { IsCompacting: false } slot && (_rerouteWalkers || !slot.HasPendingMovements))
                _slotsToVisit.Add(slot);
        }

        // Slots with 3, 1 and 2 people are visited as 1, 2, 3. Equal counts come in no fixed
        // order, as List.Sort is not stable.
        _slotsToVisit.Sort(static (one, other) => one.OccupiedCount.CompareTo(other.OccupiedCount));
        Func<Stickman, Target?> findTarget = _targetSystem.FindAcceptingFrontTarget;
        foreach (var slot in _slotsToVisit)
            Reroute(slot, findTarget);
    }

    public int RerouteSpecificSlot(Slot slot) =>
        IsBusy(slot) ? 0 : Reroute(slot, _targetSystem.FindClosestTarget);

    /// Everybody who has a target anywhere sinks out of the slot and drops in there.
    public int DispatchSlotWithUfoDrop(Slot slot)
    {
        if (IsBusy(slot))
            return 0;

        int moved = Send(slot, StickmanState.OnSlot, _targetSystem.FindClosestTarget, (stickman, target) =>
            MovementService.RequestSinkAndUfoDropMovement(stickman, target, _ => Arrive(stickman, target)));

        TidyUp(slot, moved);
        return moved;
    }

    private static bool IsBusy(Slot slot) => slot.HasPendingMovements || slot.IsCompacting;

    private int Reroute(Slot slot, Func<Stickman, Target?> findTarget)
    {
        // Seated people are only announced: the listener has to start their movement.
        int moved = Send(slot, StickmanState.OnSlot, findTarget, (stickman, target) =>
            OnSlotStickmanRerouted?.Invoke(stickman, target, slot));

        if (_rerouteWalkers)
        {
            moved += Send(slot, StickmanState.GoingToSlot, findTarget, (stickman, target) =>
            {
                // The walk to the slot gives way to one to the target, so it must stop counting as
                // pending before TidyUp looks at the slot.
                slot.OnMovementEnded();
                MovementService.RequestSlotToTargetMovement(stickman, target, _ => Arrive(stickman, target));
            });
        }

        TidyUp(slot, moved);
        return moved;
    }

    /// From the last seat, so that few have to move up.
    private static int Send(Slot slot, StickmanState state, Func<Stickman, Target?> findTarget, Action<Stickman, Target> send)
    {
        int moved = 0;
        for (int i = slot.Points.Count - 1; i >= 0; i--)
        {
            var point = slot.Points[i];
            // The target is looked up anew for each person, because accepting the one before may
            // have changed which targets have room.
            if (point.OccupyingStickman is not { } stickman || stickman.State != state || findTarget(stickman) is not { } target)
                continue;

            // State, seat and target are all up to date before send runs, so a listener sees the
            // move as already decided.
            stickman.SetState(StickmanState.GoingToTarget);
            point.ClearOccupyingStickman();
            target.AcceptStickman(stickman);
            send(stickman, target);
            moved++;
        }

        return moved;
    }

    private void TidyUp(Slot slot, int moved)
    {
        if (moved > 0)
        {
            if (!slot.IsEmpty)
                slot.CompactSlotPoints();

            slot.UpdateCountText();
        }

        // This also runs when nobody moved. If walkers can be rerouted, an empty slot keeps its
        // colour while somebody is still on the way to it.
        if (slot.IsEmpty && !(_rerouteWalkers && slot.HasPendingMovements))
            slot.ClearColor();
    }
}
