/*
 * Turns a list of rings into vertices and triangles, all within the constructor. It first lays out
 * the corners that every ring shares, then walks the bands in list order, adding rings and joining
 * them, and last puts lids on the ends. Indices count from this loft's own first vertex;
 * Mesh.Place shifts them when it copies the result.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Scurry.Engine;

/// The skin over a pile of rings. Neighbouring bands share their normals where the bend between them is soft.
internal sealed class Loft
{
    private readonly record struct Corner(Vector2 Direction, float SideX, float SideZ);

    private readonly IReadOnlyList<Ring> _rings;
    private readonly List<Corner> _corners = [];

    /// Smoothness is the number of segments in a quarter turn.
    public Loft(IReadOnlyList<Ring> rings, int smoothness, bool closedAbove, bool closedBelow)
    {
        _rings = rings;
        for (int quarter = 0; quarter < 4; quarter++)
        {
            // Both ends of each quarter are included, so neighbouring quarters repeat a direction
            // with different sides, and the gap between them is the straight side. Smoothness must
            // be at least 1, as 0 would divide by zero; 2 gives 12 corners.
            for (int i = 0; i <= smoothness; i++)
            {
                float angle = (quarter + i / (float)smoothness) * MathF.PI / 2;
                _corners.Add(new Corner(
                    new Vector2(MathF.Cos(angle), MathF.Sin(angle)), quarter is 0 or 3 ? 1 : -1, quarter < 2 ? 1 : -1));
            }
        }

        uint? shared = null;
        for (int i = 0; i + 1 < rings.Count; i++)
        {
            var normal = BandNormal(i);
            // Above 0.55 the bend is less than about 57 degrees. The upper ring then takes the
            // middle normal and serves the next band too; otherwise that band adds its own copy,
            // which keeps the edge sharp.
            bool soft = i + 2 < rings.Count && Vector2.Dot(BandNormal(i + 1), normal) > 0.55f;
            uint lower = shared ?? AddRing(rings[i], normal);
            uint upper = AddRing(rings[i + 1], soft ? Vector2.Normalize(BandNormal(i + 1) + normal) : normal);
            shared = soft ? upper : null;
            Join(lower, upper);
        }

        // A lid needs vertices of its own because its normal differs from the wall's. Ends that
        // are points need none.
        if (closedAbove && rings[^1].HalfWidth > 0.001f)
            Close(AddRing(rings[^1], Vector2.UnitY), 0, 1);

        if (closedBelow && rings[0].HalfWidth > 0.001f)
            Close(AddRing(rings[0], -Vector2.UnitY), 1, 0);
    }

    public List<Vertex> Vertices { get; } = [];

    public List<uint> Indices { get; } = [];

    /// X points outwards, Y up.
    private Vector2 BandNormal(int band)
    {
        Ring lower = _rings[band], upper = _rings[band + 1];
        // At right angles to the slope, with width and depth averaged. Rings that go down the list
        // in height give a negative X, so shafts face inwards.
        var normal = new Vector2(
            upper.Height - lower.Height,
            -(upper.HalfWidth + upper.HalfDepth - lower.HalfWidth - lower.HalfDepth) / 2);
        // Two equal rings have no direction; zero avoids NaN and never counts as soft.
        return normal.LengthSquared() < 1e-10f ? Vector2.Zero : Vector2.Normalize(normal);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private uint AddRing(Ring ring, Vector2 normal)
    {
        uint first = (uint)Vertices.Count;
        // At a point the corners coincide, so they all look straight up or down.
        if (ring.HalfWidth < 0.001f)
            normal = new Vector2(0, MathF.Sign(normal.Y));

        foreach (var (direction, sideX, sideZ) in _corners)
        {
            var position = new Vector3(
                direction.X * ring.Corner + sideX * (ring.HalfWidth - ring.Corner),
                ring.Height,
                direction.Y * ring.Corner + sideZ * (ring.HalfDepth - ring.Corner));
            Vertices.Add(new Vertex(
                position, new Vector3(direction.X * normal.X, normal.Y, direction.Y * normal.X), ring.Light, 0, Vector4.One));
        }

        return first;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Join(uint lower, uint upper)
    {
        uint count = (uint)_corners.Count;
        for (uint i = 0; i < count; i++)
        {
            // The last corner joins the first again; 12 corners make 24 triangles.
            uint next = (i + 1) % count;
            Indices.AddRange([lower + i, lower + next, upper + i, lower + next, upper + next, upper + i]);
        }
    }

    /// Which of two neighbours comes first decides to which side the lid looks.
    private void Close(uint first, uint one, uint other)
    {
        // A fan from the first corner, which works because the outline is convex.
        for (uint i = 1; i + 1 < _corners.Count; i++)
            Indices.AddRange([first, first + i + one, first + i + other]);
    }
}
