/*
 * Shows toggles, sliders, fills and a text field in one framed column. The controls are wired to
 * each other by small callbacks and not by fields: the first slider drives both the star and the
 * bar, and the text field writes the greeting. Everything they touch is therefore made before the
 * tree is built.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class ControlPage : GalleryPage
{
    public override string Title => "Controls";

    protected override void Build()
    {
        // Star, bar and slider all start from 0.65 so that they agree before anyone has moved the
        // slider. Change the three together.
        var dial = new Picture("star") { Size = new Vector2(170), Fill = 0.65f, FillWay = FillWay.Clockwise };
        var bar = new FillBar { Size = new Vector2(560, 60), Fill = 0.65f };
        // One assignment chain gives both fills the same value, so they can't drift apart.
        var strength = new Slider(0.65f, value => dial.Fill = bar.Fill = value) { Size = new Vector2(560, 80) };
        var greeting = new Label("Who are you?") { Style = TextStyle.Title };

        Add(new Panel(PanelStyle.Frame)
        {
            Anchor = Anchor.Stretch,
            Insets = new Insets(20, 30, 20, 60),
            Children =
            {
                new Column
                {
                    Anchor = Anchor.Stretch,
                    Insets = 60,
                    Gap = 56,
                    Children =
                    {
                        Setting("speaker-on", "Sound", new Toggle(isOn: true)),
                        Setting("music-note", "Music", new Toggle()),
                        Setting("bell", "Messages", new Toggle(isOn: true)),
                        strength,
                        bar,
                        new Row
                        {
                            Gap = 70,
                            Children =
                            {
                                new UiElement
                                {
                                    Size = new Vector2(170),
                                    Children = { new Picture("star") { Size = new Vector2(170), Colour = 0x2d1690, Alpha = 0.5f }, dial },
                                },
                                new Slider(3) { Lowest = 1, Highest = 5, WholeNumbers = true, Size = new Vector2(420, 80) },
                            },
                        },
                        new TextField("Your name", name => greeting.Text = $"Hello, {name}!") { Size = new Vector2(720, 116), LongestText = 24 },
                        greeting,
                    },
                },
            },
        });
    }

    /// <summary>
    /// Takes over the toggle it is given, sets its place at the right end and makes it a child of
    /// the new panel. Each call therefore needs a toggle of its own.
    /// </summary>
    private static Panel Setting(string picture, string name, Toggle toggle)
    {
        toggle.Anchor = Anchor.Right;
        toggle.Offset = new Vector2(-36, 0);
        return new Panel(PanelStyle.Inset)
        {
            Size = new Vector2(800, 140),
            Children =
            {
                new Picture(picture) { IsStencil = picture == "music-note", Size = new Vector2(92), Anchor = Anchor.Left, Offset = new Vector2(40, 0) },
                new Label(name) { Style = TextStyle.Row, Anchor = Anchor.Left, Offset = new Vector2(168, 0) },
                toggle,
            },
        };
    }
}
