using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// What lies in the shade on the ground, as seen along the sun's rays: one map for things at rest, one for those in motion.
/// Green says that the ground around the board is shaded there, red that the board is, and blue how high the caster
/// reaches, so that nothing shades itself.
internal sealed class ShadowMaps(GL gl) : IDisposable
{
    public const int PixelsPerUnit = 24;

    private const float LowestInMotion = 0.3f;

    /// How many pixels a soft edge reaches outwards.
    public const int Blur = 6;

    /// How far a shadow slides sideways per unit of its caster's height. The last part switches flattening on.
    public static readonly Vector4 SunSlope = new(-0.318f / 0.918f, 0.238f / 0.918f, 0, 1);

    /// The map's own directions, as seen along the sun's rays.
    public static readonly Vector3 Right = new(1, -SunSlope.X, 0);
    public static readonly Vector3 Up = new(0, -SunSlope.Y, 1);

    private readonly ShaderProgram _blur = new(gl, Shaders.WholeVertex, Shaders.BlurFragment);
    private readonly uint _emptyVertexArray = gl.GenVertexArray();
    private readonly RenderTarget _none = NewEmpty(gl);
    private RenderTarget? _scratch;
    private ulong _newLook;

    /// Paints what throws a shadow.
    public ShaderProgram Caster { get; } = new(gl, Shaders.MeshVertex, Shaders.CasterFragment);

    public RenderTarget? Still { get; private set; }

    public RenderTarget? Moving { get; private set; }

    /// Where something that may move throws a shadow, on its map, and a number that changes with the shadow.
    public List<(PixelBox Place, ulong Look)> InMotion { get; } = [];

    public List<WorldBox> Boards { get; set; } = [];

    /// Beside the boards.
    public float GroundHeight { get; set; }

    /// The ground the maps cover: x, z, width, depth.
    public Vector4 Area { get; private set; }

    public static Vector3 OnGround(Vector3 caster) =>
        new(Vector3.Dot(caster, Right), 0, Vector3.Dot(caster, Up));

    public void Cover(View view)
    {
        const float Margin = 1.5f;
        float left = -view.Origin.X / view.PixelsPerUnit - Margin, near = -view.Origin.Y / view.PixelsPerUnit / WorldCamera.Sin - Margin;
        int width = Math.Min(2048, (int)((view.Width / view.PixelsPerUnit + 2 * Margin) * PixelsPerUnit));
        int height = Math.Min(2048, (int)((view.Height / view.PixelsPerUnit / WorldCamera.Sin + 2 * Margin) * PixelsPerUnit));
        Area = new Vector4(left, near, width / (float)PixelsPerUnit, height / (float)PixelsPerUnit);
        if (Still != null && Still.Width == width && Still.Height == height)
            return;

        DisposeMaps();
        Still = new RenderTarget(gl, width, height, format: InternalFormat.Rgba16);
        Moving = new RenderTarget(gl, width, height, format: InternalFormat.Rgba16);
        _scratch = new RenderTarget(gl, width, height, format: InternalFormat.Rgba16);
    }

    /// Only where something changed, or everywhere when nothing is named. Must come before PaintMoving, whose map it borrows.
    public void PaintStill(ModelPainter painter, IReadOnlyList<Model> resting, IReadOnlyList<WorldBox>? changed = null)
    {
        var places = new List<PixelBox>();
        if (changed == null)
            places.Add(new PixelBox(0, 0, Still!.Width, Still.Height));

        foreach (var box in changed ?? [])
            BoxOf(box).Within(Still!.Width, Still.Height).JoinTo(places);

        foreach (var place in places)
            Moving!.Clear(place.Grown(Blur).Within(Still!.Width, Still.Height));

        PaintSoft(painter, [.. resting.Where(model => BoxOf(WorldBox.Of(model)) is var box && places.Exists(box.Meets))], places);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Moving!.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, Still!.Framebuffer);
        foreach (var place in places)
        {
            gl.BlitFramebuffer(
                place.Left, place.Bottom, place.Right, place.Top, place.Left, place.Bottom, place.Right, place.Top,
                ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }
    }

    /// The shadow of something low would hardly be.
    public bool IsSeenInMotion(Model model)
    {
        if (!model.CastsShadow || model.Surface == Surface.Glow)
            return false;

        var box = WorldBox.Of(model);
        bool isBeside = Boards.Count > 0 && !Boards.Exists(box.MeetsOnGround);
        return box.Highest.Y - (isBeside ? GroundHeight : 0) >= LowestInMotion;
    }

    /// Sprites may be added to the map after this.
    public void PaintMoving(ModelPainter painter, IReadOnlyList<Model> moving)
    {
        Moving!.Clear();
        InMotion.Clear();
        var casters = new List<Model>();
        var boxes = new List<PixelBox>();
        foreach (var model in moving)
        {
            if (!IsSeenInMotion(model))
                continue;

            casters.Add(model);
            BoxOf(WorldBox.Of(model)).Within(Moving.Width, Moving.Height).JoinTo(boxes);
        }

        PaintSoft(painter, casters, boxes);
        InMotion.AddRange(boxes.ConvertAll(box => (box, ++_newLook << 32)));
    }

    public ShaderProgram GiveTo(ShaderProgram program, int firstUnit = 0) =>
        program.Set("uStill", firstUnit, Still!.Texture).Set("uMoving", firstUnit + 1, Moving!.Texture).Set("uArea", Area);

    /// For what is painted once and then stands in changing shadows.
    public ShaderProgram GiveNone(ShaderProgram program) =>
        program.Set("uStill", 0, _none.Texture).Set("uMoving", 1, _none.Texture);

    /// Everywhere, or only in some places.
    public void Soften(RenderTarget picture, RenderTarget scratch, List<PixelBox>? places = null)
    {
        foreach (bool across in (ReadOnlySpan<bool>)[true, false])
        {
            (across ? scratch : picture).Bind();
            _blur.Use()
                .Set("uPicture", 0, (across ? picture : scratch).Texture)
                .Set("uStep", across ? new Vector2(1f / picture.Width, 0) : new Vector2(0, 1f / picture.Height));
            foreach (var place in places ?? [new PixelBox(0, 0, picture.Width, picture.Height)])
            {
                // The way back looks a little beyond the edge.
                gl.Scissor(across ? place.Grown(Blur).Within(picture.Width, picture.Height) : place);
                gl.DrawWhole(_emptyVertexArray);
            }
        }

        gl.Disable(EnableCap.ScissorTest);
    }

    public void Dispose()
    {
        DisposeMaps();
        _none.Dispose();
        _blur.Dispose();
        Caster.Dispose();
    }

    private static RenderTarget NewEmpty(GL gl)
    {
        var map = new RenderTarget(gl, 1, 1);
        map.Clear();
        return map;
    }

    /// Looks straight down on the ground.
    private Matrix4x4 OnMap => LookingDown(Area);

    public static Matrix4x4 LookingDown(Vector4 area) => new(
        2 / area.Z, 0, 0, 0,
        0, 0, 0, 0,
        0, 2 / area.W, 0, 0,
        -1 - 2 * area.X / area.Z, -1 - 2 * area.Y / area.W, 0, 1);

    /// The places must be empty, with a little room around them.
    private void PaintSoft(ModelPainter painter, IReadOnlyList<Model> models, List<PixelBox> places)
    {
        if (places.Count == 0)
            return;

        painter.PaintShadows(models, OnMap);
        Soften(Moving!, _scratch!, places);
    }

    private PixelBox BoxOf(WorldBox box)
    {
        Vector3 low = box.Lowest, high = box.Highest;
        float left = MathF.Min(low.X - SunSlope.X * low.Y, low.X - SunSlope.X * high.Y);
        float right = MathF.Max(high.X - SunSlope.X * low.Y, high.X - SunSlope.X * high.Y);
        float near = MathF.Min(low.Z - SunSlope.Y * low.Y, low.Z - SunSlope.Y * high.Y);
        float far = MathF.Max(high.Z - SunSlope.Y * low.Y, high.Z - SunSlope.Y * high.Y);
        return PixelBox.Around(
            (left - Area.X) * PixelsPerUnit - Blur, (near - Area.Y) * PixelsPerUnit - Blur,
            (right - Area.X) * PixelsPerUnit + Blur, (far - Area.Y) * PixelsPerUnit + Blur);
    }

    private void DisposeMaps()
    {
        Still?.Dispose();
        Moving?.Dispose();
        _scratch?.Dispose();
    }
}
