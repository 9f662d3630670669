/*
 * Draws the visible glyphs of a layout in passes: the shadow, the outline twice, then the fill
 * once for each colour. Blob gathers the glyphs of a pass into one run for each font, and Place
 * turns the layout's positions into Skia's. Bounds estimates the space from the style without
 * drawing anything, so whatever makes Paint reach further has to be allowed for there as well.
 */
using System.Runtime.CompilerServices;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Draws letters where the layout has put them.
internal sealed class TextPainter
{
    /// <summary>
    /// Each font file is decoded once, and the table does not keep a font alive that nobody else
    /// holds.
    /// </summary>
    private readonly ConditionalWeakTable<FontFile, SKTypeface> _faces = [];

    /// Around all letters with outline and shadow, counted like their places.
    public static SKRect Bounds(TextLayout text)
    {
        var bounds = SKRect.Empty;
        foreach (var glyph in text.Glyphs)
        {
            if (!glyph.IsVisible)
                continue;

            // Turned letters stay within the circle around them.
            float size = text.Style.Size, reach = glyph.Angle == 0 ? glyph.Advance / 2 + size * 0.08f : size;
            // An upright letter reaches one size above its baseline and 0.35 below: at size 40 and
            // y 100, from 60 to 114.
            var box = new SKRect(glyph.Position.X - reach, glyph.Position.Y - size, glyph.Position.X + reach, glyph.Position.Y + size * (glyph.Angle == 0 ? 0.35f : 1));
            bounds = bounds.IsEmpty ? box : SKRect.Union(bounds, box);
        }

        var style = text.Style;
        // The outline reaches out by its width and its second copy lies 0.55 lower, 1.55 in all,
        // hence the 1.6. Three times the softness covers the blur.
        float around = style.Size * (style.OutlineWidth * 1.6f + style.ShadowSoftness * 3 + style.ShadowOffset.Length()) + 2;
        if (!bounds.IsEmpty)
            bounds.Inflate(around, around);

        return bounds;
    }

    public void Paint(SKCanvas canvas, TextLayout text, Colour colour)
    {
        var style = text.Style;
        float size = style.Size, outline = style.Outline.A > 0 ? style.OutlineWidth * size : 0;
        // Null when no glyph can be drawn, as for an empty text.
        using var everything = Blob(text, static _ => true);
        if (everything == null)
            return;

        if (style.Shadow.A > 0)
        {
            // As wide as the outline, so that the shadow belongs to the outlined letter and not
            // just to its fill.
            using var shadow = Pen(style.Shadow, outline);
            if (style.ShadowSoftness > 0)
                shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.ShadowSoftness * size);

            canvas.DrawText(everything, style.ShadowOffset.X * size, style.ShadowOffset.Y * size, shadow);
        }

        if (outline > 0)
        {
            // A second time, lower: the letters stand on a thick base.
            using var pen = Pen(style.Outline, outline);
            canvas.DrawText(everything, 0, outline * 0.55f, pen);
            canvas.DrawText(everything, 0, 0, pen);
        }

        foreach (var own in OwnColours(text))
        {
            // Null stands for the glyphs without a colour of their own, which take the one passed
            // in.
            using var part = Blob(text, glyph => glyph.Colour == own);
            using var fill = new SKPaint { Color = (own ?? colour).ToSkia(), IsAntialias = true };
            // OwnColours counts invisible glyphs too, so a colour may have nothing to draw.
            if (part != null)
                canvas.DrawText(part, 0, 0, fill);
        }
    }

    private static HashSet<Colour?> OwnColours(TextLayout text)
    {
        var colours = new HashSet<Colour?>();
        foreach (var glyph in text.Glyphs)
            colours.Add(glyph.Colour);

        return colours;
    }

    /// <summary>
    /// A stroke lies half inside the letter, so the width is doubled to reach the full outline
    /// outside.
    /// </summary>
    private static SKPaint Pen(Colour colour, float outline) => new()
    {
        Color = colour.ToSkia(),
        IsAntialias = true,
        Style = SKPaintStyle.StrokeAndFill,
        StrokeWidth = outline * 2,
        StrokeJoin = SKStrokeJoin.Round,
    };

    private SKTextBlob? Blob(TextLayout text, Func<Glyph, bool> wanted)
    {
        using var builder = new SKTextBlobBuilder();
        var glyphs = text.Glyphs.ToArray().Where(glyph => glyph.IsVisible && glyph.Font != null && wanted(glyph));
        foreach (var run in glyphs.GroupBy(static glyph => glyph.Font!))
        {
            using var font = new SKFont(Face(run.Key), text.Style.Size)
            {
                Subpixel = true,
                Hinting = SKFontHinting.None,
                Edging = SKFontEdging.Antialias,
            };
            var letters = run.ToArray();
            builder.AddRotationScaleRun([.. letters.Select(static glyph => glyph.Index)], font, [.. letters.Select(glyph => Place(glyph, text.Style.Size))]);
        }

        return builder.Build();
    }

    private static SKRotationScaleMatrix Place(Glyph glyph, float size)
    {
        // In the middle of its room, which can be wider than the letter itself.
        float half = glyph.Font!.Advance(glyph.Index) * size / 2;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(glyph.Angle));
        // The glyph's position is the middle of its baseline, while Skia wants the start, so this
        // steps back half the advance along the turned line. At 90 degrees, with a half of 10,
        // (100, 50) becomes (100, 40).
        return new SKRotationScaleMatrix(cos, sin, glyph.Position.X - half * cos, glyph.Position.Y - half * sin);
    }

    /// <summary>
    /// A font that is not a SystemFont has to be a FontFile, or the cast throws.
    /// </summary>
    private SKTypeface Face(IFont font) => font is SystemFont foreign ? foreign.Typeface : _faces.GetValue((FontFile)font, static file =>
    {
        using var data = SKData.CreateCopy(file.Bytes);
        return SKTypeface.FromData(data) ?? throw new InvalidDataException($"The font {file.Name} cannot be drawn.");
    });
}
