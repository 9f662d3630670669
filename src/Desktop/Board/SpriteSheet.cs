using System.Numerics;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Where a sprite lies on the sheet, and which of its pixels stands at its place in the world.
internal readonly record struct Sprite(PixelBox Source, Vector2 Anchor)
{
    /// Left, bottom, width and height.
    public Vector4 Area => new(Source.Left, Source.Bottom, Source.Width, Source.Height);
}

/// One picture for all sprites, so that everything between the people can be drawn in one go with them.
/// It grows as it fills. Once it is full, new sprites take the place of the oldest, a few rows at a time: to paint
/// everybody anew at once would hold up the game.
internal sealed class SpriteSheet(GL gl, int usualSize = 2048, InternalFormat format = InternalFormat.Rgba8) : IDisposable
{
    private const int Steps = 8;

    private RenderTarget? _picture;
    private SheetPacker _room = new(0, 0);

    /// Up to here nothing lies above the newest sprites.
    private int _free;

    /// Names the place whose sprites are gone.
    public event Action<PixelBox>? Reused;

    public RenderTarget Picture => _picture!;

    /// The scale its sprites are painted at.
    public float PixelsPerUnit { get; private set; }

    public void Begin(float pixelsPerUnit)
    {
        if (_picture != null && PixelsPerUnit == pixelsPerUnit)
        {
            MakeRoom(_picture.Width);
            return;
        }

        PixelsPerUnit = pixelsPerUnit;
        int size = pixelsPerUnit > 130 ? 2 * usualSize : usualSize;
        if (_picture?.Width != size || _picture.Height > size / Steps)
        {
            // What the last screen needed may be far more than this one does.
            _picture?.Dispose();
            _picture = new RenderTarget(gl, size, size / Steps, format: format);
        }

        _picture.Clear();
        _room = new SheetPacker(size, size);
        _free = size;

        // Also those that lay beyond its edges, when it was larger.
        Reused?.Invoke(new PixelBox(0, 0, int.MaxValue, int.MaxValue));
    }

    /// Null when there is no room left in this frame.
    public PixelBox? Place(int width, int height)
    {
        var box = _room.Place(width, height);
        if (box?.Top > _free)
            return null;

        while (box?.Top > Picture.Height)
            Grow();

        return box;
    }

    public void Dispose() => _picture?.Dispose();

    /// Only between frames, as what has been drawn in this one must stay.
    private void MakeRoom(int size)
    {
        int wanted = size / 4;
        if (_free - _room.Top >= wanted)
            return;

        if (_room.Top + wanted > size)
        {
            _room = new SheetPacker(size, size);
            _free = 0;
        }

        int free = _room.Top + wanted;
        var place = new PixelBox(0, _free, size, free);
        _free = free;
        Reused?.Invoke(place);

        // What is left of the old ones would show at the edges of the new.
        _picture!.Clear(place);
    }

    private void Grow()
    {
        var old = Picture;
        _picture = new RenderTarget(gl, old.Width, old.Height + old.Width / Steps, format: format);
        _picture.Clear();
        old.CopyTo(_picture.Framebuffer, old.Width, old.Height);
        old.Dispose();
    }
}
