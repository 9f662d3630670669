/*
 * Keeps a hole shut while RemainingIceCount is above zero. Each jump into another hole and each
 * lift by a UFO runs Melt, which takes one off the count and has the look redrawn.
 */
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Plugged with ice until enough people have jumped into other holes or were lifted away.
public sealed class FrozenPortal(ColorType color, int iceCount) : SingleColorPortal(color)
{
    private readonly FrozenPortalLook _ice = new(iceCount);

    public int RemainingIceCount { get; private set; } = iceCount;

    public bool IsFrozen => RemainingIceCount > 0;

    public override bool IsAccepting() => base.IsAccepting() && !IsFrozen;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!IsFrozen)
            return;

        Look.Attach(_ice);
        _ice.LocalScale = new(GridSize.X / 2f);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, (_, portal) =>
        {
            if (portal != this)
                Melt();
        });
        Listen(GameEvents.OnStickmanPickedByUfo, Melt);
    }

    private void Melt()
    {
        if (!IsFrozen)
            return;

        // Lowered before it is shown: at 1 the look gets 0, and the test below then plays the
        // sound.
        _ice.Show(--RemainingIceCount);
        if (!IsFrozen)
            Feedback.Sound(SoundType.IceBreak);
    }
}
