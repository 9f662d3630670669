/*
 * Paints a panel in layers from back to front: the tails of a ribbon, a blurred shadow, the lip,
 * the edge, the face in bands of colour and, if the style asks for it, the gloss. The outer Paint
 * derives the rectangle and the corner radius from the panel, and the inner one lays down the
 * layers, each partly hiding the one before, so their order matters. All coordinates count from
 * the panel's upper left corner. Shadow and lip reach beyond the panel, and Overhang has to allow
 * for that when either is changed.
 */
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Paints panels and ribbons: thick, round, with light from above.
internal static class SurfacePainter
{
    /// <summary>
    /// Given to Skia as the blur's sigma. Overhang adds three of them, 27 units, beyond which a
    /// blur has all but faded.
    /// </summary>
    private const float ShadowBlur = 9;
    /// <summary>
    /// Counted inwards from the panel's end. The band starts 60 in from that end, so 90 of each
    /// tail lie beneath it.
    /// </summary>
    private const float RibbonTail = 150;

    private static readonly SKColor _shadow = new(0x1a, 0x0b, 0x45, 100);

    /// How far the surface reaches beyond its rectangle.
    public static float Overhang(PanelStyle style) => style.Depth > 0 ? style.Depth + 7 + 3 * ShadowBlur : 2;

    public static void Paint(SKCanvas canvas, Panel panel)
    {
        var face = new SKRect(0, 0, panel.Width, panel.Height);
        if (panel is Ribbon)
        {
            // Before the band, which then covers the inner ends of the tails.
            PaintTails(canvas, face);
            face.Inflate(-60, 0);
        }

        // No more than half the shorter side: a panel of 400 by 80 with a radius of 60 gets 40, a
        // full half circle at each end.
        Paint(canvas, face, Math.Min(panel.Radius, Math.Min(face.Width, face.Height) / 2), panel.Style);
    }

    private static void Paint(SKCanvas canvas, SKRect face, float radius, PanelStyle style)
    {
        if (style.Depth > 0 && style.Lip.A > 0)
        {
            using var shadow = new SKPaint { Color = _shadow, IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur) };
            var below = face;
            below.Offset(0, style.Depth + 7);
            canvas.DrawRoundRect(below, radius, radius, shadow);
        }

        // As tall as the face plus the depth. The edge is painted over it next, which leaves the
        // lower strip in sight as the panel's thickness.
        var lip = face;
        lip.Bottom += style.Depth;
        Fill(canvas, lip, radius, style.Lip);
        Fill(canvas, face, radius, style.Edge);

        // The radius shrinks with the rectangle, so that the edge keeps its width around the
        // corners. The rectangle is a copy, and the caller's stays as it was.
        face.Inflate(-style.EdgeWidth, -style.EdgeWidth);
        radius = Math.Max(1, radius - style.EdgeWidth);
        // The edge can use up a small panel entirely, and then there is no face to paint.
        if (face.Width <= 0 || face.Height <= 0)
            return;

        PaintFace(canvas, face, radius, style.Top.ToSkia(), style.Bottom.ToSkia());

        if (style.Gloss)
            PaintGloss(canvas, face, radius);
    }

    /// From top to bottom in bands of one shade each: on a popup ten times as fast as a real gradient, and the same to see.
    private static void PaintFace(SKCanvas canvas, SKRect face, float radius, SKColor top, SKColor bottom)
    {
        // One band for each step of the colour channel that changes most: from red 200 to red 180,
        // with green and blue alike, makes 21 bands. Alpha is mixed too but adds no bands.
        int shades = 1 + Math.Max(Math.Abs(top.Red - bottom.Red), Math.Max(Math.Abs(top.Green - bottom.Green), Math.Abs(top.Blue - bottom.Blue)));
        using var shape = new SKRoundRect(face, radius);
        using var paint = new SKPaint();
        canvas.Save();
        // The bands are plain rectangles, and this clip alone gives them the round, smooth
        // corners.
        canvas.ClipRoundRect(shape, antialias: true);
        for (int i = 0; i < shades; i++)
        {
            // A single band would divide zero by zero. Otherwise the first band has exactly the
            // top colour and the last exactly the bottom one.
            float part = shades == 1 ? 0 : i / (shades - 1f);
            paint.Color = new SKColor(
                Mix(top.Red, bottom.Red, part), Mix(top.Green, bottom.Green, part),
                Mix(top.Blue, bottom.Blue, part), Mix(top.Alpha, bottom.Alpha, part));
            // Each band ends where the next begins, as both work out the border by the same
            // formula, so no gap opens between them.
            canvas.DrawRect(new SKRect(face.Left, face.Top + face.Height * i / shades, face.Right, face.Top + face.Height * (i + 1) / shades), paint);
        }

        canvas.Restore();
    }

    private static byte Mix(byte from, byte to, float part) => (byte)MathF.Round(float.Lerp(from, to, part));

    /// A soft light along the upper rim, and a reflection on the upper half.
    private static void PaintGloss(SKCanvas canvas, SKRect face, float radius)
    {
        canvas.Save();
        // Cuts off the outer half of the rim's stroke, so that light falls only inside the face.
        using (var shape = new SKRoundRect(face, radius))
            canvas.ClipRoundRect(shape, antialias: true);

        using (var rim = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 7,
            Color = SKColors.White.WithAlpha(110),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2),
        })
        {
            // Pushes the lower side of the outline 30 below the face, where the clip hides it. The
            // rim shows along the top and the sides, not at the bottom.
            var around = face;
            around.Bottom += 30;
            canvas.DrawRoundRect(around, radius, radius, rim);
        }

        // For a face 100 high this runs from 9 to 43 below its top. Being 34 high, it gets ends
        // with a radius of 17.
        var light = new SKRect(
            face.Left + radius * 0.42f, face.Top + face.Height * 0.09f,
            face.Right - radius * 0.42f, face.Top + face.Height * 0.43f);
        using (var paint = Gradient(light, SKColors.White.WithAlpha(150), SKColors.White.WithAlpha(25)))
            canvas.DrawRoundRect(light, light.Height / 2, light.Height / 2, paint);

        canvas.Restore();
    }

    private static void PaintTails(SKCanvas canvas, SKRect whole)
    {
        const float Top = 34, Notch = 46;
        float height = whole.Height * 0.84f, middle = whole.MidX;
        using var paint = new SKPaint { Color = new SKColor(0xb8, 0x1a, 0x4d), IsAntialias = true };
        foreach (int side in new[] { -1, 1 })
        {
            // For a width of 600 the right tail runs from 450 to 600 and its notch reaches in to
            // 554; the left one mirrors it from 150 to 0, with the notch at 46.
            float end = middle + side * whole.Width / 2, start = end - side * RibbonTail;
            using var builder = new SKPathBuilder();
            builder.MoveTo(start, Top);
            builder.LineTo(end, Top);
            builder.LineTo(end - side * Notch, Top + height / 2);
            builder.LineTo(end, Top + height);
            builder.LineTo(start, Top + height);
            builder.Close();
            using var tail = builder.Detach();
            canvas.DrawPath(tail, paint);
        }
    }

    private static void Fill(SKCanvas canvas, SKRect rect, float radius, Colour colour)
    {
        if (colour.A <= 0)
            return;

        using var paint = new SKPaint { Color = colour.ToSkia(), IsAntialias = true };
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }

    /// <summary>
    /// The caller disposes the paint. The colours run straight down, so the horizontal place of
    /// both points does not matter.
    /// </summary>
    private static SKPaint Gradient(SKRect rect, SKColor top, SKColor bottom) => new()
    {
        IsAntialias = true,
        IsDither = true,
        Shader = SKShader.CreateLinearGradient(new SKPoint(0, rect.Top), new SKPoint(0, rect.Bottom), [top, bottom], SKShaderTileMode.Clamp),
    };
}
