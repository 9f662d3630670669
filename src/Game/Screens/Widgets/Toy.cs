using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A picture with a soft shadow of its own shape, so that it stands on its ground instead of sticking to it.
public sealed class Toy : UiElement
{
    private readonly Picture _shadow;
    private readonly Picture _picture;

    public Toy(string picture, float size)
    {
        Size = new Vector2(size);
        Add(_shadow = new Picture(picture) { Size = Size, Offset = new(0, size * 0.06f), IsStencil = true, Colour = new Colour(0.1f, 0.04f, 0.3f, 0.28f) });
        Add(_picture = new Picture(picture) { Size = Size });
    }

    public string Sprite
    {
        get => _picture.Sprite;
        set => _picture.Sprite = _shadow.Sprite = value;
    }

    public Colour Colour
    {
        set => _picture.Colour = value;
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;
}
