using System.Numerics;

namespace Scurry.Engine;

public enum FillWay
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// From the top, clockwise.
    Clockwise,
    CounterClockwise,
}

/// A picture of assets/Pictures, whole or filled in part.
public sealed class Picture : UiElement, IHasColour, IHasFill
{
    private string _name;
    private Colour _colour = Colour.White;
    private float _fill = 1;
    private FillWay _fillWay;
    private bool _stretches;
    private bool _isStencil;

    public Picture(string name = "") => _name = name;

    /// File name without its ending; empty shows nothing.
    public string Sprite
    {
        get => _name;
        set => Show(ref _name, value ?? "");
    }

    /// Multiplies the picture's colours; black makes a silhouette.
    public Colour Colour
    {
        get => _colour;
        set => Show(ref _colour, value);
    }

    public float Fill
    {
        get => _fill;
        set => Show(ref _fill, Math.Clamp(value, 0, 1));
    }

    public FillWay FillWay
    {
        get => _fillWay;
        set => Show(ref _fillWay, value);
    }

    /// Only its outline counts, filled with the colour. Some signs are near black and need it.
    public bool IsStencil
    {
        get => _isStencil;
        set => Show(ref _isStencil, value);
    }

    /// Fills its rectangle instead of keeping its shape.
    public bool Stretches
    {
        get => _stretches;
        set => Show(ref _stretches, value);
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    protected override Vector2 Measure(Vector2 room) => new(128);
}
