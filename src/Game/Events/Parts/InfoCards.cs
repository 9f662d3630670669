using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// How a live event works, in a few numbered pictures that pop up one after the other:
///   new InfoCards("Star Party", new("Win levels, collect stars", new Toy("star", 180)), new("Reach steps, get prizes", …))
public sealed class InfoCards(string title, params InfoCard[] cards) : InfoPanelController(
[
    new Ribbon(title) { Anchor = Anchor.Top, Offset = new(0, 90), Size = new(900, 170) },
    .. cards.Select(static (card, i) => card.At(i)),
]);

/// At most five words, and what shows them.
public sealed class InfoCard(string text, params UiElement[] things)
{
    private const float Step = 452;

    internal Panel At(int index) => new(PanelStyle.Frame)
    {
        Size = new(900, 386),
        Anchor = Anchor.Top,
        Offset = new(0, 330 + Step * index),
        TakesTaps = false,
        Children =
        {
            new Label(text) { Style = TextStyle.Title with { Size = 56 }, Anchor = Anchor.Top, Offset = new(24, 34) },
            new Panel { Size = new(820, 230), Anchor = Anchor.Bottom, Offset = new(0, -40), TakesTaps = false, Children = { new Row { Gap = 50, Children = { things } } } },
            new Panel(PanelStyle.Gold) { Size = new(124), Radius = 62, Anchor = Anchor.TopLeft, Offset = new(-30, -34), TakesTaps = false, Children = { new Label($"{index + 1}") { Style = TextStyle.Outlined(76, 0xa64b00) } } },
        },
    };
}
