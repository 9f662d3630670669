namespace Scurry.Game.Gameplay;

/// A box for people of one colour.
public sealed class SimpleTarget(ColorType color) : Target
{
    public override ColorType GetColor() => color;

    public override bool IsColor(ColorType other) => other == color;

    public override bool CanAccept(Stickman stickman) => !IsFullyAssigned && stickman.ColorProperty.IsColor(color);
}
