namespace Scurry.Game.Gameplay;

/// Cannot be called or taken away while the group is frozen.
public sealed class FrozenStickman(ColorType color) : SimpleStickman(color)
{
    private bool IsFrozen => Group is FrozenStickmanGroup { IsFrozen: true };

    public override bool IsAvailable() => !IsFrozen && base.IsAvailable();

    public override bool CanBePickedByRainbow() => !IsFrozen && base.CanBePickedByRainbow();

    public override bool CanBePickedByUfo(in UfoContext context) => !IsFrozen && base.CanBePickedByUfo(context);
}
