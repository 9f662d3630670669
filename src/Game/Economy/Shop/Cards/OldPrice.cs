using Scurry.Engine;

namespace Scurry.Game.Economy;

/// What it costs elsewhere, struck out. The stroke is thin, so that it can be read.
public sealed class OldPrice : UiElement
{
    private readonly Label _price = new() { Style = TextStyle.Small with { Size = 40, Colour = 0xcfdcff }, Wraps = false };

    public OldPrice()
    {
        Size = new(130, 44);
        Add(_price);
        Add(new Block(0xff4470) { Size = new(126, 5), Radius = 2, Offset = new(0, 2), LocalRotation = Turn.Degrees(0, 0, -5) });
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
