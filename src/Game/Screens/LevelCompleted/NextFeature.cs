/*
 * Draws a card with the next feature's picture, name and progress. Show sets the contents and
 * starts a tween that calls Fill on each step, so that picture, bar and percentage move together.
 * The owner supplies the action behind the info button and says in Show whether that button
 * appears.
 */
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// How far it is to the next new thing.
internal sealed class NextFeature : Panel
{
    private const float FillAfter = 0.7f;
    private const float FillSeconds = 1;

    /// <summary>
    /// A one-coloured shape of the same sprite under _fill, so the part not yet reached stays
    /// visible.
    /// </summary>
    private readonly Picture _ground = new() { Size = new(164), Colour = 0xc0b2f0, IsStencil = true };
    private readonly Picture _fill = new() { Size = new(164), FillWay = FillWay.LeftToRight };
    private readonly Label _name = new() { Style = TextStyle.Row with { Size = 50 }, Anchor = Anchor.TopLeft, Offset = new(240, 34), Wraps = false };
    private readonly Label _percent = new() { Style = TextStyle.Counter with { Size = 40 } };
    private readonly FillBar _bar;
    private readonly Button _info;

    public NextFeature(Action explain)
        : base(PanelStyle.Frame)
    {
        Size = new(880, 330);
        _bar = new FillBar { Size = new(510, 60), Anchor = Anchor.BottomLeft, Offset = new(240, -40), Children = { _percent } };
        _info = new Button(explain)
        {
            Name = "Info",
            Style = ButtonStyle.Blue,
            Size = new(80),
            Radius = 40,
            Anchor = Anchor.TopRight,
            Offset = new(-24, 20),
            Children = { new Label("?") { ReadAs = "Info", Style = TextStyle.Title, Offset = new(0, -4) } },
        };
        var plate = new Panel(PanelStyle.Card) { Size = new(190), Anchor = Anchor.Left, Offset = new(20, -4), Children = { _ground, _fill } };
        Add(new Panel { Anchor = Anchor.Stretch, Insets = new Insets(36, 76, 36, 36), Children = { plate, _name, _bar, _info } });
    }

    public void Show(FeatureUnlocks next, float progress, bool isExplained)
    {
        _ground.Sprite = _fill.Sprite = next.Picture;
        _name.Text = $"Next: {next.Name}";
        _info.Active = isExplained;
        // A tween left from an earlier Show would go on writing to the same picture and bar.
        Tween.StopAll(_fill);
        // The new tween waits 0.7 s, and until then the card would still show the previous
        // progress.
        Fill(0);
        Tween.Value(0, Math.Clamp(progress, 0, 1), FillSeconds, Fill, Ease.OutCubic, _fill).After(FillAfter).WhileActive();
    }

    private void Fill(float part)
    {
        _fill.Fill = _bar.Fill = part;
        // A part of 0.456 reads "%46". Exact halves go to the even number, so 0.125 gives 12.5 and
        // reads "%12".
        _percent.Text = $"%{MathF.Round(part * 100).ToString(CultureInfo.InvariantCulture)}";
    }
}
