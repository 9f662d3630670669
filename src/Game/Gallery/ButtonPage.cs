/*
 * Lays out counters, buttons in each listed style, round boosters and a disabled button in one
 * column. The style buttons and the boosters share a local Count function, which raises _taps and
 * writes it into the label at the bottom, so that a tap on any of them can be seen to arrive.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class ButtonPage : GalleryPage
{
    private static readonly (string Name, ButtonStyle Style)[] _styles =
    [
        ("Green", ButtonStyle.Green), ("Blue", ButtonStyle.Blue), ("Gold", ButtonStyle.Gold), ("Pink", ButtonStyle.Pink),
        ("Sky", ButtonStyle.Sky), ("Violet", ButtonStyle.Violet), ("Red", ButtonStyle.Red), ("Grey", ButtonStyle.Grey),
    ];

    /// <summary>
    /// Lives as long as the page, so a page made anew starts from zero.
    /// </summary>
    private int _taps;

    public override string Title => "Buttons";

    protected override void Build()
    {
        var counter = new Label("Tap something") { Style = TextStyle.Title };
        // Raised before it is shown, so the third tap reads 3. The label is made first because
        // this function writes to it.
        void Count() => counter.Text = $"{++_taps} taps";

        Add(new Column
        {
            Anchor = Anchor.Stretch,
            Gap = 54,
            Children =
            {
                new Row
                {
                    Gap = 72,
                    Children = { Counter("coin", "1,250"), Counter("heart-red", "4"), Counter("star", "38") },
                },
                new Grid(2)
                {
                    CellSize = new Vector2(440, 140),
                    Gap = new Vector2(40, 46),
                    Children = { _styles.Select(entry => new Button(entry.Name, Count) { Style = entry.Style }) },
                },
                new Row
                {
                    Gap = 84,
                    Children =
                    {
                        Booster("magnet", ButtonStyle.Pink, 3, Count),
                        Booster("hammer", ButtonStyle.Sky, 5, Count),
                        Booster("rocket", ButtonStyle.Violet, 1, Count),
                    },
                },
                new Button("Not yet") { Interactable = false, Size = new Vector2(520, 150) },
                counter,
            },
        });
    }

    /// An amount with its picture hanging over the left end.
    private static Panel Counter(string picture, string amount) => new(PanelStyle.Night)
    {
        Size = new Vector2(250, 80),
        Children =
        {
            new Label(amount) { Style = TextStyle.Counter, Anchor = Anchor.Stretch, Insets = new Insets(64, 0, 12, 0) },
            new Picture(picture) { Size = new Vector2(108), Anchor = Anchor.Left, Offset = new Vector2(-36, 0) },
        },
    };

    /// <summary>
    /// The radius is half of the size, 84 of 168, which makes the button a circle. It has no text,
    /// so the picture's name serves as its own.
    /// </summary>
    private static Button Booster(string picture, ButtonStyle style, int count, Action tapped) => new(tapped)
    {
        Name = picture,
        Style = style,
        Size = new Vector2(168),
        Radius = 84,
        Children =
        {
            new Picture(picture) { Size = new Vector2(112) },
            new Panel(PanelStyle.Green with { Gloss = false, Depth = 4, EdgeWidth = 6, Edge = Colour.White })
            {
                Offset = new Vector2(62, 58),
                Size = new Vector2(66),
                Children = { new Label($"{count}") { Style = TextStyle.Outlined(42, 0x0d7a28) } },
            },
        },
    };
}
