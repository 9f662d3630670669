/*
 * Draws a label's texture on a small offscreen surface in many ways: sharp and smooth, solid and
 * faded, clipped, scaled and turned, then through a layer and as an atlas. Nobody looks at the
 * result; it only matters that the graphics context has met each combination. It has to be the
 * same context that the textures live in.
 */
using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Graphics drivers prepare each way of drawing when it is first used, which can take a tenth of a second.
/// Doing it all on a stamp before the first frame keeps it out of the first popup's motion.
internal static class WarmUp
{
    private const int Side = 64;

    public static void Run(GRContext graphics, TextureCache textures)
    {
        var info = new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(graphics, true, info);
        using var faded = new SKPaint { Color = SKColors.White.WithAlpha(128) };
        using var solid = new SKPaint { Color = SKColors.White };
        var canvas = surface.Canvas;
        var label = new Label("Ready") { Size = new Vector2(Side), Style = TextStyle.Title };
        // Belongs to the cache, so it is not disposed here.
        var piece = textures.Get(label, 1)!.Image;
        foreach (var paint in new[] { solid, faded })
        {
            foreach (var sampling in new[] { new SKSamplingOptions(SKFilterMode.Nearest), new SKSamplingOptions(SKFilterMode.Linear) })
            {
                canvas.DrawImage(piece, 0, 0, sampling, paint);
                // Without this pair, the clip and the turn would pile up from round to round.
                canvas.Save();
                canvas.ClipRect(new SKRect(4, 4, 40, 40));
                canvas.Scale(0.7f);
                canvas.DrawImage(piece, 0.3f, 0, sampling, paint);
                canvas.RotateDegrees(20);
                canvas.DrawImage(piece, 0, 0, sampling, paint);
                canvas.Restore();
            }
        }

        // Only the circle is smoothed; the later draws use the same paint without it.
        solid.IsAntialias = true;
        canvas.DrawCircle(20, 20, 10, solid);
        solid.IsAntialias = false;
        canvas.DrawColor(SKColors.Black.WithAlpha(100), SKBlendMode.SrcOver);
        // The layer is blended back at about half strength when Restore is called.
        canvas.SaveLayer(new SKRect(0, 0, 32, 32), faded);
        canvas.DrawImage(piece, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), solid);
        canvas.Restore();
        canvas.DrawAtlas(
            piece,
            [SKRect.Create(8, 8)],
            [SKRotationScaleMatrix.Create(0.8f, 0.5f, 20, 20, 4, 4)],
            [SKColors.Gold],
            SKBlendMode.Modulate,
            new SKSamplingOptions(SKFilterMode.Linear),
            solid);
        // Hands the work to the driver now, without waiting until it is done.
        graphics.Flush(submit: true, synchronous: false);
    }
}
