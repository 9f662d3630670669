/*
 * Reads a TrueType font's big-endian tables into what layout asks for: the glyph of a letter, and
 * widths as parts of the font size. The constructor does all the parsing: it finds tables by tag,
 * fills the advances, then the letter map from the cmap subtables. After that, Glyph and Advance
 * are plain lookups.
 */
using System.Buffers.Binary;
using System.Text;

namespace Scurry.Engine;

/// What layout must know of a font: which glyph a letter has, and how wide it is.
public interface IFont
{
    /// 0 when the font lacks the letter.
    ushort Glyph(Rune letter);

    /// A part of the font size.
    float Advance(ushort glyph);
}

/// A TrueType font that comes with the game.
/// Reading it here, and not from whoever draws, makes every layout the same with and without a window.
public sealed class FontFile : IFont
{
    private readonly Dictionary<int, ushort> _glyphs = [];
    private readonly ushort[] _advances;
    private readonly float _unitsPerEm;

    public FontFile(string name, byte[] bytes)
    {
        // Table reads Bytes and names the font in its error, so both are set before the first
        // lookup.
        Name = name;
        Bytes = bytes;
        int head = Table("head"), hhea = Table("hhea"), hmtx = Table("hmtx");
        _unitsPerEm = U16(head + 18);
        Ascent = I16(hhea + 4) / _unitsPerEm;
        // The font counts below the baseline as negative, so the sign is turned: -250 of 1000
        // units gives 0.25.
        Descent = -I16(hhea + 6) / _unitsPerEm;
        _advances = new ushort[U16(hhea + 34)];
        for (int i = 0; i < _advances.Length; i++)
            _advances[i] = U16(hmtx + i * 4);

        ReadLetters(Table("cmap"));
        // Needs the advances and the letter map, so it comes last.
        WidestDigit = Enumerable.Range('0', 10).Max(digit => Advance(Glyph(new Rune(digit))));
    }

    public string Name { get; }

    public byte[] Bytes { get; }

    /// All lengths are parts of the font size.
    public float Ascent { get; }

    public float Descent { get; }

    public float WidestDigit { get; }

    public ushort Glyph(Rune letter) => _glyphs.GetValueOrDefault(letter.Value);

    /// <summary>
    /// Glyphs past the stored advances share the last one: with 3 entries, glyph 10 takes entry 2.
    /// </summary>
    public float Advance(ushort glyph) => _advances[Math.Min(glyph, _advances.Length - 1)] / _unitsPerEm;

    /// <summary>
    /// Walks the directory, 16 bytes an entry from byte 12; the result counts from the start of the
    /// file.
    /// </summary>
    private int Table(string tag)
    {
        int count = U16(4);
        for (int at = 12; at < 12 + count * 16; at += 16)
        {
            if (Encoding.ASCII.GetString(Bytes, at, 4) == tag)
                return (int)U32(at + 8);
        }

        throw new InvalidDataException($"The font {Name} has no table \"{tag}\".");
    }

    private void ReadLetters(int cmap)
    {
        int count = U16(cmap + 2);
        for (int i = 0; i < count; i++)
        {
            // Counted from the start of cmap. Where subtables share a letter the later one wins,
            // and other formats are skipped.
            int at = cmap + (int)U32(cmap + 4 + i * 8 + 4);
            switch (U16(at))
            {
                case 4:
                    ReadRanges(at);
                    break;
                case 12:
                    ReadGroups(at);
                    break;
            }
        }
    }

    /// The table for letters below 65536.
    private void ReadRanges(int at)
    {
        int doubled = U16(at + 6);
        // Four parallel arrays of two-byte entries, with two bytes of padding between ends and
        // starts.
        int ends = at + 14, starts = ends + doubled + 2, deltas = starts + doubled, offsets = deltas + doubled;
        for (int i = 0; i < doubled; i += 2)
        {
            int offset = U16(offsets + i);
            for (int letter = U16(starts + i); letter <= U16(ends + i) && letter != 0xffff; letter++)
            {
                int glyph = letter;
                // A nonzero offset counts from its own place in the array; a 0 found there leaves
                // the letter out of the map.
                if (offset != 0 && (glyph = U16(offsets + i + offset + 2 * (letter - U16(starts + i)))) == 0)
                    continue;

                // The sum wraps at 65536: letter 65 with delta 65500 gives glyph 29.
                _glyphs[letter] = (ushort)(glyph + U16(deltas + i));
            }
        }
    }

    private void ReadGroups(int at)
    {
        uint count = U32(at + 12);
        for (int group = at + 16; group < at + 16 + count * 12; group += 12)
        {
            uint first = U32(group), last = U32(group + 4), glyph = U32(group + 8);
            // Glyphs run on with the letters: a group from letter 100 at glyph 7 gives letter 102
            // glyph 9.
            for (uint letter = first; letter <= last; letter++)
                _glyphs[(int)letter] = (ushort)(glyph + letter - first);
        }
    }

    private ushort U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(Bytes.AsSpan(at));

    private short I16(int at) => BinaryPrimitives.ReadInt16BigEndian(Bytes.AsSpan(at));

    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(Bytes.AsSpan(at));
}
