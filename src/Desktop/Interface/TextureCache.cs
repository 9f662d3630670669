using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// A painted element, or several in one, kept on the graphics card.
internal sealed class Texture(SKImage image, Vector2 corner, float scale) : IDisposable
{
    public SKImage Image { get; } = image;

    /// Where its first pixel lies, counted from the element's corner.
    public Vector2 Corner { get; } = corner;

    /// Pixels for each design pixel.
    public float Scale { get; } = scale;

    public int LastUsed { get; set; }

    public bool IsShared { get; set; }

    public bool IsGone { get; private set; }

    public long Bytes { get; } = 4L * image.Width * image.Height;

    public void Dispose()
    {
        IsGone = true;
        Image.Dispose();
    }
}

/// Keeps what was painted. Painting happens in memory, so that the graphics card, or what stands in for it,
/// never has to prepare anything but the copying of pictures.
internal sealed class TextureCache(GRContext? graphics, ElementPainter painter) : IDisposable
{
    private const long MostBytes = 16L << 20;
    private const int LongestUnused = 1800;
    private const int LongestSpareMilliseconds = 2000;
    private const int LargestSide = 4096;

    private readonly Dictionary<(object Look, float Scale), Texture> _shared = [];
    private readonly List<Texture> _all = [];

    public int Frame { get; private set; }

    /// What no longer fits goes, longest unused first. Texts that nobody has seen for a while go anyway.
    public void NextFrame()
    {
        if (++Frame % 60 != 0)
            return;

        _all.RemoveAll(static texture => texture.IsGone);
        long bytes = _all.Sum(static texture => texture.Bytes);
        foreach (var texture in _all.Where(texture => texture.LastUsed < Frame - 60).OrderBy(static texture => texture.LastUsed).ToArray())
        {
            if (bytes <= MostBytes && (texture.IsShared || texture.LastUsed > Frame - LongestUnused))
                continue;

            bytes -= texture.Bytes;
            texture.Dispose();
        }

        // Skia holds on to what was let go, in case something of the same size comes.
        graphics?.PurgeUnusedResources(LongestSpareMilliseconds);
        _all.RemoveAll(static texture => texture.IsGone);
        foreach (var (key, _) in _shared.Where(static entry => entry.Value.IsGone).ToArray())
            _shared.Remove(key);
    }

    public Texture? Get(UiElement element, float scale)
    {
        object? look = ElementPainter.Describe(element);
        if (look != null && _shared.TryGetValue((look, scale), out var shared))
            return shared;

        var texture = Make(ElementPainter.BoundsOf(element), scale, isForCard: false, (canvas, origin) =>
        {
            canvas.SetMatrix(origin.ToSkia());
            painter.Paint(canvas, element);
        });
        if (texture != null && look != null)
        {
            texture.IsShared = true;
            _shared[(look, scale)] = texture;
        }

        return texture;
    }

    /// A picture of several elements, put together from their textures. Its origin lies as far beside a whole pixel as it
    /// does on the screen, so that every part falls on the very pixels it had when it was drawn alone.
    public Texture? Compose(SKRect bounds, float scale, Vector2 origin, Action<SKCanvas, Matrix3x2> paint) =>
        Make(bounds, scale, isForCard: true, paint, new Vector2(origin.X - MathF.Floor(origin.X), origin.Y - MathF.Floor(origin.Y)));

    public void Dispose()
    {
        foreach (var texture in _all)
            texture.Dispose();
    }

    private Texture? Make(SKRect bounds, float scale, bool isForCard, Action<SKCanvas, Matrix3x2> paint, Vector2 beside = default)
    {
        var pixels = SKRectI.Create(
            (int)MathF.Floor(bounds.Left * scale), (int)MathF.Floor(bounds.Top * scale),
            (int)MathF.Ceiling(bounds.Width * scale) + 2, (int)MathF.Ceiling(bounds.Height * scale) + 2);
        if (bounds.IsEmpty || pixels.Width > LargestSide || pixels.Height > LargestSide)
            return null;

        var info = new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = isForCard && graphics != null ? SKSurface.Create(graphics, true, info) : SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Clear();
        paint(canvas, new Matrix3x2(scale, 0, 0, scale, beside.X - pixels.Left, beside.Y - pixels.Top));

        var image = surface.Snapshot();
        if (graphics != null && !isForCard)
        {
            using var painted = image;
            image = painted.ToTextureImage(graphics);
        }

        var texture = new Texture(image, new Vector2(pixels.Left, pixels.Top) - beside, scale) { LastUsed = Frame };
        _all.Add(texture);
        return texture;
    }
}
