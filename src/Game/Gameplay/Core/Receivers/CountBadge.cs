/*
 * Shows a number as text tilted separately from its glowing plate; setting Colour tints the text
 * and leaves the plate white.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A number on a little plate that faces the player.
public sealed class CountBadge : Component, IHasColour
{
    private readonly Model _plate = new(ReceiverShapes.Plate, Colour.White) { Surface = Surface.Glow, CastsShadow = false };
    private readonly WorldText _text = new() { Height = 0.42f, OutlineColour = Colour.Clear };

    public CountBadge()
    {
        Attach(_plate, _text);
        _plate.LocalRotation = Turn.Degrees(-30, 0, 0);
        _text.LocalPosition = new Vector3(0, 0.13f, -0.07f);
    }

    public Colour Colour
    {
        get;
        set
        {
            field = value;
            // Mixed 45 percent towards a fixed shade, while the getter still returns the colour as
            // it was set.
            _text.Colour = Colour.Lerp(value, 0x3a2a6a, 0.45f);
        }
    }

    public int Number
    {
        set => _text.Text = value.ToString();
    }
}
