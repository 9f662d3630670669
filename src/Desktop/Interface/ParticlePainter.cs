/*
 * Draws the particles of an emitter in batches, one for each sprite. Find makes a small square
 * image of a sprite once and keeps it until Dispose; Place and Tint work out where each particle
 * lies and how it is coloured from its state and the emitter's style. The three lists given to
 * DrawAtlas run side by side, one entry for each particle.
 */
using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Draws all pieces of an emitter that share a picture at once.
internal sealed class ParticlePainter(PictureStore pictures, GRContext? graphics) : IDisposable
{
    /// <summary>
    /// Sprites are stretched to this square whatever their shape; Place divides by it again, so it
    /// sets sharpness, not size.
    /// </summary>
    private const int PieceSide = 64;

    private static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    private readonly Dictionary<string, SKImage?> _pieces = [];
    private readonly SKPaint _paint = new();

    public void Draw(SKCanvas canvas, Emitter emitter, Matrix3x2 place, float alpha)
    {
        var particles = emitter.Particles;
        if (particles.IsEmpty)
            return;

        canvas.Save();
        canvas.SetMatrix(place.ToSkia());
        // Sprites follow each other in the order in which they first appear, so particles of
        // different sprites do not keep their order among themselves.
        foreach (var group in particles.ToArray().GroupBy(static particle => particle.Sprite))
        {
            if (Find(group.Key) is not { } piece)
                continue;

            var all = group.ToArray();
            var whole = SKRect.Create(piece.Width, piece.Height);
            canvas.DrawAtlas(
                piece,
                [.. all.Select(_ => whole)],
                [.. all.Select(particle => Place(particle, emitter.Style, piece.Width))],
                [.. all.Select(particle => Tint(particle, emitter.Style, alpha))],
                SKBlendMode.Modulate,
                _smooth,
                _paint);
        }

        canvas.Restore();
    }

    public void Dispose()
    {
        foreach (var piece in _pieces.Values)
            piece?.Dispose();

        _paint.Dispose();
    }

    private static SKRotationScaleMatrix Place(Particle particle, ParticleStyle style, int side)
    {
        // Grows from FirstSize to full size in the first quarter, then changes to LastSize by the
        // end. With a FirstSize of 0.5, a Part of 0.125 gives 0.75.
        float grown = particle.Part < 0.25f ? float.Lerp(style.FirstSize, 1, particle.Part * 4) : float.Lerp(1, style.LastSize, (particle.Part - 0.25f) / 0.75f);
        // A size of 32 on a side of 64 gives 0.5. Fluttering shrinks it to 0.55 of that when Turn
        // is 0.
        float scale = particle.Size * grown / side * (style.Flutters ? 0.55f + 0.45f * MathF.Abs(particle.Turn) : 1);
        // The last two numbers are the anchor, so the piece turns about its middle, which lies on
        // Position.
        return SKRotationScaleMatrix.Create(
            scale, float.DegreesToRadians(particle.Angle), particle.Position.X, particle.Position.Y, side / 2f, side / 2f);
    }

    /// Paper shows a darker side when it turns over.
    private static SKColor Tint(Particle particle, ParticleStyle style, float alpha)
    {
        // With FadesFrom at 0.6, a Part of 0.8 gives 0.5. When FadesFrom is 1, the first case
        // holds up to the end and nothing is divided by zero.
        float faded = particle.Part <= style.FadesFrom ? 1 : (1 - particle.Part) / (1 - style.FadesFrom);
        float light = style.Flutters && particle.Turn < 0 ? 0.72f : 1;
        var colour = particle.Colour;
        return new Colour(colour.R * light, colour.G * light, colour.B * light, colour.A * faded * alpha).ToSkia();
    }

    private SKImage? Find(string sprite)
    {
        if (_pieces.TryGetValue(sprite, out var piece))
            return piece;

        var info = new SKImageInfo(PieceSide, PieceSide, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Clear();
        if (sprite == "")
        {
            using var paper = new SKPaint { Color = SKColors.White, IsAntialias = true };
            surface.Canvas.DrawRoundRect(6, 16, PieceSide - 12, PieceSide - 32, 6, 6, paper);
        }
        else if (pictures.Find(sprite) is { } picture)
        {
            surface.Canvas.DrawImage(picture, SKRect.Create(PieceSide, PieceSide), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        }

        var image = surface.Snapshot();
        if (graphics != null)
        {
            using var painted = image;
            // The copy for the graphics card replaces the one in memory, which is disposed at the
            // end of this block.
            image = painted.ToTextureImage(graphics);
        }

        // Even an empty result is kept, so the work is done once for each sprite.
        return _pieces[sprite] = image;
    }
}
