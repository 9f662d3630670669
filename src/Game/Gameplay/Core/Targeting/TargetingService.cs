/*
 * Gives waiting people a destination and sees those with a target through to their arrival.
 * ProcessQueue must be called regularly with the time passed: it takes people from the queue in
 * order, and FindDestination chooses for each. Those with a target wait in its StaggeredFalls
 * until AdvanceFalls lets them drop one by one, while AssignToClosestTarget, JumpToClosestTarget
 * and the UFO drop skip that wait. In all these ways the target accepts a person when it is
 * chosen, and Arrive reports them to the target system later.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Finds everybody who has left the board a place: a target, a rainbow slot, a slot, or none. It sends people into
/// targets itself; whoever listens takes care of the rest.
public sealed partial class TargetingService : ITargetingService
{
    private readonly TargetSystem _targetSystem;
    private readonly SlotSystem _slotSystem;
    private readonly IDisposable[] _listening;
    private readonly Queue<Stickman> _awaiting = [];
    /// <summary>
    /// An entry lasts only while somebody waits for that target. StartNextFall relies on this, as
    /// it dequeues without asking.
    /// </summary>
    private readonly Dictionary<Target, StaggeredFalls> _falls = [];
    /// <summary>
    /// Targets whose entry must go. They are gathered while _falls is being looped over and removed
    /// afterwards, and the list is empty between calls.
    /// </summary>
    private readonly List<Target> _emptied = [];
    private bool _isQueueDirty = true;

    /// With rerouteWalkers, also people still walking to a seat turn round when a target opens.
    public TargetingService(TargetSystem targetSystem, SlotSystem slotSystem, bool rerouteWalkers)
    {
        _targetSystem = targetSystem;
        _slotSystem = slotSystem;
        _rerouteWalkers = rerouteWalkers;
        // Each of these events may open a place for people on slots, so the next
        // RerouteSlotStickmen has to look again.
        _targetSystem.OnFrontRowChanged += MarkSlotRerouteDirty;
        _listening = [GameEvents.OnKeepPlaying.Listen(MarkSlotRerouteDirty), GameEvents.OnTargetBecameAvailable.Listen(MarkSlotRerouteDirty)];
    }

    public event Action<Stickman, Slot>? OnStickmanAssignedToSlot;

    public event Action<Stickman, Slot>? OnStickmanAssignedToRainbowSlot;

    public event Action<Stickman>? OnStickmanNoDestination;

    public event Action<Stickman, Target, Slot>? OnSlotStickmanRerouted;

    /// The next level has its own.
    public void Dispose()
    {
        // These sources can outlive the service and would otherwise go on calling it after its
        // level has ended.
        _targetSystem.OnFrontRowChanged -= MarkSlotRerouteDirty;
        foreach (var listening in _listening)
            listening.Dispose();

        Clear();
    }

    /// <summary>
    /// The state is not set here. It must be AwaitingTargeting when the turn comes, or ProcessQueue
    /// drops the entry without a word.
    /// </summary>
    public void EnqueueForTargeting(Stickman stickman)
    {
        _awaiting.Enqueue(stickman);
        _isQueueDirty = true;
    }

    public void ProcessQueue(float deltaTime)
    {
        // Comes before the early return, because falls must go on when nobody is left in the
        // queue.
        AdvanceFalls(deltaTime);
        if (!_isQueueDirty || _awaiting.Count == 0)
            return;

        _isQueueDirty = false;
        // The count is taken once, so anybody queued by a listener during this pass waits for the
        // next. The flag is already cleared by then, and their enqueueing sets it again.
        for (int left = _awaiting.Count; left > 0; left--)
        {
            var stickman = _awaiting.Dequeue();
            if (stickman is { Exists: true, State: StickmanState.AwaitingTargeting })
                FindDestination(stickman);
        }
    }

    /// Straight to the closest target that takes it, in front or not.
    public void AssignToClosestTarget(Stickman stickman)
    {
        if (FindClosestTargetOfSameColor(stickman) is { } target)
        {
            AssignToTarget(stickman, target, immediate: true);
            return;
        }

        Log.Info($"[TargetingService] No direct target found for stickman {stickman.Name}.");
        SendToSlotOrDeath(stickman);
    }

    /// The same, in one leap from where it is.
    public void JumpToClosestTarget(Stickman stickman)
    {
        if (FindClosestTargetOfSameColor(stickman) is not { } target)
        {
            Log.Info($"[TargetingService] No target for jumped stickman {stickman.Name}, falling back.");
            SendToSlotOrDeath(stickman);
            return;
        }

        // Sets the state right here, whereas AssignToTarget leaves that to a callback of the
        // movement.
        stickman.SetState(StickmanState.GoingToTarget);
        target.AcceptStickman(stickman);
        MovementService.RequestSlotToTargetMovement(stickman, target, _ => Arrive(stickman, target));
    }

    public Target? FindClosestTargetOfSameColor(Stickman stickman) => _targetSystem.FindClosestTarget(stickman);

    /// Counts it on the target. Unless immediate, it drops in when those before it have.
    public void AssignToTarget(Stickman stickman, Target target, bool immediate)
    {
        target.AcceptStickman(stickman);
        stickman.Object.MoveTo(target);
        if (immediate)
        {
            Drop(stickman, target, static () => true);
            return;
        }

        // The first one waits a full delay as well. With a delay of 0.1 seconds, three people
        // assigned together start after about 0.1, 0.2 and 0.3 seconds, each at the next call that
        // finds the time used up.
        if (!_falls.TryGetValue(target, out var falls))
            _falls[target] = falls = new StaggeredFalls { SecondsLeft = DebugOptions.Current.StaggerDelay };

        falls.Waiting.Enqueue(stickman);
    }

    /// People picked by the UFO drop into their targets. Those without one go on like anybody who left a hole.
    public void DropStickmenFromUfo(IReadOnlyCollection<Stickman> stickmen, Action onAllComplete)
    {
        GameEvents.OnUfoDropStarted.Raise(stickmen);

        // The extra one stands for the loop itself and is given back by the Land after it, so a
        // drop that ends at once cannot complete everything while others are still to be sent.
        // With three people, two of whom have targets, the count rises from 1 to 3, falls to 2
        // after the loop and reaches 0 with the second landing.
        int falling = 1;
        foreach (var stickman in stickmen)
        {
            if (FindClosestTargetOfSameColor(stickman) is not { } target)
            {
                // Out of the UFO at once: it may fly off with whoever is still inside.
                MovementService.Alight(stickman);
                // Needed before queueing, since ProcessQueue accepts no other state.
                stickman.SetState(StickmanState.AwaitingTargeting);
                EnqueueForTargeting(stickman);
                continue;
            }

            falling++;
            // Comes before SetState, so that GoingToTarget is the state that remains.
            if (stickman.State == StickmanState.Dead)
                stickman.Revive();

            stickman.SetState(StickmanState.GoingToTarget);
            target.AcceptStickman(stickman);
            MovementService.RequestUfoDropMovement(stickman, target, _ =>
            {
                Arrive(stickman, target);
                Land();
            });
        }

        Land();

        void Land()
        {
            if (--falling == 0)
                onAllComplete();
        }
    }

    /// <summary>
    /// Forgets those who wait without raising an event for them. Movements that were already
    /// requested are not cancelled here.
    /// </summary>
    public void Clear()
    {
        _awaiting.Clear();
        _isQueueDirty = false;
        _falls.Clear();
    }

    /// <summary>
    /// A rainbow slot is asked for without a colour and before the matching slots, so while there
    /// is one it gets anybody without an accepting target.
    /// </summary>
    private void FindDestination(Stickman stickman)
    {
        if (_targetSystem.FindAcceptingTarget(stickman) is { } target)
            AssignToTarget(stickman, target, immediate: false);
        else if (_slotSystem.FindRainbowSlot() is { } rainbowSlot)
            OnStickmanAssignedToRainbowSlot?.Invoke(stickman, rainbowSlot);
        else
            SendToSlotOrDeath(stickman);
    }

    /// <summary>
    /// Only raises an event: taking the seat and changing the state are up to the listeners.
    /// </summary>
    private void SendToSlotOrDeath(Stickman stickman)
    {
        if (_slotSystem.FindMatchingSlot(stickman.ColorProperty.GetColor()) is { } slot)
            OnStickmanAssignedToSlot?.Invoke(stickman, slot);
        else
            OnStickmanNoDestination?.Invoke(stickman);
    }

    private void AdvanceFalls(float deltaTime)
    {
        foreach (var (target, falls) in _falls)
        {
            falls.SecondsLeft -= deltaTime;
            // When a target is gone, its entry goes too, along with everybody still waiting in it.
            if (!target.Exists)
                _emptied.Add(target);
            else if (falls.SecondsLeft <= 0)
                StartNextFall(target, falls);
        }

        foreach (var target in _emptied)
            _falls.Remove(target);

        _emptied.Clear();
    }

    private void StartNextFall(Target target, StaggeredFalls falls)
    {
        var stickman = falls.Waiting.Dequeue();
        // Set anew rather than added to, so a long frame is not made up for: with a delay of 0.1
        // seconds, a frame of 0.35 starts one fall and not three.
        falls.SecondsLeft = DebugOptions.Current.StaggerDelay;
        if (falls.Waiting.Count == 0)
            _emptied.Add(target);

        // Somebody who is gone or inactive is passed over but has used up the turn, so the next
        // one still waits the full delay. The state is handed on as a question, to be answered
        // when the movement asks and not now.
        if (stickman.Exists && stickman.Object.ActiveInScene)
            Drop(stickman, target, () => stickman.State == StickmanState.AwaitingTargeting);
    }

    /// <summary>
    /// Nobody awaits the movement: the caller goes on at once, and Arrive follows from the last
    /// callback.
    /// </summary>
    private void Drop(Stickman stickman, Target target, Func<bool> mayFall) =>
        MovementService.RequestTargetMovement(
            stickman,
            target,
            mayFall,
            static falling => falling.SetState(StickmanState.GoingToTarget),
            _ => Arrive(stickman, target)).Forget();

    /// <summary>
    /// The common end of the movements to a target that this class starts itself, from the board, a
    /// slot or the UFO.
    /// </summary>
    private void Arrive(Stickman stickman, Target target)
    {
        Feedback.Heavy();
        _targetSystem.Receive(stickman, target);
    }

    /// People who drop into one target one after another.
    private sealed class StaggeredFalls
    {
        public Queue<Stickman> Waiting { get; } = [];

        public float SecondsLeft { get; set; }
    }
}
