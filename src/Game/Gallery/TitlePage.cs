/*
 * Puts text in its various styles into one column: two bent titles, a frame of plain labels and a
 * dark text on a light card. Everything is built in a single expression and nothing changes
 * afterwards, so the page serves to compare how labels bend, wrap, shrink and colour their words.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class TitlePage : GalleryPage
{
    public override string Title => "Titles";

    /// <summary>
    /// The two bent titles use opposite signs, 900 and -1100, and so curve in opposite directions.
    /// </summary>
    protected override void Build() => Add(new Column
    {
        Anchor = Anchor.Stretch,
        Gap = 60,
        Children =
        {
            new Label("Magnificent!")
            {
                Style = TextStyle.Prize with { Size = 150, Shadow = new Colour(0.1f, 0.04f, 0.27f, 0.45f), ShadowOffset = new Vector2(0, 0.13f), ShadowSoftness = 0.04f },
                Shaping = TextArc.Bend(900),
                Size = new Vector2(1000, 260),
                Align = Anchor.Bottom,
            },
            new Label("Hanging letters")
            {
                Style = TextStyle.Outlined(84, 0x8c0d38),
                Shaping = TextArc.Bend(-1100),
                Size = new Vector2(900, 170),
                Offset = new Vector2(0, 30),
                Align = Anchor.Top,
            },
            new Panel(PanelStyle.Frame)
            {
                Size = new Vector2(900, 620),
                Children =
                {
                    new Column
                    {
                        // Insets of 50 leave 800 of the frame's 900, enough for the labels of 780.
                        // The first label has only a width and wraps; the second has wrapping off
                        // and a fixed size, so it shrinks, but not below 20. The last one needs a
                        // font with letters and signs beyond plain Latin.
                        Anchor = Anchor.Stretch,
                        Insets = 50,
                        Gap = 34,
                        Children =
                        {
                            new Label("Long texts break where there is no more room, with <color=#ffe14a>colours</color> and <color=#8ff0ff>more colours</color> inside.") { Width = 780 },
                            new Label("This one would never fit into its single line, so it shrinks") { Style = TextStyle.Title, Size = new Vector2(780, 70), Wraps = false, SmallestSize = 20 },
                            new Label("1,111 coins") { Style = TextStyle.Counter },
                            new Label("9,999 coins") { Style = TextStyle.Counter },
                            new Label("Çığ, şeker, İğne, 5 € → ∞") { Style = TextStyle.Row },
                        },
                    },
                },
            },
            new Panel(PanelStyle.Card) { Size = new Vector2(760, 120), Children = { new Label("Dark on light ground") { Style = TextStyle.Dark } } },
        },
    });
}
