/*
 * Builds the island, its stepping stones and the clouds by stacking round rings, each given by
 * radius and height. Ground, Lawn, Well and Rim are laid over one another around a shared origin,
 * so their radii and heights have to change together. Circle supplies rings along a circular
 * profile, which Rim closes into a tube and Puff cuts down to a ball.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Round ground with a hole in it, floating among clouds. They are seen from close by, so they have more corners
/// than what stands on a board.
public static class IslandShapes
{
    /// Of the ground that people stand on.
    public const float Top = 0.165f;

    public static readonly Shape Ground = new("Island", static mesh => mesh
        .Gloss(0.5f)
        .Loft(
        [
            Ring.Round(1.86f, -0.95f, 0.5f), Ring.Round(1.98f, -0.8f, 0.7f), Ring.Round(2.02f, -0.45f, 0.9f), Ring.Round(2.02f, -0.06f),
            Ring.Round(2.0f, 0.05f), Ring.Round(1.94f, 0.11f), Ring.Round(1.86f, 0.13f),
        ]));

    /// <summary>
    /// Starts at 0.08, below the ground's last ring at 0.13, so no gap shows between them.
    /// </summary>
    public static readonly Shape Lawn = new("Island lawn", static mesh => mesh
        .Gloss(0.1f).Loft([Ring.Round(1.84f, 0.08f), Ring.Round(1.81f, 0.15f), Ring.Round(1.76f, Top)]));

    public static readonly Shape Well = new("Island well", static mesh => mesh.Hole(0.78f, depth: 1.7f, at: new(0, Top + 0.005f, 0)));

    /// <summary>
    /// The tube reaches from radius 0.74 to 1.06 and so covers the well's edge at 0.78.
    /// </summary>
    public static readonly Shape Rim = new("Island rim", static mesh => mesh
        .Gloss(1).Loft(Circle(16, angle => Ring.Round(0.9f + 0.16f * MathF.Cos(angle), 0.16f * MathF.Sin(angle))), at: new(0, Top + 0.03f, 0), open: true));

    public static readonly Shape Stone = new("Stepping stone", static mesh => mesh
        .Gloss(0.4f).Loft([Ring.Round(0.15f, -0.1f, 0.7f), Ring.Round(0.17f, 0), Ring.Round(0.15f, 0.05f), Ring.Round(0.11f, 0.07f)]));

    public static readonly Shape Cloud = new("Cloud", static mesh =>
    {
        Puff(mesh, 0.62f, 0, 0);
        Puff(mesh, 0.46f, 0.66f, -0.06f);
        Puff(mesh, 0.42f, -0.64f, -0.08f);
        Puff(mesh, 0.3f, 1.12f, -0.14f);
        Puff(mesh, 0.28f, -1.06f, -0.16f);
    });

    /// <summary>
    /// Of the 33 rings the first 17 run from angle 0 to half a turn, bottom to top; the minimum
    /// keeps the end rings from shrinking to nothing.
    /// </summary>
    private static void Puff(Mesh mesh, float radius, float x, float y) => mesh.Loft(
        Circle(32, angle => Ring.Round(MathF.Max(0.001f, radius * MathF.Sin(angle)), -radius * MathF.Cos(angle)))[..17],
        at: new(x, y, 0));

    /// Both ends included.
    private static Ring[] Circle(int corners, Func<float, Ring> ringAt) =>
        [.. Enumerable.Range(0, corners + 1).Select(corner => ringAt(corner * MathF.Tau / corners))];
}
