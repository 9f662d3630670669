using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Rims whose colours run round while they rest themselves. Their light is painted once for each shape, and each frame
/// the colours of the moment are laid over the still picture.
internal sealed class TurningPatterns(GL gl, SpriteSheet sheet, SpriteBrush brush, ShadowMaps shadows) : IDisposable
{
    private readonly SpriteStore<Shape> _sprites = new(sheet);
    private readonly ShaderProgram _light = new(gl, Shaders.MeshVertex, Shaders.PatternedFragment);
    private readonly ShaderProgram _program = new(gl, SpriteShaders.PatternedVertex, SpriteShaders.PatternedFragment);
    private readonly SpriteBatch _batch = new(gl);

    public void Draw(RenderTarget target, View view, List<Model> models)
    {
        foreach (var model in models)
            Add(model, view);

        if (_batch.IsEmpty)
            return;

        shadows.GiveTo(_program.Use(), firstUnit: 1);
        _batch.Draw(target, sheet.Picture, view.PixelsPerUnit, _program);
    }

    public void Dispose()
    {
        _light.Dispose();
        _program.Dispose();
        _batch.Dispose();
    }

    /// Until there is room for it, the pattern of the still picture is seen.
    private void Add(Model model, View view)
    {
        // The same corners as in the still picture below.
        var mesh = model.Shape.MeshFor(sheet.PixelsPerUnit);
        if (!_sprites.TryFind(model.Shape, out var sprite))
        {
            if (Paint(mesh) is not { } painted)
                return;

            sprite = _sprites.Keep(model.Shape, painted);
        }

        float scale = model.Object.ToWorld.M11;
        var place = view.Project(model.Position);
        _batch.Add(place.Z, new SpriteInstance
        {
            Place = new Vector4(place.X, place.Y, scale * view.PixelsPerUnit / sheet.PixelsPerUnit, model.Bands),
            Axes = new Vector4(model.Position, scale),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, mesh.Lowest.Y, mesh.Highest.Y),
            Tint = new Vector4(model.Colour.R, model.Colour.G, model.Colour.B, (int)model.Pattern),
            Shade = new Vector4(model.SecondColour.R, model.SecondColour.G, model.SecondColour.B, model.Spin),
        });
    }

    private Sprite? Paint(Mesh mesh)
    {
        var instance = new ModelInstance(Matrix4x4.Identity, Colour.White);
        return brush.Paint(mesh, instance, view =>
        {
            using var buffer = new MeshBuffer(gl, mesh);
            _light.Use()
                .Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0)
                .Set("uHeights", new Vector2(mesh.Lowest.Y, mesh.Highest.Y));
            gl.Enable(EnableCap.CullFace);
            buffer.Load([instance]);
            buffer.Draw(MeshPart.Body, 1);
            gl.Disable(EnableCap.CullFace);
        });
    }
}
