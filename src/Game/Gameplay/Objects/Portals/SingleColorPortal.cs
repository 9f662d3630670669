namespace Scurry.Game.Gameplay;

/// Keeps its colour, and takes people of no other.
public abstract class SingleColorPortal(ColorType color) : Portal
{
    public override IColorProperty ColorProperty { get; } = new SingleColor(color);

    protected override bool IsSuitable(Stickman stickman) => stickman.ColorProperty.IsColor(color);
}
