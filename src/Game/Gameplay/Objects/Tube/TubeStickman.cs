namespace Scurry.Game.Gameplay;

/// Nobody gets it out of its tube while that is closed.
public sealed class TubeStickman(ColorType color, Tube tube) : SimpleStickman(color)
{
    public override bool IsAvailable() => tube.IsOpen && base.IsAvailable();

    public override bool CanBePickedByRainbow() => tube.IsOpen && base.CanBePickedByRainbow();

    public override bool CanBePickedByUfo(in UfoContext context) => tube.IsOpen && base.CanBePickedByUfo(context);
}
