using System.Collections.Concurrent;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// The pictures of assets/Pictures, each read once.
internal sealed class PictureStore(Assets assets) : IDisposable
{
    private readonly Dictionary<string, SKImage?> _pictures = [];
    private readonly HashSet<string> _wanted = [];

    /// Asked for while several elements are painted side by side.
    private readonly ConcurrentDictionary<SKImage, SKRect> _painted = [];

    /// It will be drawn soon.
    public void Want(string name)
    {
        if (name != "" && !_pictures.ContainsKey(name))
            _wanted.Add(name);
    }

    /// A new page shows up to twenty at once, which would halt it if they were read one by one.
    public void ReadWanted()
    {
        if (_wanted.Count == 0)
            return;

        foreach (var (name, picture) in _wanted.AsParallel().Select(name => (name, Read(name))).ToArray())
            Keep(name, picture);

        _wanted.Clear();
    }

    public SKImage? Find(string name)
    {
        if (name == "")
            return null;

        return _pictures.TryGetValue(name, out var picture) ? picture : Keep(name, Read(name));
    }

    /// Without the clear margins, which some pictures have; in parts of the whole.
    public SKRect PaintedPart(SKImage picture) => _painted.GetOrAdd(picture, Measure);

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

    private SKImage? Keep(string name, SKImage? picture)
    {
        if (picture == null)
            Log.Warning($"There is no picture \"{name}\".");

        return _pictures[name] = picture;
    }

    private SKImage? Read(string name)
    {
        if (assets.Read($"Pictures/{name}") is { Length: > 0 } bytes && SKImage.FromEncodedData(bytes) is { } encoded)
        {
            // Decoded now: a picture that is first read while it is drawn would halt the frame each time.
            using (encoded)
                return encoded.ToRasterImage(ensurePixelData: true);
        }

        return null;
    }
}
