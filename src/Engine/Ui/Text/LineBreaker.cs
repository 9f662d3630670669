using System.Runtime.InteropServices;

namespace Scurry.Engine;

/// Takes the letters of a text one after another and sets them side by side, on a new line where the room ends.
internal sealed class LineBreaker(float room)
{
    private float _x;
    private int _lineStart;
    private int _wordStart;

    public List<Glyph> Glyphs { get; } = [];

    /// Of the lines that have ended, without the spaces at which they were broken.
    public List<float> Widths { get; } = [];

    public void Add(Glyph glyph)
    {
        bool endsLine = glyph.Letter.Value == '\n';
        if (endsLine)
            glyph.Advance = 0;

        if (glyph.IsVisible && _x + glyph.Advance > room + 0.01f && Glyphs.Count > _lineStart)
            Wrap();

        glyph.Line = Widths.Count;
        glyph.Position.X = _x + glyph.Advance / 2;
        _x += glyph.Advance;
        Glyphs.Add(glyph);
        if (!glyph.IsVisible)
            _wordStart = Glyphs.Count;

        if (endsLine)
            EndLine();
    }

    public void EndLine()
    {
        Widths.Add(_x);
        _lineStart = Glyphs.Count;
        _x = 0;
    }

    /// The word that has begun goes down to the new line. One that fills a whole line is broken in two.
    private void Wrap()
    {
        int from = _wordStart > _lineStart ? _wordStart : Glyphs.Count;
        float left = from < Glyphs.Count ? Left(Glyphs[from]) : _x;
        Widths.Add(WidthUntil(from));
        _lineStart = from;
        _x -= left;

        foreach (ref var glyph in CollectionsMarshal.AsSpan(Glyphs)[from..])
        {
            glyph.Line = Widths.Count;
            glyph.Position.X -= left;
        }
    }

    private float WidthUntil(int end)
    {
        int last = Glyphs.FindLastIndex(end - 1, end - _lineStart, static glyph => glyph.IsVisible);
        return last < 0 ? 0 : Left(Glyphs[last]) + Glyphs[last].Advance;
    }

    private static float Left(Glyph glyph) => glyph.Position.X - glyph.Advance / 2;
}
