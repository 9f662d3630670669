using System.Numerics;

namespace Scurry.Engine;

/// The parts that recipes are written with. All stand on their place: at is the middle of their foot.
public sealed partial class Mesh
{
    /// Rings from the bottom up, joined by a skin; closed at both ends unless open. Only its outside is seen.
    public Mesh Loft(IReadOnlyList<Ring> rings, Matrix4x4 place, Colour? colour = null, bool open = false)
    {
        float scale = new Vector3(place.M11, place.M12, place.M13).Length();
        Place(Body, new Loft(rings, StepsAround(rings, scale), closedAbove: !open, closedBelow: !open), place, colour);
        return this;
    }

    public Mesh Loft(IReadOnlyList<Ring> rings, Vector3 at = default, Colour? colour = null, bool open = false) =>
        Loft(rings, Matrix4x4.CreateTranslation(at), colour, open);

    /// A block with rounded corners and a soft upper edge.
    public Mesh Box(
        float width, float height, float depth, float corner = 0.2f, float edge = 0.08f, Vector3 at = default, Colour? colour = null,
        Quaternion? turn = null)
    {
        corner = MathF.Min(corner, MathF.Min(width, depth) / 2);
        edge = MathF.Min(edge, height);
        int steps = Math.Max(2, StepsInQuarter(edge));
        var rings = new List<Ring> { new(width / 2, depth / 2, corner, 0, 0.78f) };
        for (int i = 0; i <= steps; i++)
        {
            float angle = i * MathF.PI / 2 / steps;
            float inset = edge * (1 - MathF.Cos(angle));
            rings.Add(new Ring(
                width / 2 - inset, depth / 2 - inset, MathF.Max(0.001f, corner - inset), height - edge + edge * MathF.Sin(angle)));
        }

        return Loft(rings, Placed(at, turn), colour);
    }

    /// Round at both ends, from one radius below to another above; the length is that between the two middles.
    public Mesh Capsule(float below, float above, float length, Vector3 at = default, Colour? colour = null, Quaternion? turn = null) =>
        Loft(Ring.Capsule(below, above, length, Math.Max(3, StepsInQuarter(MathF.Max(below, above)))), Placed(at, turn), colour);

    public Mesh Ball(float radius, Vector3 at = default, Colour? colour = null) => Capsule(radius, radius, 0, at, colour);

    /// A round pillar with soft edges.
    public Mesh Cylinder(float radius, float height, float edge = 0.04f, Vector3 at = default, Colour? colour = null, Quaternion? turn = null) =>
        Box(radius * 2, height, radius * 2, radius, edge, at, colour, turn);

    /// A ring lying on the ground: radius is that of its middle line, thickness that of its tube.
    public Mesh Hoop(float radius, float thickness, Vector3 at = default, Colour? colour = null, Quaternion? turn = null)
    {
        // Most of the tube's own edge is never seen.
        int steps = Math.Max(7, 2 * StepsInQuarter(thickness / 2));
        var rings = new List<Ring>();
        for (int i = 0; i <= steps; i++)
        {
            float angle = i * MathF.PI * 2 / steps;
            rings.Add(Ring.Round(radius + thickness / 2 * MathF.Cos(angle), thickness / 2 * MathF.Sin(angle)));
        }

        return Loft(rings, Placed(at, turn), colour, open: true);
    }

    /// Low walls around a rounded rectangle, which is given by its outer size.
    public Mesh Frame(float width, float depth, float corner, float wall, float height, Vector3 at = default, Colour? colour = null)
    {
        float edge = MathF.Min(wall / 2.5f, height / 2);
        Ring Slice(float inwards, float top, float light = 1) =>
            new(width / 2 - inwards, depth / 2 - inwards, MathF.Max(0.02f, corner - inwards), top, light);

        return Loft(
            [
                Slice(0, 0, 0.8f), Slice(0, height - edge), Slice(edge * 0.3f, height - edge * 0.3f), Slice(edge, height),
                Slice(wall - edge, height), Slice(wall - edge * 0.3f, height - edge * 0.3f), Slice(wall, height - edge), Slice(wall, 0, 0.6f),
            ],
            at,
            colour,
            open: true);
    }

    /// Cuts a round hole into whatever lies there, with a dark shaft below. What falls in is hidden by the ground.
    public Mesh Hole(float radius, float depth = 1.5f, Vector3 at = default, Colour? colour = null) =>
        Hole(radius, radius, radius, depth, at, colour);

    /// The same with a rounded rectangle, given by its half sizes.
    public Mesh Hole(float halfWidth, float halfDepth, float corner, float depth, Vector3 at = default, Colour? colour = null)
    {
        var place = Matrix4x4.CreateTranslation(at);
        Ring Slice(float part, float shrink, float light) =>
            new(halfWidth - shrink, halfDepth - shrink, MathF.Max(0.001f, corner - shrink), -depth * part, light);

        int steps = StepsInQuarter(corner);
        var finish = Finish;
        Finish = new PartFinish(0, ShaftLimb);
        Place(Openings, new Loft([Slice(0, 0, 0), Slice(0, 0, 0)], steps, closedAbove: true, closedBelow: false), place, colour);
        Place(
            Shafts,
            new Loft(
                [
                    Slice(0, 0, 0.62f), Slice(0.12f, 0.005f, 0.44f), Slice(0.3f, 0.02f, 0.28f),
                    Slice(0.6f, 0.05f, 0.15f), Slice(1, 0.08f, 0.09f),
                ],
                steps,
                closedAbove: true,
                closedBelow: false),
            place,
            colour);
        Finish = finish;
        return this;
    }

    private int StepsAround(IReadOnlyList<Ring> rings, float scale) => StepsInQuarter(scale * rings.Max(static ring => ring.Corner));

    /// So many that no side strays further than a quarter of a pixel from the round.
    private int StepsInQuarter(float radius) => Math.Max(1, (int)MathF.Ceiling(1.11f * MathF.Sqrt(radius * PixelsPerUnit)));

    private static Matrix4x4 Placed(Vector3 at, Quaternion? turn) =>
        turn is { } t ? Matrix4x4.CreateFromQuaternion(t) * Matrix4x4.CreateTranslation(at) : Matrix4x4.CreateTranslation(at);
}
