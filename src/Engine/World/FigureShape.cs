/*
 * Builds a figure's mesh from lofted parts, once for each size step that Shape is asked for. Mesh
 * carries limb and gloss over from call to call, so the order counts: the trunk comes before any
 * On and stays on limb 0, and the eyes follow the head to share its limb 5.
 */
using System.Numerics;

namespace Scurry.Engine;

/// The body of the little people, facing up the screen, one unit and a bit tall.
internal static class FigureShape
{
    public const float Scale = 1.16f;

    private const uint Ink = 0x22162c;

    public static readonly Shape Body = new("Figure", static mesh =>
    {
        // The end radii of 0.0005 are points to Loft, which then adds no lids.
        mesh.Loft([
            Ring.Round(0.0005f, 0.22f, 0.6f), Ring.Round(0.13f, 0.25f, 0.7f), Ring.Round(0.178f, 0.36f, 0.85f),
            Ring.Round(0.178f, 0.46f), Ring.Round(0.16f, 0.60f, 0.95f), Ring.Round(0.13f, 0.72f, 0.6f), Ring.Round(0.0005f, 0.80f, 0.5f),
        ]);

        foreach (int side in (int[])[-1, 1])
        {
            mesh.On(side < 0 ? 1 : 2).Capsule(0.088f, 0.085f, 0.22f, new Vector3(0.09f * side, 0.10f, 0));
            // Lowered by its length first, the arm turns about its upper middle, which then moves
            // to the shoulder.
            mesh.On(side < 0 ? 3 : 4).Loft(
                Ring.Capsule(0.076f, 0.062f, length: 0.25f, steps: 4),
                // Hangs down from the shoulder.
                Matrix4x4.CreateTranslation(0, -0.25f, 0) * Matrix4x4.CreateRotationZ(side * 0.5f) * Matrix4x4.CreateTranslation(0.15f * side, 0.67f, 0));
        }

        // The face looks up a little, towards the player.
        var face = Matrix4x4.CreateRotationX(-0.62f) * Matrix4x4.CreateTranslation(0, 0.98f, 0.01f);
        mesh.On(5).Loft(Ring.Capsule(0.292f, 0.292f, length: 0, steps: 9), face);
        foreach (int side in (int[])[-1, 1])
        {
            // Lays the dome's height along Z. Its foot is 0.286 from the head's middle, just
            // inside the radius of 0.292.
            var eye = Matrix4x4.CreateScale(0.046f, 0.03f, 0.066f)
                * Matrix4x4.CreateRotationX(MathF.PI / 2)
                * Matrix4x4.CreateRotationY(side * 0.34f)
                * Matrix4x4.CreateTranslation(0.098f * side, 0.02f, 0.268f);
            mesh.Gloss(0.5f).Loft([Ring.Round(1, 0), Ring.Round(0.8f, 0.6f), Ring.Round(0.0005f, 1)], eye * face, Ink);
        }
    });
}
