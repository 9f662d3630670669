using System.Globalization;
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Says what it does and what that costs, in coins if nothing else is named.
public sealed class PriceButton : Button
{
    private readonly Label _words;
    private readonly Picture _unit;
    private readonly Label _price = new() { Wraps = false };

    public PriceButton(string words, Action action, string unit = "coin")
        : base(action)
    {
        KeepsColours = true;
        Add(new Row
        {
            Gap = 18,
            Offset = new Vector2(0, -4),
            Children = { (_words = new Label(words) { Wraps = false }), (_unit = new Picture(unit)), _price },
        });
        IsMain = true;
    }

    /// Of two ways to go on, the one that catches the eye.
    public bool IsMain
    {
        set
        {
            Style = value ? ButtonStyle.Green : ButtonStyle.Blue;
            Size = value ? new Vector2(620, 160) : new Vector2(480, 116);
            _unit.Size = new Vector2(value ? 84 : 62);
            _words.Style = TextStyle.Outlined(value ? 68 : 48, Style.Outline);
            _price.Style = TextStyle.Outlined(value ? 64 : 46, Style.Outline);
        }
    }

    /// Nothing, and it says only what it does.
    public int Price
    {
        set
        {
            _price.Text = value.ToString("N0", CultureInfo.InvariantCulture);
            _unit.Active = _price.Active = value > 0;
        }
    }

    public string Words
    {
        set => _words.Text = value;
    }
}
