namespace Scurry.Game.Gameplay;

/// Carries dynamite that must be brought into a hole in time. DynamiteService counts the moves.
public sealed class DynamiteStickmanGroup(int moves, int warningThreshold) : StickmanGroup
{
    private DynamiteGroupLook _dynamite = null!;

    public int RemainingCounter { get; private set; } = moves;

    /// Put out, or gone off.
    public bool IsCleared { get; private set; }

    public bool IsExpired => RemainingCounter <= 0;

    public bool IsAnybodyWaiting => Stickmen.Any(static stickman => stickman.State is StickmanState.Idle or StickmanState.InContainer);

    /// Not while its people are shut in.
    public void CountDown()
    {
        if (IsExpired || Stickmen.Any(static stickman => stickman.State == StickmanState.InContainer))
            return;

        RemainingCounter--;
        ShowCounter();
        Feedback.Moment("timer-tick");
    }

    /// For good.
    public void Clear()
    {
        if (IsCleared)
            return;

        IsCleared = true;
        _dynamite.Leave();
    }

    public void Explode()
    {
        IsCleared = true;
        ExplosionService.Explode(Position);
        _dynamite.Explode();
    }

    public override void OnStickmanPickedByUfo(Stickman stickman) => Clear();

    protected override void OnCreated()
    {
        _dynamite = Attach(new DynamiteGroupLook(Stickmen));
        _dynamite.LocalPosition += Middle;
        ShowCounter();
    }

    private void ShowCounter() => _dynamite.Show(RemainingCounter, isUrgent: RemainingCounter <= warningThreshold);
}
