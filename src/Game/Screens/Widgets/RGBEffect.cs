using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Runs what it is added to through all colours of the rainbow.
public sealed class RGBEffect : Component
{
    private float _hue;

    /// Rounds a second.
    public float Speed { get; init; } = 0.5f;

    protected override void OnFrame()
    {
        _hue = (_hue + Speed * Time.Delta) % 1;
        Paint(new Colour(Part(0), Part(2 / 3f), Part(1 / 3f)));
    }

    protected override void OnDisabled() => Paint(Colour.White);

    /// Each of the three lights is full for a third of the round, and dark for another.
    private float Part(float later) => Math.Clamp(MathF.Abs((_hue + later) % 1 * 6 - 3) - 1, 0, 1);

    private void Paint(Colour colour)
    {
        if (Get<IHasColour>() is { } painted)
            painted.Colour = colour;
    }
}
