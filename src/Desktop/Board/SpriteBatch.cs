using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// One card facing the player; see SpriteShaders.Vertex.
[StructLayout(LayoutKind.Sequential)]
internal struct SpriteInstance
{
    /// Pixel, depth, opacity.
    public Vector4 Place;

    /// Where the sprite's own right and up go.
    public Vector4 Axes;

    public Vector4 Source;

    /// The pixel that stands on the ground; whether the card is flat; whether it is a sign.
    public Vector4 Anchor;

    /// The last part is the gloss.
    public Vector4 Tint;

    /// The last part says how dark the eyes are.
    public Vector4 Shade;

    /// Hardly ever the same for two that differ.
    public readonly ulong Look => 1 + (ulong)(uint)HashCode.Combine(Place, Axes, Source, Anchor, Tint);

    /// What it covers, unless it is turned.
    public readonly PixelBox Box
    {
        get
        {
            float left = Place.X - Anchor.X * Axes.X, bottom = Place.Y - Anchor.Y * Axes.W;
            return PixelBox.Around(left, bottom, left + Source.Z * Axes.X, bottom + Source.W * Axes.W);
        }
    }
}

/// Collects cards and draws them in one go, the farthest first.
internal sealed class SpriteBatch(GL gl) : IDisposable
{
    private readonly List<(float Order, SpriteInstance Sprite)> _items = [];
    private readonly List<SpriteInstance> _sorted = [];
    private readonly uint _vertexArray = gl.GenVertexArray();
    private ShaderProgram? _program;
    private ShaderProgram? _shadowProgram;
    private uint _instances;

    public bool IsEmpty => _items.Count == 0;

    public void Add(float order, in SpriteInstance sprite) => _items.Add((order, sprite));

    /// Solid ones hide what is drawn after them.
    public void Draw(RenderTarget target, RenderTarget sheet, float pixelsPerUnit, ShaderProgram? program = null, bool areSolid = false)
    {
        _items.Sort(static (a, b) => b.Order.CompareTo(a.Order));
        foreach (var (_, sprite) in _items)
            _sorted.Add(sprite);

        target.Bind();
        gl.Enable(EnableCap.DepthTest);
        gl.DepthMask(areSolid);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        DrawSorted(program ?? (_program ??= new ShaderProgram(gl, SpriteShaders.Vertex, SpriteShaders.Fragment)), target, sheet, pixelsPerUnit);
        gl.DepthMask(true);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
    }

    /// Overlapping shadows don't add up.
    public void DrawShadows(ShadowMaps maps, RenderTarget shadows, ShaderProgram? program = null)
    {
        foreach (var (_, sprite) in _items)
        {
            _sorted.Add(sprite);
            maps.InMotion.Add((sprite.Box, sprite.Look));
        }

        var map = maps.Moving!;
        map.Bind();
        gl.Enable(EnableCap.Blend);
        gl.BlendEquation(BlendEquationModeEXT.Max);
        DrawSorted(program ?? (_shadowProgram ??= new ShaderProgram(gl, SpriteShaders.Vertex, SpriteShaders.ShadowFragment)), map, shadows, ShadowMaps.PixelsPerUnit);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.Disable(EnableCap.Blend);
    }

    public void Dispose()
    {
        _program?.Dispose();
        _shadowProgram?.Dispose();
        gl.DeleteVertexArray(_vertexArray);
        gl.DeleteBuffer(_instances);
    }

    private void DrawSorted(ShaderProgram program, RenderTarget target, RenderTarget sheet, float pixelsPerUnit)
    {
        program.Use()
            .Set("uSheet", 0, sheet.Texture)
            .Set("uPixel", new Vector2(1f / sheet.Width, 1f / sheet.Height))
            .Set("uSize", new Vector2(target.Width, target.Height))
            .Set("uUnit", pixelsPerUnit)
            .Set("uDepth", View.Depth);
        gl.BindVertexArray(_vertexArray);
        if (_instances == 0)
            _instances = MeshBuffer.NewInstances<SpriteInstance>(gl, 0);

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instances);
        gl.BufferData<SpriteInstance>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(_sorted), BufferUsageARB.StreamDraw);
        if (_sorted.Count > 0)
            gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 6, (uint)_sorted.Count);

        _items.Clear();
        _sorted.Clear();
    }
}
