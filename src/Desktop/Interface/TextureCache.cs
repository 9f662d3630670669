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
    private sealed record Wanted(UiElement Element, SKRectI Room, float Scale)
    {
        public SKImage? Image { get; set; }
    }

    private const long MostBytes = 16L << 20;
    private const int LongestUnused = 1800;
    private const int LongestSpareMilliseconds = 2000;
    private const int LargestSide = 4096;

    private readonly Dictionary<(object Look, float Scale), Texture> _shared = [];
    private readonly List<Texture> _all = [];

    /// By what they look like, or by the element where nothing else can look like it.
    private readonly Dictionary<(object Look, float Scale), Wanted> _wanted = [];

    public int Frame { get; private set; }

    /// What no longer fits goes, longest unused first. Texts that nobody has seen for a while go anyway.
    public void NextFrame()
    {
        foreach (var unused in _wanted.Values)
            unused.Image?.Dispose();

        _wanted.Clear();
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

    /// It will be drawn in this frame.
    public void Want(UiElement element, float scale)
    {
        var key = (ElementPainter.Describe(element) ?? element, scale);
        var room = RoomFor(ElementPainter.BoundsOf(element), scale);
        if (!room.IsEmpty && !_shared.ContainsKey(key))
            _wanted.TryAdd(key, new Wanted(element, room, scale));
    }

    /// A new page has dozens of parts, which would halt the game if they were painted one after the other.
    public void PaintWanted() =>
        Parallel.ForEach(_wanted.Values, wanted => wanted.Image ??= Paint(wanted.Element, wanted.Room, wanted.Scale));

    public Texture? Get(UiElement element, float scale)
    {
        object? look = ElementPainter.Describe(element);
        if (look != null && _shared.TryGetValue((look, scale), out var shared))
            return shared;

        var room = RoomFor(ElementPainter.BoundsOf(element), scale);
        if (room.IsEmpty)
            return null;

        _wanted.Remove((look ?? element, scale), out var wanted);
        var image = wanted?.Image ?? Paint(element, room, scale);
        if (graphics != null)
        {
            using var painted = image;
            image = painted.ToTextureImage(graphics);
        }

        var texture = Keep(image, new Vector2(room.Left, room.Top), scale);
        if (look != null)
        {
            texture.IsShared = true;
            _shared[(look, scale)] = texture;
        }

        return texture;
    }

    /// A picture of several elements, put together from their textures. Its origin lies as far beside a whole pixel as it
    /// does on the screen, so that every part falls on the very pixels it had when it was drawn alone.
    public Texture? Compose(SKRect bounds, float scale, Vector2 origin, Action<SKCanvas, Matrix3x2> paint)
    {
        var room = RoomFor(bounds, scale);
        if (room.IsEmpty)
            return null;

        var beside = new Vector2(origin.X - MathF.Floor(origin.X), origin.Y - MathF.Floor(origin.Y));
        using var surface = graphics != null ? SKSurface.Create(graphics, true, FormOf(room)) : SKSurface.Create(FormOf(room));
        surface.Canvas.Clear();
        paint(surface.Canvas, new Matrix3x2(scale, 0, 0, scale, beside.X - room.Left, beside.Y - room.Top));
        return Keep(surface.Snapshot(), new Vector2(room.Left, room.Top) - beside, scale);
    }

    public void Dispose()
    {
        foreach (var texture in _all)
            texture.Dispose();
    }

    private static SKImageInfo FormOf(SKRectI room) => new(room.Width, room.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// Empty for what is nothing, or too large to be kept.
    private static SKRectI RoomFor(SKRect bounds, float scale)
    {
        var room = SKRectI.Create(
            (int)MathF.Floor(bounds.Left * scale), (int)MathF.Floor(bounds.Top * scale),
            (int)MathF.Ceiling(bounds.Width * scale) + 2, (int)MathF.Ceiling(bounds.Height * scale) + 2);
        return bounds.IsEmpty || room.Width > LargestSide || room.Height > LargestSide ? SKRectI.Empty : room;
    }

    private SKImage Paint(UiElement element, SKRectI room, float scale)
    {
        using var surface = SKSurface.Create(FormOf(room));
        surface.Canvas.Clear();
        surface.Canvas.SetMatrix(new Matrix3x2(scale, 0, 0, scale, -room.Left, -room.Top).ToSkia());
        painter.Paint(surface.Canvas, element);
        return surface.Snapshot();
    }

    private Texture Keep(SKImage image, Vector2 corner, float scale)
    {
        var texture = new Texture(image, corner, scale) { LastUsed = Frame };
        _all.Add(texture);
        return texture;
    }
}
