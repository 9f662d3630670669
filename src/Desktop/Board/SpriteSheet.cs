using System.Numerics;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Where a sprite lies on the sheet, and which of its pixels stands at its place in the world.
internal readonly record struct Sprite(PixelBox Source, Vector2 Anchor);

/// One picture for all sprites, so that everything between the people can be drawn in one go with them.
/// It grows as it fills.
internal sealed class SpriteSheet(GL gl) : IDisposable
{
    private const int Steps = 8;

    private RenderTarget? _picture;
    private SheetPacker _room = new(0, 0);
    private bool _isFull;

    public RenderTarget Picture => _picture!;

    /// The scale its sprites are painted at.
    public float PixelsPerUnit { get; private set; }

    /// Grows each time all sprites are forgotten.
    public int Edition { get; private set; }

    public void Begin(float pixelsPerUnit)
    {
        if (_picture != null && PixelsPerUnit == pixelsPerUnit && !_isFull)
            return;

        PixelsPerUnit = pixelsPerUnit;
        int size = pixelsPerUnit > 130 ? 4096 : 2048;
        if (_picture?.Width != size)
        {
            _picture?.Dispose();
            _picture = new RenderTarget(gl, size, size / Steps);
        }

        _isFull = false;
        _room = new SheetPacker(size, size);
        Edition++;
    }

    /// Null when the sheet is full; the next frame begins a new one.
    public PixelBox? Place(int width, int height)
    {
        var box = _room.Place(width, height);
        _isFull |= box == null;
        while (box?.Top > Picture.Height)
            Grow();

        return box;
    }

    public void Dispose() => _picture?.Dispose();

    private void Grow()
    {
        var old = Picture;
        _picture = new RenderTarget(gl, old.Width, old.Height + old.Width / Steps);
        old.CopyTo(_picture.Framebuffer, old.Width, old.Height);
        old.Dispose();
    }
}
