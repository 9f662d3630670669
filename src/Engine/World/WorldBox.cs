/*
 * Computes upright boxes in world space for models and figures, and merges them into one for an
 * object with its children. Each mesh box is carried through the object's matrix corner by corner,
 * so a turned object gets a box that encloses its turned mesh box and may be looser than the mesh
 * itself.
 */
using System.Numerics;

namespace Scurry.Engine;

/// The space that something takes up in the world.
public readonly record struct WorldBox(Vector3 Lowest, Vector3 Highest)
{
    public Vector3 Centre => (Lowest + Highest) / 2;

    public Vector3 Size => Highest - Lowest;

    /// Around all that is seen of an object and its parts; null when there is nothing to see.
    public static WorldBox? Around(SceneObject target)
    {
        WorldBox? whole = null;
        foreach (var visual in target.AllInChildren<Visual>())
        {
            WorldBox? box = visual switch
            {
                Model { Shape.Mesh.Vertices.Count: > 0 } model => Of(model),
                Figure figure => Of(FigureShape.Body.Mesh, Matrix4x4.CreateScale(FigureShape.Scale) * figure.Object.ToWorld),
                _ => null,
            };
            // The first part is taken as it is; starting from an empty box at the origin would
            // stretch the result to there.
            if (box is { } part)
                whole = whole is { } rest ? new WorldBox(Vector3.Min(rest.Lowest, part.Lowest), Vector3.Max(rest.Highest, part.Highest)) : part;
        }

        return whole;
    }

    internal static WorldBox Of(Model model)
    {
        var (lowest, highest) = Of(model.Shape.Mesh, model.Object.ToWorld);
        // Added after the transform, so the outline is in world units and doesn't grow with the
        // object's scale.
        var outline = new Vector3(model.Outline);
        return new WorldBox(lowest - outline, highest + outline);
    }

    /// Whatever their heights.
    internal bool MeetsOnGround(WorldBox other) =>
        Lowest.X < other.Highest.X && other.Lowest.X < Highest.X && Lowest.Z < other.Highest.Z && other.Lowest.Z < Highest.Z;

    /// <summary>
    /// Bits 0, 1 and 2 choose the high side of X, Y and Z: 5 is highest X, lowest Y, highest Z.
    /// </summary>
    internal Vector3 Corner(int index) => new(
        (index & 1) == 0 ? Lowest.X : Highest.X,
        (index & 2) == 0 ? Lowest.Y : Highest.Y,
        (index & 4) == 0 ? Lowest.Z : Highest.Z);

    private static WorldBox Of(Mesh mesh, Matrix4x4 place)
    {
        var own = new WorldBox(mesh.Lowest, mesh.Highest);
        // Inside out at first, so that the first corner replaces both.
        Vector3 lowest = new(float.MaxValue), highest = new(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            var corner = Vector3.Transform(own.Corner(i), place);
            lowest = Vector3.Min(lowest, corner);
            highest = Vector3.Max(highest, corner);
        }

        return new WorldBox(lowest, highest);
    }
}
