using System.Numerics;

namespace Scurry.Engine;

/// A rectangle in design pixels, y growing downwards.
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size)
        : this(corner.X, corner.Y, size.X, size.Y)
    {
    }

    public float Right => X + Width;

    public float Bottom => Y + Height;

    public Vector2 Corner => new(X, Y);

    public Vector2 Size => new(Width, Height);

    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Bottom;

    /// The smallest rectangle around both.
    public Rect With(Rect other) => Between(Vector2.Min(Corner, other.Corner), Vector2.Max(Corner + Size, other.Corner + other.Size));

    /// What both cover; without an extent when they don't touch.
    public Rect Within(Rect other)
    {
        var from = Vector2.Max(Corner, other.Corner);
        return Between(from, Vector2.Max(from, Vector2.Min(Corner + Size, other.Corner + other.Size)));
    }

    public static Rect Between(Vector2 from, Vector2 to) => new(from.X, from.Y, to.X - from.X, to.Y - from.Y);
}

/// Room left free inside an edge: new Insets(20), new Insets(40, 20), or all four.
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all)
        : this(all, all, all, all)
    {
    }

    public Insets(float sides, float ends)
        : this(sides, ends, sides, ends)
    {
    }

    public Vector2 Corner => new(Left, Top);

    public Vector2 Total => new(Left + Right, Top + Bottom);

    public static implicit operator Insets(float all) => new(all);
}

/// The part of its parent that an element holds on to, each side from 0 (left, top) to 1 (right, bottom).
/// Where the part has an extent, the element stretches with it.
public readonly record struct Anchor(Vector2 Min, Vector2 Max)
{
    public static readonly Anchor TopLeft = At(0, 0);
    public static readonly Anchor Top = At(0.5f, 0);
    public static readonly Anchor TopRight = At(1, 0);
    public static readonly Anchor Left = At(0, 0.5f);
    public static readonly Anchor Centre = At(0.5f, 0.5f);
    public static readonly Anchor Right = At(1, 0.5f);
    public static readonly Anchor BottomLeft = At(0, 1);
    public static readonly Anchor Bottom = At(0.5f, 1);
    public static readonly Anchor BottomRight = At(1, 1);
    public static readonly Anchor Stretch = new(Vector2.Zero, Vector2.One);
    public static readonly Anchor StretchTop = new(Vector2.Zero, Vector2.UnitX);
    public static readonly Anchor StretchBottom = new(Vector2.UnitY, Vector2.One);
    public static readonly Anchor StretchLeft = new(Vector2.Zero, Vector2.UnitY);

    /// A row across the middle, as wide as the parent.
    public static readonly Anchor StretchMiddle = new(new Vector2(0, 0.5f), new Vector2(1, 0.5f));

    public Vector2 Middle => (Min + Max) / 2;

    public bool StretchesX => Max.X > Min.X;

    public bool StretchesY => Max.Y > Min.Y;

    public static Anchor At(float x, float y) => new(new Vector2(x, y), new Vector2(x, y));
}
