using Scurry.Engine;

namespace Scurry.Game.Economy;

/// What it costs elsewhere, struck out. The stroke lies behind the digits, so that they can be read.
public sealed class OldPrice : UiElement
{
    private readonly Label _price = new() { Style = TextStyle.Small with { Size = 40 }, Wraps = false };

    public OldPrice()
    {
        Size = new(130, 44);
        Add(new Block(0xff5a7d) { Size = new(136, 8), Radius = 4, LocalRotation = Turn.Degrees(0, 0, -8) });
        Add(_price);
    }

    /// None hides it.
    public string? Text
    {
        set
        {
            _price.Text = value ?? "";
            Active = !string.IsNullOrEmpty(value);
        }
    }
}
