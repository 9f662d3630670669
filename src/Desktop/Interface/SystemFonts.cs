/*
 * Finds a bold font of the system for a letter and wraps it for the engine, remembering each
 * answer.
 */
using System.Text;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Looks up what other fonts the player's system has for a letter.
internal sealed class SystemFonts
{
    private readonly Dictionary<Rune, SystemFont?> _found = [];

    public IFont? Find(Rune letter)
    {
        // A failed search is remembered as null too, so it is not repeated.
        if (!_found.TryGetValue(letter, out var font))
        {
            font = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, letter.Value) is { } typeface ? new SystemFont(typeface) : null;
            _found[letter] = font;
        }

        return font;
    }
}

internal sealed class SystemFont(SKTypeface typeface) : IFont
{
    private const float MeasuredSize = 100;

    private readonly SKFont _font = new(typeface, MeasuredSize) { Hinting = SKFontHinting.None };

    public SKTypeface Typeface => typeface;

    public ushort Glyph(Rune letter) => _font.GetGlyph(letter.Value);

    /// <summary>
    /// Per unit of text size: 60 wide at size 100 gives 0.6, which callers multiply by their size.
    /// </summary>
    public float Advance(ushort glyph) => _font.GetGlyphWidths([glyph])[0] / MeasuredSize;
}
