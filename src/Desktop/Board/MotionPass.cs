using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Draws moving models with smooth edges into a finished picture. Only the parts of it that they cover are copied to a
/// multisampled one and back, with their depth, so that still and moving things hide each other properly.
internal sealed class MotionPass(GL gl, ModelPainter painter, Samples samples)
{
    /// One that is cut at the picture's edge would be drawn over its neighbours.
    private sealed record Group(PixelBox Box, List<Model> Models, bool IsCut)
    {
        /// On the multisampled picture.
        public PixelBox Place { get; set; }

        public Vector2 Shift => new(Place.Left - Box.Left, Place.Bottom - Box.Bottom);
    }

    /// Each part that is drawn by itself costs as much time as this many pixels.
    private const int PixelsPerPart = 10_000;

    private const int Tallest = 320;

    private readonly List<Group> _groups = [];
    private readonly List<Group> _placed = [];
    private readonly List<Model> _models = [];
    private readonly List<Vector2> _shifts = [];

    /// Models far from each other are drawn apart, so that little of the picture has to be copied.
    /// Those above everything ignore its depth. Tells where the picture's depth is another now.
    public void Draw(RenderTarget picture, View view, List<Model> models, Patches depth, bool above = false)
    {
        FindGroups(picture, view, models);
        while (_groups.Count > 0)
        {
            var scratch = PlaceGroups(picture);
            DrawPlaced(picture, scratch, view, above);
            foreach (var group in _placed)
                depth.Forget(group.Box);
        }
    }

    private void FindGroups(RenderTarget picture, View view, List<Model> models)
    {
        foreach (var model in models)
        {
            var box = view.BoxOf(WorldBox.Of(model));
            var seen = box.Within(picture.Width, picture.Height);
            if (seen.IsEmpty)
                continue;

            bool isCut = box.Width > picture.Width || box.Height > picture.Height;
            if (isCut)
                box = seen;

            List<Model> together = [model];
            while (_groups.FindIndex(group => AreBetterTogether(group.Box, box)) is >= 0 and int other)
            {
                box = box.With(_groups[other].Box);
                together.AddRange(_groups[other].Models);
                isCut |= _groups[other].IsCut;
                _groups.RemoveAt(other);
            }

            _groups.Add(new Group(box, together, isCut));
        }

        CutTallGroups(picture, view);
        _groups.Sort(static (one, other) => other.Box.Height.CompareTo(one.Box.Height));
    }

    /// Seldom are models so large or so many together. A picture with room for them all would take much memory.
    private void CutTallGroups(RenderTarget picture, View view)
    {
        foreach (var group in _groups.FindAll(static group => group.Box.Height > Tallest))
        {
            _groups.Remove(group);
            var box = group.Box.Within(picture.Width, picture.Height);
            for (int bottom = box.Bottom; bottom < box.Top; bottom += Tallest)
            {
                var part = box with { Bottom = bottom, Top = Math.Min(bottom + Tallest, box.Top) };
                _groups.Add(new Group(part, group.Models.FindAll(model => view.BoxOf(WorldBox.Of(model)).Meets(part)), IsCut: true));
            }
        }
    }

    private static bool AreBetterTogether(PixelBox one, PixelBox other) =>
        one.Meets(other) || one.With(other).Area < one.Area + other.Area + PixelsPerPart;

    /// As many as there is room for; the others follow in another round.
    private RenderTarget PlaceGroups(RenderTarget picture)
    {
        int widest = _groups.Max(static group => group.Box.Width);
        var scratch = samples.AtLeast(Math.Max(picture.Width, widest), Tallest);

        _placed.Clear();
        foreach (var group in _groups)
        {
            if (_placed.Exists(static other => other.IsCut) || group.IsCut && _placed.Count > 0)
                break;

            if (FindPlace(group.Box, scratch) is not { } place)
                break;

            group.Place = place;
            _placed.Add(group);
        }

        _groups.RemoveRange(0, _placed.Count);
        return scratch;
    }

    /// As low as it goes beside and above the others. Rows would waste so much that a second round is often needed.
    private PixelBox? FindPlace(PixelBox box, RenderTarget scratch)
    {
        PixelBox? lowest = null;
        foreach (int left in _placed.Select(static other => other.Place.Right).Prepend(0))
        {
            foreach (int bottom in _placed.Select(static other => other.Place.Top).Prepend(0))
            {
                var place = new PixelBox(left, bottom, left + box.Width, bottom + box.Height);
                if (place.Right <= scratch.Width && place.Top <= scratch.Height
                    && (lowest == null || bottom < lowest.Value.Bottom)
                    && !_placed.Exists(other => other.Place.Meets(place)))
                    lowest = place;
            }
        }

        return lowest;
    }

    /// All together, because changing between two pictures takes longer than a small part.
    private void DrawPlaced(RenderTarget picture, RenderTarget scratch, View view, bool above)
    {
        CopyPlaced(picture, scratch, isBack: false);

        _models.Clear();
        _shifts.Clear();
        var used = PixelBox.Empty;
        foreach (var group in _placed)
        {
            used = used.With(group.Place);
            _models.AddRange(group.Models);
            foreach (var _ in group.Models)
                _shifts.Add(group.Shift);
        }

        scratch.Bind();
        gl.Scissor(used);
        gl.ClearStencil(0);
        gl.Clear(above ? ClearBufferMask.StencilBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.StencilBufferBit);
        painter.Paint(_models, view with { Width = scratch.Width, Height = scratch.Height }, resting: false, _shifts);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.ScissorTest);

        CopyPlaced(picture, scratch, isBack: true);
    }

    /// First all colours, then all depths: changing between them takes longer than a small part.
    private void CopyPlaced(RenderTarget picture, RenderTarget scratch, bool isBack)
    {
        var (from, to) = isBack ? (scratch, picture) : (picture, scratch);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Framebuffer);
        foreach (var what in (ReadOnlySpan<ClearBufferMask>)[ClearBufferMask.ColorBufferBit, ClearBufferMask.DepthBufferBit])
        {
            foreach (var group in _placed)
                Copy(group, picture, isBack, what);
        }
    }

    /// Only what lies on the picture.
    private void Copy(Group group, RenderTarget picture, bool isBack, ClearBufferMask what)
    {
        var there = group.Box.Within(picture.Width, picture.Height);
        var (x, y) = ((int)group.Shift.X, (int)group.Shift.Y);
        var here = new PixelBox(there.Left + x, there.Bottom + y, there.Right + x, there.Top + y);
        var (source, target) = isBack ? (here, there) : (there, here);
        gl.BlitFramebuffer(
            source.Left, source.Bottom, source.Right, source.Top, target.Left, target.Bottom, target.Right, target.Top,
            what, BlitFramebufferFilter.Nearest);
    }
}
