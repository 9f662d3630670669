/*
 * Wraps a framebuffer that the board renderer owns in a Skia surface, so that the interface is
 * drawn over the board without a copy. Stage asks IsOver before each drawing and makes a new
 * picture when the framebuffer or its size has changed. Save reads the finished pixels back
 * through OpenGL and writes them as a PNG.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Scurry.Desktop;

/// The framebuffer that holds the board, as the interface and the outside see it.
internal sealed class ScreenPicture : IDisposable
{
    private const uint Rgba8 = 0x8058;

    private readonly GL _gl;
    private readonly uint _framebuffer;
    private readonly int _width;
    private readonly int _height;
    private readonly GRBackendRenderTarget _backend;
    private readonly SKSurface _surface;

    public ScreenPicture(GL gl, GRContext skia, uint framebuffer, int width, int height)
    {
        _gl = gl;
        _framebuffer = framebuffer;
        _width = width;
        _height = height;
        // Skia remembers OpenGL's state, which the board has changed meanwhile.
        skia.ResetContext();
        _backend = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(framebuffer, Rgba8));
        _surface = SKSurface.Create(skia, _backend, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NoGraphicsException("This OpenGL cannot draw the interface.");
    }

    public SKCanvas Canvas => _surface.Canvas;

    public bool IsOver(uint framebuffer, int width, int height) => (_framebuffer, _width, _height) == (framebuffer, width, height);

    public unsafe void Save(string file)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(_width, _height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        int row = _width * 4;
        byte[] pixels = new byte[row * _height];
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _framebuffer);
        // With a buffer bound here, OpenGL would take the pointer below for an offset into that
        // buffer.
        _gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        _gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        _gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        fixed (byte* start = pixels)
            _gl.ReadPixels(0, 0, (uint)_width, (uint)_height, PixelFormat.Rgba, PixelType.UnsignedByte, start);

        // OpenGL gives the lowest row first, the bitmap wants the highest: with a height of 960,
        // row 0 comes from row 959. Rows go one by one because the bitmap's may be longer than the
        // pixels in them.
        for (int y = 0; y < _height; y++)
            pixels.AsSpan((_height - 1 - y) * row, row).CopyTo(new Span<byte>((byte*)bitmap.GetPixels() + y * bitmap.RowBytes, row));

        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        encoded.SaveTo(stream);
    }

    public void Dispose()
    {
        // The surface goes before the target it draws on; the framebuffer itself stays with its
        // owner.
        _surface.Dispose();
        _backend.Dispose();
    }
}
