/*
 * Owns an OpenGL framebuffer with what is attached to it: a colour texture or, with samples, a
 * multisampled colour buffer, and a depth and stencil buffer if asked for. The constructor makes
 * and checks them all and leaves the framebuffer bound. Bind or Clear has to come before drawing
 * into it, and CopyTo hands the colours on to another framebuffer. The size is fixed, so another
 * size needs a new object, and the owner has to dispose of the old one.
 */
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// A picture that can be drawn into. With samples it has no texture and is only good for copying from.
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly GL _gl;
    private readonly uint _colourBuffer;
    private readonly uint _depthBuffer;

    public RenderTarget(GL gl, int width, int height, bool depth = false, int samples = 0, InternalFormat format = InternalFormat.Rgba8)
    {
        // These come first, because AddBuffer reads the context and the size from them.
        _gl = gl;
        Width = width;
        Height = height;
        Framebuffer = gl.GenFramebuffer();
        // Attachments go to whichever framebuffer is bound, so this has to stay before them.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        if (samples > 0)
        {
            _colourBuffer = AddBuffer(format, FramebufferAttachment.ColorAttachment0, samples);
        }
        else
        {
            Texture = NewTexture(gl, width, height, format);
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);
        }

        // With stencil, because the interface clips with it when it draws into the same framebuffer.
        if (depth)
            _depthBuffer = AddBuffer(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, samples);

        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"OpenGL refuses a picture of {width} x {height}: {status}");
    }

    public uint Framebuffer { get; }

    /// <summary>
    /// 0 with samples, as there is then nothing a shader could read through this.
    /// </summary>
    public uint Texture { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>
    /// Leaves the new texture bound to unit 0. Its pixels are undefined until something is drawn or
    /// loaded into it.
    /// </summary>
    public static uint NewTexture(GL gl, int width, int height, InternalFormat format = InternalFormat.Rgba8)
    {
        uint texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        var pixels = format == InternalFormat.R8 ? PixelFormat.Red : PixelFormat.Rgba;
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, pixels, PixelType.UnsignedByte, null);
        // The default filter expects mipmaps, and without them the texture would be incomplete and
        // read as black.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }

    public void Bind()
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        // The viewport belongs to the context and not to the framebuffer, so it would keep the
        // size of the last target.
        _gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void Clear()
    {
        Bind();
        // Clearing obeys the depth mask: with it off, the old depths would stay.
        _gl.DepthMask(true);
        _gl.ClearColor(0, 0, 0, 0);
        var depth = _depthBuffer != 0 ? ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit : ClearBufferMask.None;
        _gl.Clear(ClearBufferMask.ColorBufferBit | depth);
    }

    public void Clear(PixelBox place)
    {
        // Clearing obeys the scissor box too. The test is off afterwards, even if it was on
        // before.
        _gl.Scissor(place);
        Clear();
        _gl.Disable(EnableCap.ScissorTest);
    }

    /// Framebuffer 0 is the window.
    public void CopyTo(uint framebuffer, int width, int height)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, framebuffer);
        // With samples this also merges them, which OpenGL allows only if both sizes are equal.
        _gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void Dispose()
    {
        _gl.DeleteFramebuffer(Framebuffer);
        if (Texture != 0)
            _gl.DeleteTexture(Texture);

        if (_colourBuffer != 0)
            _gl.DeleteRenderbuffer(_colourBuffer);

        if (_depthBuffer != 0)
            _gl.DeleteRenderbuffer(_depthBuffer);
    }

    /// <summary>
    /// Attaches to the bound framebuffer. Colour and depth need the same number of samples, or the
    /// framebuffer is incomplete.
    /// </summary>
    private uint AddBuffer(InternalFormat format, FramebufferAttachment attachment, int samples)
    {
        uint buffer = _gl.GenRenderbuffer();
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (samples > 0)
            _gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)Width, (uint)Height);
        else
            _gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);

        _gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
