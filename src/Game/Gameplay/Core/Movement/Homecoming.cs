/*
 * Takes over each stickman that has jumped into a hole and hands it, alone or with its whole
 * group, to the targeting service. That service answers with events, which the handlers here turn
 * into movements to a slot, through a rainbow slot, to a target or to death. The callbacks of
 * those movements then set the next state and tell slot or target of the arrival. The stickman's
 * state links the steps, so it has to be set before the calls that depend on it. Begin and End
 * frame a level, and Tick must run in between for anybody to die.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Follows people from the hole to their target, slot or death. The controller makes one for each level.
public sealed class Homecoming(GameplayController game)
{
    /// <summary>
    /// Holds only those who still wait; whoever is taken out is already on the way to death, in the
    /// order of arrival.
    /// </summary>
    private readonly Queue<Stickman> _deathQueue = [];
    private IDisposable? _ufoDrops;
    private float _secondsToNextDeath;

    /// Those whom the last moves have doomed; once all are safe, taps count again.
    public HashSet<Stickman> PredictedDead { get; } = [];

    /// <summary>
    /// Read from the controller at each use, so End must still find the service that Begin
    /// subscribed to, or the handlers stay attached.
    /// </summary>
    private ITargetingService Targeting => game.TargetingService;

    private TargetSystem Targets => game.TargetSystem;

    /// Listens to targeting and the UFO.
    public void Begin()
    {
        Targeting.OnStickmanAssignedToSlot += SendToSlot;
        Targeting.OnStickmanAssignedToRainbowSlot += SendToRainbowSlot;
        Targeting.OnStickmanNoDestination += SendToDeath;
        Targeting.OnSlotStickmanRerouted += SendFromSlotToTarget;
        _ufoDrops = GameEvents.OnUfoDropStarted.Listen(CountUfoDrop);
    }

    public void End()
    {
        Targeting.OnStickmanAssignedToSlot -= SendToSlot;
        Targeting.OnStickmanAssignedToRainbowSlot -= SendToRainbowSlot;
        Targeting.OnStickmanNoDestination -= SendToDeath;
        Targeting.OnSlotStickmanRerouted -= SendFromSlotToTarget;
        _ufoDrops?.Dispose();
        ClearDeathQueue();
        PredictedDead.Clear();
    }

    /// Nobody dies any more who has not begun to.
    public void ClearDeathQueue() => _deathQueue.Clear();

    /// Sends the next one to death when it is time.
    public void Tick(float deltaTime)
    {
        if (_deathQueue.Count == 0)
            return;

        // The time runs only while somebody waits, and one call sends off one stickman at most.
        // With three queued at once and a delay d, the first goes at the next Tick, the others
        // about d and 2d later.
        _secondsToNextDeath -= deltaTime;
        if (_secondsToNextDeath > 0)
            return;

        var stickman = _deathQueue.Dequeue();
        // Somebody who has vanished or is inactive is dropped without a movement, yet the full
        // delay still follows.
        if (stickman.Exists && stickman.Object.ActiveInScene)
            MovementService.RequestDeathMovement(stickman, game.SlotSystem, OnDied);

        _secondsToNextDeath = DebugOptions.Current.DeathStaggerDelay;
    }

    /// A group goes on as a whole, once its last member is in.
    public void OnStickmanJumpedIntoHole(Stickman stickman)
    {
        stickman.SetState(StickmanState.AwaitingGroup);
        stickman.TargetPortal?.OnStickmanJumped(stickman);
        GameEvents.OnStickmanJumpedIntoPortal.Raise(stickman, stickman.TargetPortal);
        Feedback.Sound(SoundType.OnBoardLoop, pitch: 0.9f + 0.2f * Random.Shared.NextSingle());
        Feedback.Light();
        if (stickman.UseDirectTargeting)
            stickman.TargetPortal?.NotifyRainbowStickmanArrived();

        // The state set above makes the last member pass this test. In a group of three the first
        // two return here and stay in AwaitingGroup; the third sends all three on.
        if (stickman.Group is { } group && !group.Stickmen.All(static member => member.State == StickmanState.AwaitingGroup))
            return;

        foreach (var member in stickman.Group?.Stickmen ?? [stickman])
        {
            PredictedDead.Remove(member);
            member.SetState(StickmanState.AwaitingTargeting);
            // The one who jumped last decides this for the whole group, not each member for
            // itself.
            if (stickman.UseDirectTargeting)
                Targeting.AssignToClosestTarget(member);
            else
                Targeting.EnqueueForTargeting(member);
        }

        // This also holds when nobody was doomed, so ResumeInput is called after each completed
        // jump and must bear being called again.
        if (PredictedDead.Count == 0)
            game.ResumeInput();
    }

    /// Keep playing found a place for somebody dead.
    public void OnRevivedToTarget(Stickman stickman, Target target) => LeapToTarget(stickman, target);

    private void SendToSlot(Stickman stickman, Slot slot)
    {
        if (slot.GetFirstEmptyPoint() is not { } seat)
            return;

        // The seat is taken now and not on arrival, since the walk may have to wait and others can
        // be sent to this slot meanwhile.
        seat.SetOccupyingStickman(stickman);
        slot.SetColor(stickman.ColorProperty.GetColor());
        // The condition is asked at once, so a stickman already in AwaitingTargeting starts
        // walking within this call; otherwise it waits until its group is complete.
        MovementService.RequestSlotMovement(
            stickman,
            slot.SpawnPoint,
            seat,
            () => stickman.State == StickmanState.AwaitingTargeting,
            walking =>
            {
                walking.SetState(StickmanState.GoingToSlot);
                slot.OnMovementStarted();
            },
            _ => OnSeated(stickman, slot)).Forget();
    }

    private void OnSeated(Stickman stickman, Slot slot)
    {
        // A walk that ends after something else has changed the state no longer counts as an
        // arrival.
        if (stickman.State != StickmanState.GoingToSlot)
            return;

        stickman.SetState(StickmanState.OnSlot);
        slot.ApplyVisualColor();
        slot.OnMovementEnded();
        slot.CompactSlotPoints();
        Targeting.MarkSlotRerouteDirty();
        Feedback.Light();
        GameEvents.OnStickmanArrivedAtSlot.Raise();
    }

    private void SendToRainbowSlot(Stickman stickman, Slot slot)
    {
        stickman.SetState(StickmanState.GoingToSlot);
        slot.OnRainbowStickmanAssigned();
        slot.OnMovementStarted();
        MovementService.RequestRainbowSlotFallMovement(stickman, slot, _ => PassRainbowSlot(stickman, slot));
    }

    private void PassRainbowSlot(Stickman stickman, Slot slot)
    {
        // Must be read before OnRainbowStickmanEntered, which can end the rainbow state; comparing
        // before and after reports the closing only for the stickman that caused it.
        bool wasRainbow = slot.IsRainbowSlot;
        slot.OnMovementEnded();
        // A target may have opened meanwhile for those who sit here.
        Targeting.MarkSlotRerouteDirty();
        slot.OnRainbowStickmanEntered();
        if (wasRainbow && !slot.IsRainbowSlot)
            TavrinEventManager.RainbowSlotClosed(game.FailRemainingPercentage);

        // Without a target of its colour the stickman goes back into the ordinary queue, from
        // where it may be sent to a slot or to death.
        if (Targeting.FindClosestTargetOfSameColor(stickman) is not { } target)
        {
            stickman.SetState(StickmanState.AwaitingTargeting);
            Targeting.EnqueueForTargeting(stickman);
            return;
        }

        stickman.SetState(StickmanState.GoingToTarget);
        target.AcceptStickman(stickman);
        target.SetUfoActive(true);
        MovementService.RequestUfoDropMovement(stickman, target, _ => OnArrivedAtTarget(stickman, target));
    }

    private void SendToDeath(Stickman stickman)
    {
        stickman.SetState(StickmanState.GoingToDeath);
        _deathQueue.Enqueue(stickman);
        // A count of 1 means the queue was empty, so this one is due at the next Tick; later ones
        // leave the running delay alone.
        if (_deathQueue.Count == 1)
            _secondsToNextDeath = 0;
    }

    private void OnDied(Stickman stickman)
    {
        stickman.SetState(StickmanState.Dead);
        Feedback.Sound(SoundType.WrongMove);
        Feedback.Medium();
        // Dead is set first so that this stickman is not counted. Those still queued are in
        // GoingToDeath too, which keeps the UFO there until the last has landed.
        if (game.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToDeath) == 0)
            game.SlotSystem.SetDeathUfoActive(false);
    }

    private void SendFromSlotToTarget(Stickman stickman, Target target, Slot slot) => LeapToTarget(stickman, target);

    private void LeapToTarget(Stickman stickman, Target target) =>
        MovementService.RequestSlotToTargetMovement(stickman, target, _ => OnArrivedAtTarget(stickman, target));

    private void OnArrivedAtTarget(Stickman stickman, Target target)
    {
        Feedback.Light();
        Targets.Receive(stickman, target);
    }

    /// Each passenger counts for the hole of its colour that is nearest to its end.
    private void CountUfoDrop(IReadOnlyCollection<Stickman> stickmen)
    {
        foreach (var stickman in stickmen)
        {
            // The search starts afresh for each passenger, as the previous one may have changed
            // the order. With holes at 5 and 2 remaining, the one at 2 is counted down; on a tie
            // the first found is taken, and without a match nothing happens.
            var color = stickman.ColorProperty.GetColor();
            game.LevelStateQuery.AllPortals
                .OfType<ICountedPortal>()
                .Where(portal => portal.IsCountedPortalActive && portal.IsCountedPortalColor(color))
                .MinBy(static portal => portal.CountedPortalRemaining)
                ?.DecrementForUfoPick();
        }
    }
}
