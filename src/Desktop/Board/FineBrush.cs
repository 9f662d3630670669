using System.Numerics;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Paints with 16 samples a pixel. Only for pictures that are kept.
internal sealed class FineBrush(GL gl) : IDisposable
{
    private readonly ShaderProgram _copy = new(gl, Shaders.WholeVertex, Shaders.CopyFragment);
    private readonly uint _emptyVertexArray = gl.GenVertexArray();
    private RenderTarget? _samples;
    private RenderTarget? _flat;

    /// Draws at double size into a multisampled scratch picture, then shrinks it into its box of the target.
    public void Paint(RenderTarget target, PixelBox box, Action draw)
    {
        int width = box.Width * 2, height = box.Height * 2;
        if (_samples == null || _samples.Width < width || _samples.Height < height)
            Resize(Math.Max(width, _samples?.Width ?? 0), Math.Max(height, _samples?.Height ?? 0));

        gl.Scissor(new PixelBox(0, 0, width, height));
        _samples!.Clear();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Enable(EnableCap.DepthTest);
        draw();
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.ScissorTest);

        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _samples.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _flat!.Framebuffer);
        gl.BlitFramebuffer(
            0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);

        target.Bind();
        gl.Viewport(box.Left, box.Bottom, (uint)box.Width, (uint)box.Height);
        _copy.Use().Set("uPicture", 0, _flat.Texture).Set("uPart", new Vector2(width / (float)_flat.Width, height / (float)_flat.Height));
        gl.DrawWhole(_emptyVertexArray);
    }

    public void Dispose()
    {
        _copy.Dispose();
        _samples?.Dispose();
        _flat?.Dispose();
    }

    private void Resize(int width, int height)
    {
        _samples?.Dispose();
        _flat?.Dispose();
        _samples = new RenderTarget(gl, width, height, depth: true, samples: 4);
        _flat = new RenderTarget(gl, width, height);
    }
}
