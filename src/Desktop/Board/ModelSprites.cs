using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// Models that cover people: what hovers above them, what they carry, glass they stand behind. Each is painted once, and
/// then takes its place among the people like one of them.
internal sealed class ModelSprites(SpriteSheet sheet, SpriteBrush brush, ModelPainter painter)
{
    private readonly record struct Key(Shape Shape, Colour Colour, Colour? Shade, Surface Surface, int Degrees, Vector3 Stretch);

    private const float Largest = 4.2f;

    /// In motion nobody notices that they turn by so many degrees at once.
    private const int TurnInMotion = 15;

    private readonly SpriteStore<Key> _sprites = new(sheet);

    /// Null for those that have to be drawn anew each frame. What is being stretched would need a new sprite each time.
    public Sprite? Of(Model model, bool isResting)
    {
        if (model.Outline > 0 || model.Fill > 0 || model.Pattern != Pattern.Plain || model.Shape.Mesh.Openings.Count > 0
            || !Matrix4x4.Decompose(model.Object.ToWorld, out var scale, out var turn, out _)
            || MathF.Abs(turn.X) + MathF.Abs(turn.Z) > 0.001f
            || Vector3.Distance(model.Shape.Mesh.Lowest, model.Shape.Mesh.Highest) * scale.X > Largest)
            return null;

        var stretch = Vector3.Round(scale / scale.X * 100) / 100;
        if (!isResting && stretch != Vector3.One)
            return null;

        int step = isResting ? 1 : TurnInMotion;
        int degrees = (int)MathF.Round(float.RadiansToDegrees(2 * MathF.Atan2(turn.Y, turn.W)) / step) * step;
        var key = new Key(model.Shape, model.Colour, model.Shade, model.Surface, (degrees + 720) % 360, stretch);
        if (_sprites.TryFind(key, out var sprite))
            return sprite;

        return Paint(key) is { } painted ? _sprites.Keep(key, painted) : null;
    }

    private Sprite? Paint(Key key)
    {
        var model = new Model(key.Shape, key.Colour)
        {
            Shade = key.Shade,
            Surface = key.Surface,
            LocalRotation = Turn.Degrees(0, key.Degrees, 0),
            LocalScale = key.Stretch,
        };
        return brush.Paint(key.Shape.Mesh, ModelInstance.Of(model), view => painter.PaintAlone(model, view));
    }
}
