using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A number on a little plate at the front of a box or tray.
public sealed class CountBadge : Component, IHasColour
{
    private readonly Model _plate = new(ReceiverShapes.Plate, Colour.White) { CastsShadow = false };
    private readonly WorldText _text = new() { Height = 0.44f, OutlineColour = Colour.Clear };

    public CountBadge()
    {
        _plate.Object.Parent = Object;
        _text.Object.Parent = Object;
        _text.LocalPosition = new Vector3(0, 0.14f, 0);
    }

    public Colour Colour
    {
        get;
        set
        {
            field = value;
            _text.Colour = Colour.Lerp(value, 0x3a2a6a, 0.3f);
        }
    }

    public int Number
    {
        set => _text.Text = value.ToString();
    }
}
