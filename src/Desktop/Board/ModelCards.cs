/*
 * Replaces moving tiles by pictures that are painted once per look and kept on a sprite sheet.
 * Suits tells which models qualify, Add paints a missing picture and queues a card at the model's
 * place, and Draw lays down the queued cards with the current shadows. Painting goes through the
 * shared brush and painter, so it replaces whatever models the painter had collected.
 */
using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Moving models that many others look like: the board's tiles, which sink and rise by the dozen under a running crowd.
/// Each kind is painted once and then laid down as a card, with the shadows on it.
internal sealed class ModelCards(GL gl, SpriteSheet sheet, FineBrush brush, ModelPainter painter, ShadowMaps shadows) : IDisposable
{
    /// <summary>
    /// All that tells one picture from another. Place and scale are left out, as Add applies them
    /// to the card.
    /// </summary>
    private readonly record struct Key(Shape Shape, Colour Colour, Colour? Shade);

    /// People would have to pass behind anything higher.
    private const float Highest = 0.05f;

    /// <summary>
    /// In units, for the width and the depth of the mesh.
    /// </summary>
    private const float Largest = 2.5f;

    private readonly SpriteStore<Key> _sprites = new(sheet);
    private readonly ShaderProgram _program = new(gl, SpriteShaders.FloorVertex, SpriteShaders.FloorFragment);
    private readonly SpriteBatch _batch = new(gl);

    /// Plain, small, upright, and under people's feet.
    public static bool Suits(Model model)
    {
        var place = model.Object.ToWorld;
        var mesh = model.Shape.Mesh;
        return place.M42 + mesh.Highest.Y <= Highest
            && mesh.Highest.X - mesh.Lowest.X <= Largest
            && mesh.Highest.Z - mesh.Lowest.Z <= Largest
            && mesh.Openings.Count == 0
            && model.Outline <= 0
            && !ModelInstance.NeedsFancyShader(model)
            && model.Object.IsUpright;
    }

    public void Add(Model model, View view)
    {
        var key = new Key(model.Shape, model.Colour, model.Shade);
        if (!_sprites.TryFind(key, out var sprite))
            sprite = Paint(key);

        var mesh = model.Shape.Mesh;
        float scale = model.Object.ToWorld.M11;
        // The middle of the top front edge, which is the point that Paint uses as the anchor.
        var edge = model.Position + new Vector3(0, mesh.Highest.Y, mesh.Lowest.Z) * scale;
        var place = view.Project(edge);
        // Pictures have the sheet's resolution: at 80 pixels a unit there and 40 in the view, a
        // model of scale 1 gets a card of size 0.5.
        float size = scale * view.PixelsPerUnit / sheet.PixelsPerUnit;
        _batch.Add(place.Z, new SpriteInstance
        {
            Place = new Vector4(place, edge.Y),
            Axes = new Vector4(size, 0, 0, size),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 0, 0),
        });
    }

    public void Draw(RenderTarget target, View view)
    {
        if (_batch.IsEmpty)
            return;

        // Shadows are laid on here and not in the picture, since they change with the tile's
        // place.
        shadows.GiveTo(_program.Use(), firstUnit: 1)
            .Set("uToWorld", view.ToSeen);
        _batch.Draw(target, sheet.Picture, view.PixelsPerUnit, _program);
    }

    public void Dispose()
    {
        _program.Dispose();
        _batch.Dispose();
    }

    /// The anchor is the middle of its front edge.
    private Sprite Paint(Key key)
    {
        float unit = sheet.PixelsPerUnit;
        var mesh = key.Shape.Mesh;
        var low = new Vector3(mesh.Lowest.X, 0, mesh.Lowest.Z) * unit;
        var high = new Vector3(mesh.Highest.X, 0, mesh.Highest.Z) * unit;
        // The camera looks down at a slant, so upright sides shrink by Cos and the flat top by
        // Sin.
        float thickness = (mesh.Highest.Y - mesh.Lowest.Y) * unit * WorldCamera.Cos;
        // One pixel is left free on each side. At 40 pixels a unit, a mesh from -0.5 to 0.5 has
        // its anchor at 20 + 1 = 21 and a width of 21 + 20 + 1 = 42.
        var anchor = new Vector2(MathF.Ceiling(-low.X) + 1, MathF.Ceiling(thickness) + 1);
        int width = (int)anchor.X + (int)MathF.Ceiling(high.X) + 1;
        int height = (int)anchor.Y + (int)MathF.Ceiling((high.Z - low.Z) * WorldCamera.Sin) + 1;
        // With no room left, another picture stands in. It is not kept under this key, so the next
        // Add tries again.
        if (sheet.Place(width, height) is not { } box)
            return _sprites.Any;

        // How far the top front edge appears above the origin. Taking it off the view's origin
        // puts that edge on the anchor.
        float edge = Vector3.Dot(new Vector3(0, mesh.Highest.Y, mesh.Lowest.Z), WorldCamera.Up) * unit;
        var view = new View(width, height, anchor - new Vector2(0, edge), unit);
        var model = new Model(key.Shape, key.Colour) { Shade = key.Shade };
        brush.Paint(sheet.Picture, box, () => painter.PaintAlone(model, view));
        return _sprites.Keep(key, new Sprite(box, anchor));
    }
}
