using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A live event at the side of the menu. Its toy is larger than the button it stands on.
public sealed class EventButton : Button
{
    private readonly TimePill _time = new(size: 30) { Anchor = Anchor.Bottom, Offset = new(0, 26) };
    private readonly Badge _badge = new() { Anchor = Anchor.TopRight, Offset = new(18, -22) };

    public EventButton(string picture, ButtonStyle style, Action? open = null)
        : base(open)
    {
        Size = new Vector2(140, 132);
        Radius = 44;
        Style = style;
        Add(new Toy(picture, 132) { Offset = new(0, -24) });
        Add(_time);
        Add(_badge);
    }

    public string TimeLeft
    {
        get => _time.Text;
        set => _time.Text = value;
    }

    /// How many rewards wait there.
    public string Waiting
    {
        get => _badge.Text;
        set => _badge.Text = value;
    }
}
