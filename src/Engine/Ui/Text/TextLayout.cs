using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Scurry.Engine;

/// One letter as it stands in a text.
public struct Glyph
{
    public Rune Letter;
    public IFont? Font;
    public ushort Index;

    /// The middle of the letter on its baseline, counted from the label's pivot.
    public Vector2 Position;

    /// Degrees, clockwise, about Position.
    public float Angle;
    public float Advance;
    public int Line;

    /// Its place in the text without tags.
    public int TextIndex;

    /// From a colour tag; else the label's own.
    public Colour? Colour;

    public readonly bool IsVisible => !Rune.IsWhiteSpace(Letter);
}

/// A text broken into lines, every letter in its place.
public sealed class TextLayout
{
    private readonly List<Glyph> _glyphs;
    private readonly List<float> _lineWidths;

    private TextLayout(TextStyle style, LineBreaker lines) => (Style, _glyphs, _lineWidths) = (style, lines.Glyphs, lines.Widths);

    public TextStyle Style { get; }

    /// Letters may be moved and turned here by Label.Shaping.
    public Span<Glyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    public int LineCount => _lineWidths.Count;

    public float LineHeight => Style.Size * Style.LineHeight;

    public Vector2 Size => new(_lineWidths.Count > 0 ? _lineWidths.Max() : 0, LineCount * LineHeight);

    /// Lines break at spaces when they grow wider than the room, and inside a word only when it alone is too wide.
    public static TextLayout Break(string text, TextStyle style, float room = float.PositiveInfinity, bool hasTags = true)
    {
        var lines = new LineBreaker(room);
        foreach (var (letter, colour, index) in TextTags.Read(text, hasTags))
        {
            if (letter.Value != '\r' && !IsJoiner(letter))
                lines.Add(Make(letter, style, colour, index));
        }

        lines.EndLine();
        return new TextLayout(style, lines);
    }

    /// Puts the letters into a rectangle; the parts run from 0 (left, top) to 1 (right, bottom).
    public void Align(Rect into, Vector2 parts)
    {
        float top = into.Y + (into.Height - Size.Y) * parts.Y;
        var font = Fonts.Of(Style.Weight).FirstOrDefault();
        float middle = font == null ? 0.3f : (font.Ascent - font.Descent) / 2;

        // Capitals and digits look centred when their middle, not that of the whole font, is.
        float baseline = top + LineHeight / 2 + Style.Size * MathF.Min(middle, 0.345f);
        foreach (ref var glyph in Glyphs)
        {
            float left = into.X + (into.Width - _lineWidths[glyph.Line]) * parts.X;
            glyph.Position = new Vector2(glyph.Position.X + left, baseline + glyph.Line * LineHeight);
        }
    }

    /// Stands between the parts of some emojis, or says that one is coloured, and has no shape of its own.
    private static bool IsJoiner(Rune letter) => letter.Value is 0x200d or (>= 0xfe00 and <= 0xfe0f);

    private static Glyph Make(Rune letter, TextStyle style, Colour? colour, int index)
    {
        var font = Fonts.For(letter, style.Weight);
        ushort shape = font?.Glyph(letter) ?? 0;
        float advance = font?.Advance(shape) ?? 0.55f;
        if (style.Tabular && font is FontFile own && letter.Value is >= '0' and <= '9')
            advance = own.WidestDigit;

        return new Glyph
        {
            Letter = letter,
            Font = font,
            Index = shape,
            Advance = (advance + style.Spacing) * style.Size,
            Colour = colour,
            TextIndex = index,
        };
    }
}
