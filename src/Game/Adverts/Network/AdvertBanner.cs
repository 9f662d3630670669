using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// A strip at the lower edge. It may lie on something that the player wants, and can be closed.
public sealed class AdvertBanner : Panel
{
    public const float UsualHeight = 130;

    public AdvertBanner(AdvertPoster poster, Action clicked, Action closed)
        : base(PanelStyle.Card)
    {
        Size = new(830, UsualHeight);
        Anchor = Anchor.Bottom;
        Add(new Picture(poster.Picture) { Size = new(100), Anchor = Anchor.Left, Offset = new(24, 0) });
        Add(new Label(poster.Title) { Style = TextStyle.Dark, Anchor = Anchor.Centre });
        Add(new Button("×", closed) { Name = "Close banner", Style = ButtonStyle.Red, Size = new(64), Anchor = Anchor.TopRight, Offset = new(44, 0) });
        Add(new Button("Look", clicked) { Style = ButtonStyle.Gold, Size = new(170, 80), Anchor = Anchor.Right, Offset = new(-24, 0) });
    }
}
