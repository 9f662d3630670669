using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// A strip at the lower edge.
public sealed class AdvertBanner : Panel
{
    public const float UsualHeight = 130;

    public AdvertBanner(AdvertPoster poster, Action clicked)
        : base(PanelStyle.Card)
    {
        Size = new(830, UsualHeight);
        Anchor = Anchor.Bottom;
        Add(new Picture(poster.Picture) { Size = new(100), Anchor = Anchor.Left, Offset = new(24, 0) });
        Add(new Label(poster.Title) { Style = TextStyle.Dark, Anchor = Anchor.Centre });
        Add(new Button("Look", clicked) { Style = ButtonStyle.Gold, Size = new(170, 80), Anchor = Anchor.Right, Offset = new(-24, 0) });
    }
}
