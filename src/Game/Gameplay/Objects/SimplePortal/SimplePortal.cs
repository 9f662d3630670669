namespace Scurry.Game.Gameplay;

/// A hole for everybody of its colour.
public sealed class SimplePortal(ColorType color) : Portal
{
    public override IColorProperty ColorProperty { get; } = new SingleColor(color);

    protected override bool IsSuitable(Stickman stickman) => stickman.ColorProperty.IsColor(color);
}
