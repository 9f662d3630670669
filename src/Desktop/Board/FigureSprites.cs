using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Little people as pictures. Without perspective they look the same wherever they stand, so each pose is painted once,
/// when it is first needed, by the same mesh shader as everything else.
internal sealed class FigureSprites(GL gl, SpriteSheet sheet, SpriteBrush brush, ShadowMaps shadows) : IDisposable
{
    private const int MostPaintedAtOnce = 4;
    private const int ShadowsPerRow = 10;

    /// Pixels in a unit, for the corners of a body that is painted in haste.
    private const float RoughSize = 45;

    /// Room for a figure's shadow, which falls to the right and towards the player, with its soft edge.
    private const int ShadowSize = 60;
    private static readonly Vector2 _shadowAnchor = new(24, 36);
    private static readonly Vector4 _shadowArea = new Vector4(-_shadowAnchor, ShadowSize, ShadowSize) / ShadowMaps.PixelsPerUnit;

    private static readonly Shape _ballShape = new("Particle", static mesh => mesh.Ball(0.5f));

    private readonly ShaderProgram _figure = new(gl, Shaders.MeshVertex, Shaders.FigureFragment);
    private readonly MeshBuffer _body = new(gl, FigureShape.Body.Mesh);
    private readonly MeshBuffer _roughBody = new(gl, FigureShape.Body.MeshFor(RoughSize));
    private readonly MeshBuffer _ball = new(gl, _ballShape.Mesh);
    private readonly SpriteStore<FigurePose> _people = new(sheet);
    private readonly SpriteStore<Shape> _balls = new(sheet);
    private readonly Dictionary<FigurePose, Sprite> _shadowSprites = [];
    private readonly RenderTarget _shadowTile = new(gl, ShadowSize, ShadowSize, format: InternalFormat.Rgba16);
    private readonly RenderTarget _shadowScratch = new(gl, ShadowSize, ShadowSize, format: InternalFormat.Rgba16);

    /// Painted in haste while a crowd ran.
    private readonly Queue<FigurePose> _rough = [];

    private int _paintedNow;
    private bool _isHasty;

    public RenderTarget ShadowSheet { get; } = NewShadowSheet(gl);

    public Sprite Ball
    {
        get
        {
            if (_balls.TryFind(_ballShape, out var ball))
                return ball;

            var instance = new ModelInstance(Matrix4x4.Identity, Colour.White);
            return brush.Paint(_ballShape.Mesh, instance, Drawing(_ball, instance)) is { } painted
                ? _balls.Keep(_ballShape, painted)
                : default;
        }
    }

    /// In haste, new poses get their finest edges when there is time.
    public void Begin(bool isHasty, bool hasTime)
    {
        _paintedNow = 0;
        _isHasty = isHasty;
        int room = !isHasty ? int.MaxValue : hasTime ? 1 : 0;
        while (room > 0 && _rough.TryDequeue(out var pose))
        {
            // Those that the sheet has given up in the meantime take no time.
            if (!_people.TryFind(pose, out var sprite))
                continue;

            brush.PaintAnew(sprite, isHasty: false, Drawing(_body, pose.ToInstance()));
            room--;
        }
    }

    public Sprite Of(Figure figure)
    {
        var pose = FigurePose.Of(figure);
        if (_people.TryFind(pose, out var sprite))
            return sprite;

        // When a crowd sets off at once, some borrow a step for a frame or two.
        if (_paintedNow >= MostPaintedAtOnce)
        {
            foreach (var other in pose.WholeMovement)
            {
                if (_people.TryFind(other, out sprite))
                    return sprite;
            }
        }

        _paintedNow++;
        var instance = pose.ToInstance();
        if (_isHasty)
            _rough.Enqueue(pose);

        return brush.Paint(FigureShape.Body.Mesh, instance, _isHasty, Drawing(_isHasty ? _roughBody : _body, instance)) is { } painted
            ? _people.Keep(pose, painted)
            : _people.Any;
    }

    public Sprite ShadowOf(Figure figure)
    {
        var pose = FigurePose.Of(figure).ForShadow;
        if (_shadowSprites.TryGetValue(pose, out var shadow))
            return shadow;

        int index = _shadowSprites.Count;
        int left = index % ShadowsPerRow * ShadowSize, bottom = index / ShadowsPerRow * ShadowSize;
        if (bottom + ShadowSize > ShadowSheet.Height)
            return _shadowSprites.Values.First();

        _shadowTile.Clear();
        shadows.Caster.Use().Set("uView", ShadowMaps.LookingDown(_shadowArea)).Set("uFlatten", ShadowMaps.SunSlope).Set("uNearer", 0);
        var instance = pose.ToInstance();
        _body.Load([instance]);
        _body.Draw(MeshPart.Body, 1);
        shadows.Soften(_shadowTile, _shadowScratch);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _shadowTile.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, ShadowSheet.Framebuffer);
        gl.BlitFramebuffer(
            0, 0, ShadowSize, ShadowSize, left, bottom, left + ShadowSize, bottom + ShadowSize,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);

        // There are many to be laid down, so only what is not empty.
        var (lowest, highest) = instance.AreaOf(FigureShape.Body.Mesh, ShadowMaps.Right, ShadowMaps.Up);
        lowest = lowest * ShadowMaps.PixelsPerUnit + _shadowAnchor - new Vector2(ShadowMaps.Blur);
        highest = highest * ShadowMaps.PixelsPerUnit + _shadowAnchor + new Vector2(ShadowMaps.Blur);
        var used = PixelBox.Around(lowest.X, lowest.Y, highest.X, highest.Y).Within(ShadowSize, ShadowSize);
        shadow = new Sprite(
            new PixelBox(left + used.Left, bottom + used.Bottom, left + used.Right, bottom + used.Top),
            _shadowAnchor - new Vector2(used.Left, used.Bottom));
        _shadowSprites[pose] = shadow;
        return shadow;
    }

    public void Dispose()
    {
        ShadowSheet.Dispose();
        _shadowTile.Dispose();
        _shadowScratch.Dispose();
        _body.Dispose();
        _roughBody.Dispose();
        _ball.Dispose();
        _figure.Dispose();
    }

    private static RenderTarget NewShadowSheet(GL gl)
    {
        var sheet = new RenderTarget(gl, ShadowsPerRow * ShadowSize, 8 * ShadowSize, format: InternalFormat.Rgba16);
        sheet.Clear();
        return sheet;
    }

    private Action<View> Drawing(MeshBuffer buffer, ModelInstance instance) => view =>
    {
        _figure.Use().Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0);
        gl.Enable(EnableCap.CullFace);
        buffer.Load([instance]);
        buffer.Draw(MeshPart.Body, 1);
        gl.Disable(EnableCap.CullFace);
    };
}
