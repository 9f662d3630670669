using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Ice is solid and blue, so that the colours beside it stay bright. Snow and glints lie on it.
internal static class IceParts
{
    private static readonly Colour _shade = 0x1f86ea;

    private static readonly Shape _snow = new("Snow", static mesh => mesh
        .Gloss(0.5f)
        .Loft([Ring.Round(0.48f, 0, 0.9f), Ring.Round(0.54f, 0.07f), Ring.Round(0.46f, 0.16f), Ring.Round(0.25f, 0.22f), Ring.Round(0.001f, 0.23f)]));

    private static readonly Shape _glint = new("Glint", static mesh => mesh
        .Box(0.09f, 0.012f, 0.44f, corner: 0.045f, edge: 0.01f, turn: Turn.Degrees(0, 40, 0))
        .Box(0.07f, 0.012f, 0.2f, corner: 0.035f, edge: 0.01f, at: new(0.17f, 0, -0.08f), turn: Turn.Degrees(0, 40, 0)));

    /// How many people are still to jump before it breaks.
    public static WorldText Number(Vector3 at, float height = 0.86f) => new() { Height = height, OutlineColour = 0x1263c4, LocalPosition = at };

    public static Model Block(Shape shape) => new(shape, Materials.Ice) { Shade = _shade };

    public static Model Snow(Vector3 at, float size) =>
        new(_snow, Materials.Snow) { Shade = 0x9fdcff, LocalPosition = at, LocalScale = new Vector3(size), CastsShadow = false };

    public static Model Glint(Vector3 at) => new(_glint, Colour.White) { Surface = Surface.Glow, LocalPosition = at, CastsShadow = false };

    /// The number swells for a moment when it changes.
    public static void Beat(WorldText number)
    {
        Tween.StopAll(number, complete: true);
        Tween.PunchScale(number, 0.35f, 0.3f, swings: 3);
    }

    /// Ice of three pieces loses one with each third of its number; the last piece goes with the last of it.
    public static void Melt(SceneObject[] pieces, int left, int total)
    {
        int whole = ((float)left / total) switch
        {
            <= 0 => 0,
            > 0.66f => 3,
            > 0.33f => 2,
            _ => 1,
        };
        foreach (var piece in pieces.SkipLast(whole))
        {
            if (piece.Active)
                Shatter(piece);
        }
    }

    private static void Shatter(SceneObject piece)
    {
        Burst.At(piece.Parent!, piece.Position, Materials.Ice, Materials.Snow, Colour.White);
        piece.Active = false;
    }
}
