using System.Numerics;

namespace Scurry.Engine;

/// A surface that things stand on. Where no size is set it grows with them, as speech bubbles do:
///   new Panel(PanelStyle.Card) { Width = 700, Children = { new Label(message) { Insets = 30 } } }
public class Panel : UiElement, IHasColour
{
    private PanelStyle _style = PanelStyle.Inset;
    private Colour _tint = Colour.White;
    private float? _radius;

    public Panel()
    {
    }

    public Panel(PanelStyle style) => _style = style;

    public PanelStyle Style
    {
        get => _style;
        set => Show(ref _style, value);
    }

    /// Instead of the style's own.
    public float Radius
    {
        get => _radius ?? Style.Radius;
        set => Show(ref _radius, value);
    }

    /// Multiplies all its colours.
    public Colour Colour
    {
        get => _tint;
        set => Show(ref _tint, value);
    }

    public override bool TakesTaps { get; set; } = true;

    protected override Vector2 Measure(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var child in this)
        {
            if (child is { Active: true, IgnoresLayout: false })
                size = Vector2.Max(size, child.NaturalSize(room - child.Insets.Total) + child.Insets.Total);
        }

        return size;
    }
}

/// The ribbon of a title, with its two tails.
public sealed class Ribbon : Panel
{
    public Ribbon(string title)
        : base(PanelStyle.Red)
    {
        Size = new(900, 156);
        Radius = 44;
        Title = new Label(title) { Style = TextStyle.Ribbon, Anchor = Anchor.Stretch, Insets = new Insets(120, 16), SmallestSize = 40 };
        Add(Title);
    }

    public Label Title { get; }
}

/// Plain colour: bars, lines, marks. It lets taps through.
public sealed class Block : UiElement, IHasColour
{
    private Colour _colour;
    private float _radius;

    public Block(Colour colour) => _colour = colour;

    public Colour Colour
    {
        get => _colour;
        set => Show(ref _colour, value);
    }

    public float Radius
    {
        get => _radius;
        set => Show(ref _radius, value);
    }
}

/// A plain circle that can grow over the whole screen: it is never painted in advance, however large.
public sealed class Disc(Colour colour) : UiElement
{
    public Colour Colour { get; } = colour;
}

/// Darkens the whole window behind it and keeps taps away from there. It falls softly whenever it is shown.
public sealed class Shade : UiElement, IHasColour
{
    public Shade(float strength = 0.7f) => Colour = ((Colour)0x120638).WithAlpha(strength);

    public Colour Colour { get; set; }

    public override bool TakesTaps { get; set; } = true;

    /// How far it has fallen.
    internal float Depth { get; private set; }

    /// What it lays over everything just now.
    internal Colour Veil => Colour.WithAlpha(Colour.A * Depth * Interface.ShownAlpha(this));

    private protected override void OnEntering()
    {
        base.OnEntering();
        Depth = 0;
        Tween.Value(0, 1, 0.2f, depth => Depth = depth, Ease.OutQuad, this).Unscaled().WhileActive();
    }
}
