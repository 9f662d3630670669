using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Draws moving models with smooth edges into a finished picture. Only the part of it that they cover is copied to a
/// multisampled one and back, with its depth, so that still and moving things hide each other properly.
internal sealed class MotionPass(GL gl, ModelPainter painter) : IDisposable
{
    private RenderTarget? _samples;

    /// Models far from each other are drawn apart, so that little of the picture has to be copied.
    /// Those above everything ignore its depth.
    public void Draw(RenderTarget picture, View view, List<Model> models, bool above = false)
    {
        var groups = new List<(PixelBox Box, List<Model> Models)>();
        foreach (var model in models)
        {
            var box = view.BoxOf(WorldBox.Of(model)).Within(picture.Width, picture.Height);
            if (box.IsEmpty)
                continue;

            List<Model> together = [model];
            while (groups.FindIndex(group => group.Box.Meets(box)) is >= 0 and int other)
            {
                box = box.With(groups[other].Box);
                together.AddRange(groups[other].Models);
                groups.RemoveAt(other);
            }

            groups.Add((box, together));
        }

        foreach (var (box, together) in groups)
            Draw(picture, view, together, box, above);
    }

    public void Dispose() => _samples?.Dispose();

    private void Draw(RenderTarget picture, View view, List<Model> models, PixelBox box, bool above)
    {
        if (_samples == null || _samples.Width < box.Width || _samples.Height < box.Height)
        {
            int width = Math.Max(RoundUp(box.Width), _samples?.Width ?? 0), height = Math.Max(RoundUp(box.Height), _samples?.Height ?? 0);
            _samples?.Dispose();
            _samples = new RenderTarget(gl, width, height, depth: true, samples: 4);
        }

        var here = new PixelBox(0, 0, box.Width, box.Height);
        Copy(picture.Framebuffer, box, _samples.Framebuffer, here);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _samples.Framebuffer);
        gl.Viewport(0, 0, (uint)box.Width, (uint)box.Height);
        gl.Scissor(here);
        gl.ClearStencil(0);
        gl.Clear(above ? ClearBufferMask.StencilBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.StencilBufferBit);
        painter.Paint(models, view.Part(box), resting: false);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.ScissorTest);
        Copy(_samples.Framebuffer, here, picture.Framebuffer, box);
    }

    private static int RoundUp(int size) => (size + 127) / 128 * 128;

    private void Copy(uint from, PixelBox source, uint to, PixelBox target)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(
            source.Left, source.Bottom, source.Right, source.Top, target.Left, target.Bottom, target.Right, target.Top,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
    }
}
