using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Stuck in ice until enough of the others are gone, through whatever hole or lifted away.
public sealed class FrozenStickmanGroup(int iceCount) : StickmanGroup
{
    private readonly FrozenGroupLook _ice = new(iceCount);

    public int RemainingIceCount { get; private set; } = iceCount;

    public bool IsFrozen => RemainingIceCount > 0;

    /// Frozen people are only lifted away when nobody else can move. Their ice must not stay behind.
    public override void OnStickmanPickedByUfo(Stickman stickman)
    {
        if (IsFrozen)
            BreakIce();
    }

    protected override void OnCreated()
    {
        if (!IsFrozen)
            return;

        Attach(_ice);
        _ice.LocalPosition = Middle;
        _ice.Hold(Stickmen);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, (stickman, _) => Count(stickman));
        Listen(GameEvents.OnStickmanPickedByUfo, Count);
    }

    private void Count(Stickman gone)
    {
        if (!IsFrozen || gone.Group == this)
            return;

        if (RemainingIceCount == 1)
            BreakIce();
        else
            _ice.Show(--RemainingIceCount);
    }

    private void BreakIce()
    {
        RemainingIceCount = 0;
        _ice.Break(Stickmen);
        Feedback.Sound(SoundType.IceBreak);
    }
}
