using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Draws the world of the running game into a framebuffer of its own, over which the interface is then drawn.
internal sealed class BoardRenderer(GL gl, Assets assets) : IDisposable
{
    private RenderTarget? _picture;

    /// Colour and depth with stencil, as large as the window.
    public uint Framebuffer => _picture?.Framebuffer ?? 0;

    public void Draw(int width, int height)
    {
        _ = assets;
        if (_picture == null || _picture.Width != width || _picture.Height != height)
        {
            _picture?.Dispose();
            _picture = new RenderTarget(gl, width, height, depth: true);
        }

        _picture.Bind();
        gl.ClearColor(0.5f, 0.72f, 1, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// Copies the finished picture to the window.
    public void Present(int width, int height) => _picture?.CopyTo(0, width, height);

    public void Dispose() => _picture?.Dispose();
}
