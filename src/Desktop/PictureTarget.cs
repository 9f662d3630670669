/*
 * Holds an offscreen framebuffer that raw OpenGL calls and Skia's canvas share, with a colour
 * buffer and a combined depth and stencil buffer. CopyToWindow stretches the picture into its
 * frame in the window, and Save writes it to a PNG file. Neither flushes Skia, so what was drawn
 * on the canvas has to be flushed before. All of it needs the OpenGL context to be current,
 * Dispose included.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Scurry.Desktop;

/// The framebuffer everything is drawn into before it goes to the window or a file.
internal sealed class PictureTarget : IDisposable
{
    /// <summary>
    /// What Skia is told about the framebuffer; it has to match the storage of the colour buffer.
    /// </summary>
    private const uint Rgba8 = 0x8058;

    private readonly GL _gl;
    private readonly uint _colour;
    private readonly uint _depth;
    private readonly GRBackendRenderTarget _backend;
    private readonly SKSurface _surface;

    public PictureTarget(GL gl, GRContext skia, int width, int height)
    {
        _gl = gl;
        Width = width;
        Height = height;

        _colour = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _colour);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Rgba8, (uint)width, (uint)height);
        _depth = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _depth);
        // Its 8 stencil bits are the 8 promised to Skia below.
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);

        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, _colour);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, _depth);

        // Skia remembers OpenGL's state, and the bindings above changed it behind its back.
        skia.ResetContext();
        _backend = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(Framebuffer, Rgba8));
        // OpenGL's first row is the lowest; with this origin the canvas still counts from the top.
        _surface = SKSurface.Create(skia, _backend, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NoGraphicsException("This OpenGL cannot draw the interface.");
    }

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer { get; }

    /// <summary>
    /// Owned by the surface and usable only until Dispose.
    /// </summary>
    public SKCanvas Canvas => _surface.Canvas;

    /// The rest of the window gets a friendly sky.
    public void CopyToWindow(PictureFrame frame, int windowWidth, int windowHeight)
    {
        // A scissor or colour mask left from earlier drawing would restrict the clearing of the
        // window.
        _gl.Disable(EnableCap.ScissorTest);
        _gl.ColorMask(true, true, true, true);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        _gl.ClearColor(0.36f, 0.66f, 0.86f, 1);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);

        // OpenGL counts rows from below.
        int bottom = windowHeight - frame.Y - frame.Height;
        // In a window 1000 high, a frame 700 high that starts at 100 has its bottom at 200. Linear
        // filtering smooths the picture where frame and target differ in size.
        _gl.BlitFramebuffer(
            0, 0, Width, Height,
            frame.X, bottom, frame.X + frame.Width, bottom + frame.Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }

    public unsafe void Save(string file)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        int row = Width * 4;
        byte[] pixels = new byte[row * Height];
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        // With a buffer bound here, OpenGL would take the pointer for an offset into it. The two
        // settings below pack the rows without gaps, as the array expects.
        _gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        _gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        _gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        fixed (byte* start = pixels)
            _gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, start);

        // Turns the picture upright: with 3 rows, row 0 of the file comes from row 2. The bitmap's
        // rows may be longer than the pixels in them, hence its own RowBytes.
        for (int y = 0; y < Height; y++)
            pixels.AsSpan((Height - 1 - y) * row, row).CopyTo(new Span<byte>((byte*)bitmap.GetPixels() + y * bitmap.RowBytes, row));

        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        // Replaces a file that is already there.
        using var stream = File.Create(file);
        encoded.SaveTo(stream);
    }

    public void Dispose()
    {
        // Skia's objects go first, as they refer to the framebuffer deleted after them.
        _surface.Dispose();
        _backend.Dispose();
        _gl.DeleteFramebuffer(Framebuffer);
        _gl.DeleteRenderbuffer(_colour);
        _gl.DeleteRenderbuffer(_depth);
    }
}
