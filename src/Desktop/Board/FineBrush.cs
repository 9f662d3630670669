using System.Numerics;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Paints with 16 samples a pixel, or in haste with 4. Only for pictures that are kept.
/// Without a graphics card, the same picture is multisampled in three times the time that it takes plain.
internal sealed class FineBrush(GL gl, Samples samples) : IDisposable
{
    /// Draws so many times larger than what is kept.
    public const int Zoom = 2;

    /// What the scratch picture has room for at the least.
    public const int UsualWidth = 256;
    public const int UsualHeight = 160;

    private readonly ShaderProgram _copy = new(gl, Shaders.WholeVertex, Shaders.CopyFragment);
    private readonly uint _emptyVertexArray = gl.GenVertexArray();
    private RenderTarget? _flat;

    /// What is larger than the scratch picture is drawn piece by piece, which costs less than a larger one.
    public void Paint(RenderTarget target, PixelBox box, Action draw, bool isHasty = false)
    {
        var scratch = Scratch;
        Paint(target, box.Cut(scratch.Width / Zoom, scratch.Height / Zoom), _ => draw(), whole: box, isHasty);
    }

    /// Draws enlarged into a scratch picture, multisampled unless in haste, then shrinks it into its box of the target.
    /// As many boxes as fit into the scratch picture go through it together. They can be pieces of a whole.
    public void Paint(RenderTarget target, IReadOnlyList<PixelBox> boxes, Action<int> draw, PixelBox? whole = null, bool isHasty = false)
    {
        var scratch = Scratch;
        if (_flat?.Width != scratch.Width || _flat.Height != scratch.Height)
        {
            _flat?.Dispose();
            _flat = new RenderTarget(gl, scratch.Width, scratch.Height, depth: true);
        }

        if (isHasty)
            scratch = _flat;

        for (int done = 0; done < boxes.Count;)
        {
            var room = new SheetPacker(scratch.Width, scratch.Height);
            var places = new List<PixelBox>();
            while (done + places.Count < boxes.Count && room.Place(Zoom * boxes[done + places.Count].Width, Zoom * boxes[done + places.Count].Height) is { } place)
                places.Add(place);

            scratch.Clear(places.Aggregate(static (one, other) => one.With(other)));
            gl.Enable(EnableCap.DepthTest);
            for (int i = 0; i < places.Count; i++)
            {
                var (place, box) = (places[i], boxes[done + i]);
                var seen = whole ?? box;
                gl.Scissor(place);
                gl.Viewport(
                    place.Left - Zoom * (box.Left - seen.Left), place.Bottom - Zoom * (box.Bottom - seen.Bottom),
                    (uint)(Zoom * seen.Width), (uint)(Zoom * seen.Height));
                draw(done + i);
            }

            gl.Disable(EnableCap.DepthTest);
            gl.Disable(EnableCap.ScissorTest);
            Shrink(scratch, places, target, boxes, done);
            done += places.Count;
        }
    }

    public void Dispose()
    {
        _copy.Dispose();
        _flat?.Dispose();
    }

    private RenderTarget Scratch => samples.AtLeast(Zoom * UsualWidth, Zoom * UsualHeight);

    private void Shrink(RenderTarget scratch, List<PixelBox> places, RenderTarget target, IReadOnlyList<PixelBox> boxes, int first)
    {
        if (scratch != _flat)
        {
            var used = places.Aggregate(static (one, other) => one.With(other));
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, scratch.Framebuffer);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _flat!.Framebuffer);
            gl.BlitFramebuffer(
                used.Left, used.Bottom, used.Right, used.Top, used.Left, used.Bottom, used.Right, used.Top,
                ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }

        target.Bind();
        var size = new Vector4(_flat.Width, _flat.Height, _flat.Width, _flat.Height);
        _copy.Use().Set("uPicture", 0, _flat.Texture);
        for (int i = 0; i < places.Count; i++)
        {
            var (place, box) = (places[i], boxes[first + i]);
            gl.Viewport(box.Left, box.Bottom, (uint)box.Width, (uint)box.Height);
            _copy.Set("uPart", new Vector4(place.Left, place.Bottom, place.Width, place.Height) / size);
            gl.DrawWhole(_emptyVertexArray);
        }
    }
}
