using Scurry.Engine;

namespace Scurry.Game.Economy;

/// What it costs elsewhere, struck out.
public sealed class OldPrice : UiElement
{
    private readonly Label _price = new() { Style = TextStyle.Small, Wraps = false };

    public OldPrice()
    {
        Size = new(130, 44);
        Add(_price);
        Add(new Block(0xff5a7d) { Size = new(118, 6), Radius = 3, LocalRotation = Turn.Degrees(0, 0, -8) });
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
