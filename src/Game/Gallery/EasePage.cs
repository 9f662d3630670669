/*
 * Compares the easing curves side by side: each row has a dot that runs along a track to its own
 * curve. Build makes a row per entry of _eases, and all use the same delay and duration, so the
 * differences seen come from the curve alone.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class EasePage : GalleryPage
{
    private static readonly (string Name, Ease Ease)[] _eases =
    [
        ("Linear", Ease.Linear), ("InQuad", Ease.InQuad), ("OutQuad", Ease.OutQuad), ("InOutQuad", Ease.InOutQuad),
        ("InCubic", Ease.InCubic), ("OutCubic", Ease.OutCubic), ("InOutCubic", Ease.InOutCubic), ("OutQuart", Ease.OutQuart),
        ("InSine", Ease.InSine), ("OutSine", Ease.OutSine), ("InOutSine", Ease.InOutSine),
        ("InBack", Ease.InBack), ("OutBack", Ease.OutBack), ("InOutBack", Ease.InOutBack), ("OutBounce", Ease.OutBounce),
    ];

    public override string Title => "Eases";

    protected override void Build()
    {
        var rows = new Column { Anchor = Anchor.Stretch, Gap = 14 };
        // The divisor is a float and one less than the count, so 15 rows run from exactly 0 to
        // exactly 1.
        for (int i = 0; i < _eases.Length; i++)
            rows.Add(Row(_eases[i].Name, _eases[i].Ease, Shade(i / (_eases.Length - 1f))));

        Add(rows);
    }

    /// <summary>
    /// Two blends meet at the middle colour. A part of 0.25 lies halfway through the first, 0.75
    /// halfway through the second, and 0.5 gives the middle colour itself.
    /// </summary>
    private static Colour Shade(float part) =>
        part < 0.5f ? Colour.Lerp(0xff4d9c, 0xa65cff, part * 2) : Colour.Lerp(0xa65cff, 0x2fb4ff, part * 2 - 1);

    private static Panel Row(string name, Ease ease, Colour colour)
    {
        var dot = new Panel(PanelStyle.Card with { Top = colour, Bottom = colour, Depth = 5 }) { Size = new Vector2(60), Anchor = Anchor.Left, Offset = new Vector2(400, -2) };
        // The track starts at 400 and is 500 long. A dot 60 wide must stop at 840 for its right
        // edge to meet the end at 900.
        Tween.SlideX(dot, 840, 1.4f, ease).After(0.4f).Forever(yoyo: true);
        return new Panel(PanelStyle.Night)
        {
            Size = new Vector2(980, 92),
            Children =
            {
                new Label(name) { Style = TextStyle.Small, Anchor = Anchor.Left, Offset = new Vector2(40, 0) },
                new Block(0x6a58d8) { Size = new Vector2(500, 8), Radius = 4, Anchor = Anchor.Left, Offset = new Vector2(400, 0) },
                dot,
            },
        };
    }
}
