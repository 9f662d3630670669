using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One of the little people.
public abstract class Stickman : GridItem
{
    private IStickmanContainer? _container;

    public StickmanState State { get; private set; }

    public StickmanGroup? Group { get; set; }

    /// The hole it walks to or has jumped into.
    public Portal? TargetPortal { get; set; }

    /// Taken by a rainbow hole: it goes straight to the closest target.
    public bool UseDirectTargeting { get; set; }

    /// May look past a front target that is as good as full.
    public bool BypassFrontRowCheck { get; set; }

    /// Called away or lifted off the board. Whoever is shut in by something still stands there.
    public bool HasLeft => State is not (StickmanState.Idle or StickmanState.InContainer);

    /// What is seen of it.
    public Figure? Figure { get; set; }

    public abstract IColorProperty ColorProperty { get; }

    public void Show(Pose pose)
    {
        if (Figure != null)
            Figure.Pose = pose;
    }

    /// Ends at once whatever it does on its place.
    public void StandStill()
    {
        if (Figure != null)
            Tween.StopAll(Figure, complete: true);
    }

    /// Dead and finished people stay so.
    public void SetState(StickmanState state)
    {
        if (State is not (StickmanState.Dead or StickmanState.Finished))
            State = state;
    }

    public void Revive() => State = StickmanState.AwaitingTargeting;

    /// Off the board, it may run or fly across a hole that the player wants to tap.
    public void LetTapsThrough() => Get<Collider>()?.Enabled = false;

    /// Shut in by something on the board: out of play until it lets go.
    public void EnterContainer(IStickmanContainer container)
    {
        if (State != StickmanState.Idle)
            return;

        _container = container;
        State = StickmanState.InContainer;
    }

    public void LeaveContainer()
    {
        if (State != StickmanState.InContainer)
            return;

        _container = null;
        State = StickmanState.Idle;
    }

    /// Out, whatever the container thinks of it; it is told afterwards.
    public void ForceReleaseFromContainer()
    {
        var container = _container;
        LeaveContainer();
        container?.OnStickmanForceReleased(this);
    }

    /// Free to follow the call of an ordinary hole.
    public abstract bool IsAvailable();

    public virtual bool CanBePickedByRainbow() => State != StickmanState.InContainer;

    public virtual bool CanBePickedByUfo(in UfoContext context) => State != StickmanState.InContainer;
}

/// Something on the board that people are shut in.
public interface IStickmanContainer
{
    void OnStickmanForceReleased(Stickman stickman);
}
