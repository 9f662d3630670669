using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A golden clasp holds two neighbouring boxes together: they leave as one.
internal static class ConnectedTargetLook
{
    private static readonly Shape _clasp = new("Target clasp", static mesh => mesh
        .Gloss(0.8f).Box(0.62f, 0.32f, 0.9f, corner: 0.16f, edge: 0.08f, at: new(0, 0.42f, -0.18f), colour: Materials.Gold)
        .Box(0.62f, 0.5f, 0.16f, corner: 0.07f, edge: 0.08f, at: new(0, 0.06f, -0.55f), colour: Materials.Gold)
        .Hoop(0.15f, 0.09f, at: new(0, 0.75f, -0.16f), colour: 0xe8901a));

    public static Model Between(TargetBox left, TargetBox right)
    {
        var clasp = new Model(_clasp, Colour.White);
        left.Attach(clasp);
        clasp.LocalPosition = left.Object.PointFromWorld((left.Position + right.Position) / 2);
        return clasp;
    }
}
