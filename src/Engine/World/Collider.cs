/*
 * Finds what a ray hits first and what reaches into a ball. Colliders enter a shared list when
 * enabled and leave it when disabled; Hit and Within walk that list, sift by layer and leave the
 * geometry to DistanceAlong and Reaches of each shape. Both shapes work from the object's ToWorld
 * at the moment of asking, so they follow its place and scale.
 */
using System.Numerics;

namespace Scurry.Engine;

public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point)
{
    public SceneObject Object => Collider.Object;
}

/// Something taps and explosions can find. It pushes nothing.
public abstract class Collider : Component
{
    private static readonly PerGame<List<Collider>> _all = new(static () => []);

    /// Middle, seen from the object.
    public Vector3 Centre { get; set; }

    /// The nearest one hit on these layers, or on any when none is named.
    public static RayHit? Hit(Ray ray, params string[] layers)
    {
        RayHit? nearest = null;
        foreach (var collider in _all.Value)
        {
            // While nothing is found the comparison with null is false, so the first hit is taken.
            // At equal distance the earlier one in the list stays.
            if (collider.IsOn(layers) && collider.DistanceAlong(ray) is { } distance && !(nearest?.Distance <= distance))
                nearest = new RayHit(collider, distance, ray.Origin + ray.Direction * distance);
        }

        return nearest;
    }

    /// All that reach into a ball, on these layers or on any when none is named.
    public static List<Collider> Within(Vector3 centre, float radius, params string[] layers) =>
        _all.Value.FindAll(collider => collider.IsOn(layers) && collider.Reaches(centre, radius));

    protected override void OnEnabled() => _all.Value.Add(this);

    protected override void OnDisabled() => _all.Value.Remove(this);

    /// <summary>
    /// Null is a miss, and 0 means that the ray starts inside. It counts in lengths of the ray's
    /// Direction, as Hit multiplies the two to get the point.
    /// </summary>
    protected abstract float? DistanceAlong(Ray ray);

    protected abstract bool Reaches(Vector3 centre, float radius);

    private bool IsOn(string[] layers) => layers.Length == 0 || layers.Contains(Object.Layer);
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private float WorldRadius
    {
        get
        {
            var place = Object.ToWorld;
            float x = new Vector3(place.M11, place.M12, place.M13).Length();
            float y = new Vector3(place.M21, place.M22, place.M23).Length();
            float z = new Vector3(place.M31, place.M32, place.M33).Length();
            // The rows' lengths are the object's scale along its axes. The greatest counts for
            // all, so a radius of 0.5 under a scale of (1, 2, 1) is a full ball of radius 1.
            return Radius * MathF.Max(x, MathF.Max(y, z));
        }
    }

    protected override float? DistanceAlong(Ray ray)
    {
        var toCentre = Object.PointToWorld(Centre) - ray.Origin;
        float along = Vector3.Dot(toCentre, ray.Direction);
        float radius = WorldRadius;
        // Pythagoras, for a Direction of length 1: radius 5, centre 10 along and 3 aside gives 25
        // - 9 = 16, so half the chord is 4 and the hit lies at 6.
        float half = radius * radius - (toCentre.LengthSquared() - along * along);
        if (half < 0)
            return null;

        half = MathF.Sqrt(half);
        return along + half < 0 ? null : MathF.Max(0, along - half);
    }

    protected override bool Reaches(Vector3 centre, float radius) =>
        Vector3.Distance(Object.PointToWorld(Centre), centre) <= radius + WorldRadius;
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    protected override float? DistanceAlong(Ray ray)
    {
        // An object scaled to 0 along an axis has no inverse and cannot be hit.
        if (!Matrix4x4.Invert(Object.ToWorld, out var back))
            return null;

        var origin = Vector3.Transform(ray.Origin, back) - Centre;
        // Not normalised again, so that distances found in the object's space still hold for the
        // ray in the world.
        var direction = Vector3.TransformNormal(ray.Direction, back);
        float enter = 0, leave = float.MaxValue;
        for (int axis = 0; axis < 3; axis++)
        {
            float half = Size[axis] / 2;
            // Parallel to this pair of faces, where dividing would fail: the ray passes between
            // them all the way or misses.
            if (MathF.Abs(direction[axis]) < 1e-7f)
            {
                if (MathF.Abs(origin[axis]) > half)
                    return null;

                continue;
            }

            float first = (-half - origin[axis]) / direction[axis], second = (half - origin[axis]) / direction[axis];
            // The ray is inside once it has entered all three pairs of faces and until it leaves
            // the first. As enter starts at 0, a box behind the ray ends with leave below enter.
            enter = MathF.Max(enter, MathF.Min(first, second));
            leave = MathF.Min(leave, MathF.Max(first, second));
        }

        return enter <= leave ? enter : null;
    }

    protected override bool Reaches(Vector3 centre, float radius)
    {
        var inside = Object.PointFromWorld(centre) - Centre;
        var nearest = Vector3.Clamp(inside, -Size / 2, Size / 2) + Centre;
        // Measured back in the world, because the radius is not scaled with the object.
        return Vector3.Distance(Object.PointToWorld(nearest), centre) <= radius;
    }
}
