using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// The pictures of assets/Pictures, each read once.
internal sealed class PictureStore(Assets assets) : IDisposable
{
    private readonly Dictionary<string, SKImage?> _pictures = [];

    public SKImage? Find(string name)
    {
        if (name == "")
            return null;

        if (!_pictures.TryGetValue(name, out var picture))
            _pictures[name] = picture = Load(name);

        return picture;
    }

    public void Dispose()
    {
        foreach (var picture in _pictures.Values)
            picture?.Dispose();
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
