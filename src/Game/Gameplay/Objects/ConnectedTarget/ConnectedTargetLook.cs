using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A golden clasp holds two neighbouring boxes together. Those farther apart are tied by a cord above the
/// boxes between them.
internal static class ConnectedTargetLook
{
    private const float FarthestNeighbour = 3;

    private static readonly Shape _clasp = new("Target clasp", static mesh => mesh
        .Gloss(0.8f).Box(0.62f, 0.32f, 0.9f, corner: 0.16f, edge: 0.08f, at: new(0, 0.42f, -0.18f), colour: Materials.Gold)
        .Box(0.62f, 0.5f, 0.16f, corner: 0.07f, edge: 0.08f, at: new(0, 0.06f, -0.55f), colour: Materials.Gold)
        .Hoop(0.15f, 0.09f, at: new(0, 0.75f, -0.16f), colour: 0xe8901a));

    private static readonly Shape _knob = new("Target knob", static mesh => mesh.Gloss(0.8f).Ball(0.15f));

    /// It stays with the left box.
    public static void Tie(TargetBox left, TargetBox right)
    {
        var way = left.Object.PointFromWorld(right.Position);
        if (way.X < FarthestNeighbour)
        {
            left.Attach(new Model(_clasp, Colour.White) { LocalPosition = way / 2 });
            return;
        }

        var (from, to) = (Knob(0.85f), Knob(way.X - 0.85f));
        left.Attach(from, to, new Rope { From = from, To = to, Width = 0.16f, Colour = Materials.Gold });
    }

    private static Model Knob(float x) => new(_knob, Materials.Gold) { LocalPosition = new Vector3(x, 0.7f, 0.3f) };
}
