using System.Globalization;
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Says what it does and what that costs in coins.
public sealed class PriceButton : Button
{
    private readonly Label _words;
    private readonly Label _price = new() { Style = TextStyle.Outlined(64, 0x117324), Wraps = false };

    public PriceButton(string words, Action action)
        : base(action)
    {
        Size = new Vector2(620, 160);
        KeepsColours = true;
        Add(new Row
        {
            Gap = 18,
            Offset = new Vector2(0, -4),
            Children = { (_words = new Label(words) { Style = TextStyle.Outlined(68, 0x117324), Wraps = false }), new Picture("coin") { Size = new Vector2(84) }, _price },
        });
    }

    public int Price
    {
        set => _price.Text = value.ToString("N0", CultureInfo.InvariantCulture);
    }

    public string Words
    {
        set => _words.Text = value;
    }
}
