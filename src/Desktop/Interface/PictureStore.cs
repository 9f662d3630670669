using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// The pictures of assets/Pictures, each read once.
internal sealed class PictureStore(Assets assets) : IDisposable
{
    private readonly Dictionary<string, SKImage?> _pictures = [];
    private readonly Dictionary<SKImage, SKRect> _painted = [];

    public SKImage? Find(string name)
    {
        if (name == "")
            return null;

        if (!_pictures.TryGetValue(name, out var picture))
            _pictures[name] = picture = Load(name);

        return picture;
    }

    /// Without the clear margins, which some pictures have; in parts of the whole.
    public SKRect PaintedPart(SKImage picture)
    {
        if (!_painted.TryGetValue(picture, out var part))
            _painted[picture] = part = Measure(picture);

        return part;
    }

    public void Dispose()
    {
        foreach (var picture in _pictures.Values)
            picture?.Dispose();
    }

    private static SKRect Measure(SKImage picture)
    {
        using var bitmap = SKBitmap.FromImage(picture);
        var pixels = bitmap.Pixels;
        var painted = SKRectI.Empty;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].Alpha <= byte.MaxValue / 2)
                continue;

            var pixel = SKRectI.Create(i % bitmap.Width, i / bitmap.Width, 1, 1);
            painted = painted.IsEmpty ? pixel : SKRectI.Union(painted, pixel);
        }

        return new SKRect(
            (float)painted.Left / bitmap.Width,
            (float)painted.Top / bitmap.Height,
            (float)painted.Right / bitmap.Width,
            (float)painted.Bottom / bitmap.Height);
    }

    private SKImage? Load(string name)
    {
        if (assets.Read($"Pictures/{name}") is { } bytes && SKImage.FromEncodedData(bytes) is { } encoded)
        {
            // Decoded now: a picture that is first read while it is drawn would halt the frame each time.
            using (encoded)
                return encoded.ToRasterImage(ensurePixelData: true);
        }

        Log.Warning($"There is no picture \"{name}\".");
        return null;
    }
}
