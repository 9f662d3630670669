using System.Numerics;

namespace Scurry.Engine;

/// How letters look. Outline and shadow lie outside them, in parts of the font size where they are widths.
public sealed record TextStyle(float Size, Colour Colour)
{
    public TextWeight Weight { get; init; } = TextWeight.Bold;

    public Colour Outline { get; init; } = Colour.Clear;

    /// Of the font size.
    public float OutlineWidth { get; init; } = 0.095f;

    /// Of the outline's own shape, laid under it.
    public Colour Shadow { get; init; } = Colour.Clear;

    public Vector2 ShadowOffset { get; init; } = new(0, 0.06f);

    /// Blur of the shadow, of the font size.
    public float ShadowSoftness { get; init; }

    /// All digits as wide as the widest, so that a counting number doesn't tremble.
    public bool Tabular { get; init; }

    /// Of the font size.
    public float LineHeight { get; init; } = 1.15f;

    /// Added between letters, of the font size.
    public float Spacing { get; init; }

    /// On ribbons.
    public static readonly TextStyle Ribbon = Outlined(84, 0x8c0d38);

    /// Above the parts of a popup.
    public static readonly TextStyle Title = Outlined(62, 0x3a2098);

    public static readonly TextStyle Body = Outlined(46, 0x3a2098) with { Weight = TextWeight.SemiBold, OutlineWidth = 0.07f };

    public static readonly TextStyle Small = Body with { Size = 36 };

    /// Names and values in lists.
    public static readonly TextStyle Row = Outlined(54, 0x2d1690);

    /// Prizes.
    public static readonly TextStyle Prize = Outlined(80, 0x7a3a00) with { Colour = 0xffe14a };

    /// Amounts in the bar at the top.
    public static readonly TextStyle Counter = Outlined(48, 0x1f1560) with { Tabular = true };

    /// On light ground.
    public static readonly TextStyle Dark = new(46, 0x3a2098) { Weight = TextWeight.SemiBold };

    /// White with an outline of this colour, as on everything in the game.
    public static TextStyle Outlined(float size, Colour outline) => new(size, Colour.White) { Outline = outline };
}
