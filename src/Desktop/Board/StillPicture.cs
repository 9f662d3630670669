using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Everything at rest, painted once in the finest quality and kept, together with its depth. When something leaves or
/// joins, only the place around it is painted anew.
internal sealed class StillPicture(GL gl, ModelPainter painter, ShadowMaps shadows, FineBrush brush) : IDisposable
{
    private const double Settle = 0.2;

    private const int PiecesInBackground = 2;

    /// From a bare outline to the finest quality.
    private enum Finish
    {
        Sketched,
        Smooth,
        Fine,
    }

    private static readonly Shape _ground = new("Ground", static mesh =>
        mesh.Gloss(0).Loft([new Ring(90, 90, 0.001f, 0), new Ring(89, 89, 0.001f, 0)]));

    private static readonly Backdrop _usualBackdrop = new();

    private readonly ShaderProgram _groundProgram = new(gl, Shaders.MeshVertex, Shaders.GroundFragment);
    private readonly MeshBuffer _groundMesh = new(gl, _ground.Mesh);
    private readonly List<PixelBox> _sketched = [];
    private readonly List<PixelBox> _smooth = [];
    private View _wanted;
    private double _wantedSince;
    private (Backdrop Backdrop, int Version) _backdrop;

    public RenderTarget? Picture { get; private set; }

    /// The view it was painted for.
    public View View { get; private set; }

    public float GroundHeight => _backdrop.Backdrop.Height;

    /// What was painted in this frame.
    public List<PixelBox> Changed { get; } = [];

    /// The view is the one wanted once the camera and the window have come to rest. Until then the old picture is stretched.
    /// In haste, much is done over several frames.
    public void Update(View view, Stillness stillness, double time, bool isHasty)
    {
        Changed.Clear();
        if (view != _wanted)
        {
            bool leap = stillness.IsNewBoard || IsLeap(_wanted, view);
            _wanted = view;
            _wantedSince = leap ? double.MinValue : time;
        }

        var backdrop = Shown<Backdrop>.All.LastOrDefault() ?? _usualBackdrop;
        bool isRepainted = Picture == null || _backdrop != (backdrop, backdrop.LookVersion) || (view != View && time - _wantedSince >= Settle);
        if (isRepainted)
            Start(view);

        List<PixelBox> parts = isRepainted ? [new PixelBox(0, 0, View.Width, View.Height)] : PartsToPaint(stillness);
        _backdrop = (backdrop, backdrop.LookVersion);
        if (isRepainted || stillness.ChangedShadows.Count > 0)
            shadows.PaintStill(painter, stillness.Resting, isRepainted ? null : stillness.ChangedShadows);

        List<PixelBox> pieces = [.. parts.SelectMany(static part => part.Cut(FineBrush.UsualWidth, FineBrush.UsualHeight))];
        if (!isHasty)
        {
            Paint([.. pieces, .. _sketched, .. _smooth], stillness.Resting, Finish.Fine);
            _sketched.Clear();
            _smooth.Clear();
            return;
        }

        // A new board is sketched in one frame. What changes later is smooth at once, and all becomes fine when there is time.
        Paint(isRepainted ? parts : pieces, stillness.Resting, isRepainted ? Finish.Sketched : Finish.Smooth);
        foreach (var piece in pieces)
        {
            if (!_sketched.Contains(piece) && !_smooth.Contains(piece))
                (isRepainted ? _sketched : _smooth).Add(piece);
        }

        if (pieces.Count > 0)
            return;

        if (_sketched.Count > 0)
            Refine(_sketched, stillness);
        else if (stillness.IsCalm)
            Refine(_smooth, stillness);
    }

    public void Dispose()
    {
        Picture?.Dispose();
        _groundMesh.Dispose();
        _groundProgram.Dispose();
    }

    private void Refine(List<PixelBox> pieces, Stillness stillness)
    {
        int count = Math.Min(pieces.Count, stillness.IsCalm ? PiecesInBackground : 1);
        Paint(pieces[..count], stillness.Resting, Finish.Fine);
        pieces.RemoveRange(0, count);
    }

    /// Dragging a window, zooming and shaking go in small steps; a new level or full screen does not.
    private static bool IsLeap(View from, View to) =>
        from.Width == 0
        || MathF.Abs(to.PixelsPerUnit / from.PixelsPerUnit - 1) > 0.2f
        || Vector2.Distance(from.Origin, to.Origin) > from.Width * 0.1f;

    /// Shadows fall to the right and towards the player, and are blurred.
    private static WorldBox WithShadow(WorldBox box)
    {
        const float Blur = 0.4f;
        float height = MathF.Max(0, box.Highest.Y + 1);
        return new WorldBox(
            new Vector3(box.Lowest.X - Blur, MathF.Min(box.Lowest.Y, -0.5f), box.Lowest.Z - Blur - height * ShadowMaps.SunSlope.Y),
            new Vector3(box.Highest.X + Blur - height * ShadowMaps.SunSlope.X, box.Highest.Y, box.Highest.Z + Blur));
    }

    private void Start(View view)
    {
        if (Picture == null || Picture.Width != view.Width || Picture.Height != view.Height)
        {
            Picture?.Dispose();
            Picture = new RenderTarget(gl, view.Width, view.Height, depth: true);
        }

        View = view;
        _sketched.Clear();
        _smooth.Clear();
        shadows.Cover(view);
    }

    /// Boxes that overlap are painted as one.
    private List<PixelBox> PartsToPaint(Stillness stillness)
    {
        var parts = new List<PixelBox>();
        foreach (var change in stillness.Changed.Concat(stillness.ChangedShadows.Select(WithShadow)))
            View.BoxOf(change).Within(View.Width, View.Height).JoinTo(parts);

        return parts;
    }

    /// First all colours, then all depths: changing between them takes longer than a small piece.
    private void Paint(List<PixelBox> pieces, List<Model> resting, Finish finish)
    {
        if (pieces.Count == 0)
            return;

        var models = resting.ConvertAll(model => (Model: model, Box: View.BoxOf(WorldBox.Of(model))));
        var standing = pieces.ConvertAll(piece => models.FindAll(entry => entry.Box.Meets(piece)).ConvertAll(static entry => entry.Model));
        bool isSketch = finish == Finish.Sketched;
        if (!isSketch)
        {
            var built = Enumerable.Range(0, pieces.Count).Where(index => standing[index].Count > 0).ToList();
            brush.Paint(Picture!, built.ConvertAll(index => pieces[index]), index =>
            {
                var part = View.Part(pieces[built[index]]);
                DrawGround(part);
                painter.Paint(standing[built[index]], part, resting: true);
            }, isHasty: finish != Finish.Fine);
        }

        Picture!.Bind();
        gl.Enable(EnableCap.DepthTest);
        for (int i = 0; i < pieces.Count; i++)
        {
            gl.Scissor(pieces[i]);
            gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);

            // Bare ground has no edges that need a fine brush.
            bool hasColours = isSketch || standing[i].Count == 0;
            gl.ColorMask(hasColours, hasColours, hasColours, hasColours);
            DrawGround(View);
            if (isSketch)
                painter.Paint(standing[i], View, resting: true);
            else
                painter.PaintDepth(standing[i], View);

            Changed.Add(pieces[i]);
        }

        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.ScissorTest);
    }

    private void DrawGround(View view)
    {
        var backdrop = _backdrop.Backdrop;
        float bottom = -View.Origin.Y / View.PixelsPerUnit;
        float top = bottom + View.Height / View.PixelsPerUnit;
        _groundProgram.Use()
            .Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0)
            .Set("uNear", new Vector4(backdrop.Near.R, backdrop.Near.G, backdrop.Near.B, bottom))
            .Set("uFar", new Vector4(backdrop.Far.R, backdrop.Far.G, backdrop.Far.B, top));
        shadows.GiveTo(_groundProgram);
        _groundMesh.Load([new ModelInstance(Matrix4x4.CreateTranslation(0, backdrop.Height, 0), Colour.White)]);
        _groundMesh.Draw(MeshPart.Body, 1);
    }
}
