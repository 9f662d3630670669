/*
 * Keeps soft shadows of moving models as sprites on one sheet, so that a shadow found there needs
 * no new painting and blurring. Begin has to come first, then TryAdd for the models, then Draw,
 * which lays the gathered batch into the shadow map. TryAdd rounds a model's placement to a
 * Stance, the key under which FindOrPaint looks for a sprite, and Paint makes a missing one. Where
 * no sprite can be had, TryAdd returns false and the caller has to paint that shadow itself.
 */
using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Soft shadows of moving models, painted once for a few sizes, heights and turns, and then laid into the shadow map.
/// So soft as they are, nobody sees the steps between.
internal sealed class ModelShadows(GL gl, ShadowMaps maps) : IDisposable
{
    /// <summary>
    /// Models with equal stances share a sprite. Where they stand on the ground is left out, since
    /// it only moves the shadow.
    /// </summary>
    private readonly record struct Stance(Shape Shape, Quaternion Turn, Vector3 Scale, float Height);

    private const float Step = 0.125f;
    private const int Largest = 160;
    private const int MostPaintedAtOnce = 4;

    private readonly SpriteSheet _sheet = new(gl, 1024, InternalFormat.Rgba16);
    private readonly ShaderProgram _program = new(gl, SpriteShaders.Vertex, SpriteShaders.ModelShadowFragment);
    private readonly SpriteBatch _batch = new(gl);
    private SpriteStore<Stance>? _sprites;
    private int _paintedNow;

    public void Begin()
    {
        _sprites ??= new SpriteStore<Stance>(_sheet);
        _sheet.Begin(ShadowMaps.PixelsPerUnit);
        _paintedNow = 0;
    }

    /// False for one whose shadow has to be painted as it is.
    public bool TryAdd(Model model)
    {
        // True although nothing is added: the caller has nothing to paint either.
        if (!maps.IsSeenInMotion(model))
            return true;

        if (!Matrix4x4.Decompose(model.Object.ToWorld, out var scale, out var turn, out var place))
            return false;

        var stance = new Stance(model.Shape, Rounded(turn), Vector3.Round(scale / Step) * Step, MathF.Round(place.Y / Step) * Step);
        if (FindOrPaint(stance) is not { } sprite)
            return false;

        // The sprite already holds the rounded height. At 0.30 that is 0.25, so only the remaining
        // 0.05 moves the shadow along the ground.
        float above = place.Y - stance.Height;
        var ground = ShadowMaps.OnGround(place with { Y = above });
        _batch.Add(0, new SpriteInstance
        {
            Place = new Vector4((ground.X - maps.Area.X) * ShadowMaps.PixelsPerUnit, (ground.Z - maps.Area.Y) * ShadowMaps.PixelsPerUnit, 0, 1),
            Axes = new Vector4(1, 0, 0, 1),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 1, 0),
            Tint = new Vector4(above),
        });
        return true;
    }

    public void Draw() => _batch.DrawShadows(maps, _sheet.Picture, _program);

    public void Dispose()
    {
        _sheet.Dispose();
        _program.Dispose();
        _batch.Dispose();
    }

    /// <summary>
    /// Tenths make few different keys, but the result is no longer of length 1, so Paint normalizes
    /// it.
    /// </summary>
    private static Quaternion Rounded(Quaternion turn) =>
        new(MathF.Round(turn.X, 1), MathF.Round(turn.Y, 1), MathF.Round(turn.Z, 1), MathF.Round(turn.W, 1));

    /// <summary>
    /// Null once four were tried since Begin, or if Paint gives up. A failed try counts too and is
    /// not remembered.
    /// </summary>
    private Sprite? FindOrPaint(Stance stance)
    {
        if (_sprites!.TryFind(stance, out var sprite))
            return sprite;

        if (_paintedNow >= MostPaintedAtOnce)
            return null;

        _paintedNow++;
        return Paint(stance) is { } painted ? _sprites.Keep(stance, painted) : null;
    }

    private Sprite? Paint(Stance stance)
    {
        var mesh = stance.Shape.MeshFor(ShadowMaps.PixelsPerUnit);
        var place = Matrix4x4.CreateScale(stance.Scale)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(stance.Turn))
            * Matrix4x4.CreateTranslation(0, stance.Height, 0);
        var instance = new ModelInstance(place, Colour.White);
        var (lowest, highest) = instance.AreaOf(mesh, ShadowMaps.Right, ShadowMaps.Up);
        var around = PixelBox.Around(
            lowest.X * ShadowMaps.PixelsPerUnit, lowest.Y * ShadowMaps.PixelsPerUnit,
            highest.X * ShadowMaps.PixelsPerUnit, highest.Y * ShadowMaps.PixelsPerUnit).Grown(ShadowMaps.Blur);
        // The size is tested first, so that nothing too large takes room on the sheet.
        if (around.Width > Largest || around.Height > Largest || _sheet.Place(around.Width, around.Height) is not { } box)
            return null;

        using var tile = new RenderTarget(gl, around.Width, around.Height, format: InternalFormat.Rgba16);
        using var scratch = new RenderTarget(gl, around.Width, around.Height, format: InternalFormat.Rgba16);
        using var buffer = new MeshBuffer(gl, mesh);
        tile.Clear();
        var area = new Vector4(around.Left, around.Bottom, around.Width, around.Height) / ShadowMaps.PixelsPerUnit;
        maps.Caster.Use().Set("uView", ShadowMaps.LookingDown(area)).Set("uFlatten", ShadowMaps.SunSlope).Set("uNearer", 0);
        gl.Enable(EnableCap.Blend);
        // Where triangles overlap, the highest value of each channel stays, whatever their order.
        gl.BlendEquation(BlendEquationModeEXT.Max);
        buffer.Load([instance]);
        buffer.Draw(MeshPart.Body, 1);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.Disable(EnableCap.Blend);
        maps.Soften(tile, scratch);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, tile.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _sheet.Picture.Framebuffer);
        gl.BlitFramebuffer(
            0, 0, box.Width, box.Height, box.Left, box.Bottom, box.Right, box.Top,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        // The anchor is where the model's origin lies in the box: with Left -20 and Bottom -12 it
        // is (20, 12).
        return new Sprite(box, new Vector2(-around.Left, -around.Bottom));
    }
}
