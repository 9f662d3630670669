using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Moving models as cards that know how high each of their points lies, so that they hide, and stand in the shade, like
/// the models themselves. Each look is painted once. One that changes from frame to frame is not worth a card.
internal sealed class SolidCards(GL gl, SpriteSheet sheet, SpriteBrush brush, ModelPainter painter, ShadowMaps shadows) : IDisposable
{
    private readonly record struct Look(
        Shape Shape, Colour Colour, Colour? Shade, Surface Surface, float Outline, Colour OutlineColour, Quaternion Turn, Vector3 Stretch);

    /// In pixels, from corner to corner. To paint anything larger takes longer than to draw it while it moves.
    private const float Largest = 420;
    private const float OutlineStep = 0.02f;

    /// In pixels. One card may always be painted.
    private const float MostPaintedAtOnce = 60_000;

    private readonly SpriteStore<Look> _sprites = new(sheet);
    private readonly ShaderProgram _relief = new(gl, Shaders.MeshVertex, Shaders.ReliefFragment);
    private readonly ShaderProgram _program = new(gl, SpriteShaders.SolidVertex, SpriteShaders.SolidFragment);
    private readonly SpriteBatch _batch = new(gl);
    private readonly SpriteBatch _rims = new(gl);
    private HashSet<Look> _seen = [];
    private HashSet<Look> _seenBefore = [];
    private readonly List<PixelBox> _touched = [];
    private float _paintedNow;

    public void Begin()
    {
        (_seen, _seenBefore) = (_seenBefore, _seen);
        _seen.Clear();
        _paintedNow = 0;
    }

    /// False for one that has to be drawn as it is. Rims are drawn when the holes in them are there already: else the
    /// ground would shine through their soft edges.
    public bool TryAdd(Model model, View view, bool isRim)
    {
        if (ModelInstance.IsClear(model) || model.Pattern != Pattern.Plain || model.Fill > 0 || model.Shape.Mesh.Openings.Count > 0
            || !Matrix4x4.Decompose(model.Object.ToWorld, out var scale, out var turn, out _)
            || scale.X <= 0.01f || scale.Z <= 0.01f
            || SizeOf(model.Shape) * MathF.Max(1, scale.X) > Largest)
            return false;

        // What stands straight can be stretched as a card.
        bool isStraight = MathF.Abs(turn.X) + MathF.Abs(turn.Y) + MathF.Abs(turn.Z) < 0.001f;
        var look = new Look(
            model.Shape, model.Colour, model.Shade, model.Surface,
            MathF.Round(model.Outline / OutlineStep) * OutlineStep, model.OutlineColour,
            isStraight ? Quaternion.Identity : Rounded(turn),
            isStraight ? Vector3.One : Vector3.Round(scale / scale.X * 100) / 100);
        if (FindOrPaint(look) is not { } sprite)
            return false;

        var mesh = model.Shape.Mesh;
        var box = WorldBox.Of(model);
        float rise = 1;
        var place = view.Project(model.Position);
        if (isStraight)
        {
            float low = Rise(mesh.Lowest, Vector3.One), high = Rise(mesh.Highest, Vector3.One);
            float stretchedLow = Rise(mesh.Lowest, scale), stretchedHigh = Rise(mesh.Highest, scale);
            rise = (stretchedHigh - stretchedLow) / (high - low) / scale.X;
            place.Y += (stretchedLow - low * rise * scale.X) * view.PixelsPerUnit;
        }

        float size = scale.X * view.PixelsPerUnit / sheet.PixelsPerUnit;
        (isRim ? _rims : _batch).Add(view.Project(box.Centre).Z, new SpriteInstance
        {
            Place = new Vector4(place, 1),
            Axes = new Vector4(size, 0, 0, size * rise),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, box.Lowest.Y, box.Highest.Y),
        });
        _touched.Add(view.BoxOf(box));
        return true;
    }

    /// Tells where the picture's depth is another now.
    public void Draw(RenderTarget target, View view, Patches depth, bool rims)
    {
        var batch = rims ? _rims : _batch;
        if (batch.IsEmpty)
            return;

        shadows.GiveTo(_program.Use(), firstUnit: 1).Set("uToWorld", view.ToSeen);
        batch.Draw(target, sheet.Picture, view.PixelsPerUnit, _program, areSolid: true);
        _touched.ForEach(depth.Forget);
        _touched.Clear();
    }

    public void Dispose()
    {
        _relief.Dispose();
        _program.Dispose();
        _batch.Dispose();
        _rims.Dispose();
    }

    private float SizeOf(Shape shape) => Vector3.Distance(shape.Mesh.Lowest, shape.Mesh.Highest) * sheet.PixelsPerUnit;

    private static float Rise(Vector3 point, Vector3 scale) => Vector3.Dot(point * scale, WorldCamera.Up);

    private static Quaternion Rounded(Quaternion turn) =>
        new(MathF.Round(turn.X, 2), MathF.Round(turn.Y, 2), MathF.Round(turn.Z, 2), MathF.Round(turn.W, 2));

    private Sprite? FindOrPaint(Look look)
    {
        if (_sprites.TryFind(look, out var sprite))
            return sprite;

        _seen.Add(look);
        float area = SizeOf(look.Shape) * SizeOf(look.Shape);
        if (!_seenBefore.Contains(look) || _paintedNow > 0 && _paintedNow + area > MostPaintedAtOnce)
            return null;

        _paintedNow += area;
        return Paint(look) is { } painted ? _sprites.Keep(look, painted) : null;
    }

    private Sprite? Paint(Look look)
    {
        var model = new Model(look.Shape, look.Colour)
        {
            Shade = look.Shade,
            Surface = look.Surface,
            Outline = look.Outline,
            OutlineColour = look.OutlineColour,
            LocalRotation = Quaternion.Normalize(look.Turn),
            LocalScale = look.Stretch,
        };
        var mesh = look.Shape.Mesh;
        var box = WorldBox.Of(model);
        var instance = look.Outline > 0 ? ModelInstance.OutlineOf(model) : ModelInstance.Of(model);
        return brush.Paint(mesh, instance, isHasty: true, view => painter.PaintAlone(model, view), view =>
        {
            using var buffer = new MeshBuffer(gl, mesh);
            _relief.Use()
                .Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0)
                .Set("uHeights", new Vector2(box.Lowest.Y, box.Highest.Y));
            gl.Enable(EnableCap.DepthTest);
            gl.Enable(EnableCap.CullFace);
            buffer.Load([instance]);
            buffer.Draw(MeshPart.Body, 1);
            gl.Disable(EnableCap.CullFace);
        });
    }
}
