using System.Numerics;

namespace Scurry.Engine;

/// Where the object is: left-handed, x right, y up, z towards the top of the screen.
public sealed partial class SceneObject
{
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private bool _moved = true;

    /// Grows with every move of the object or its parents, so that whoever draws it can tell.
    public int PlaceVersion { get; private set; }

    public Vector3 LocalPosition
    {
        get;
        set => Move(ref field, value);
    }

    public Quaternion LocalRotation
    {
        get;
        set => Move(ref field, value);
    } = Quaternion.Identity;

    public Vector3 LocalScale
    {
        get;
        set => Move(ref field, value);
    } = Vector3.One;

    public Vector3 Position
    {
        get => Parent == null ? LocalPosition : ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.PointFromWorld(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? LocalRotation : Quaternion.Normalize(Parent.Rotation * LocalRotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// Neither turned nor stretched, but as large as it likes.
    internal bool IsUpright => ToWorld with { Translation = Vector3.Zero } == Matrix4x4.CreateScale(ToWorld.M11);

    public Matrix4x4 ToWorld
    {
        get
        {
            if (!_moved)
                return _toWorld;

            _toWorld = Matrix4x4.CreateScale(LocalScale)
                * Matrix4x4.CreateFromQuaternion(LocalRotation)
                * Matrix4x4.CreateTranslation(LocalPosition);
            if (Parent != null)
                _toWorld *= Parent.ToWorld;

            _moved = false;
            return _toWorld;
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 PointFromWorld(Vector3 world) =>
        Matrix4x4.Invert(ToWorld, out var back) ? Vector3.Transform(world, back) : Vector3.Zero;

    /// Joins another parent without being seen to move, turn or change its size.
    public void MoveTo(SceneObject parent)
    {
        if (parent == Parent)
            return;

        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Parent = parent;
        Position = position;
        Rotation = rotation;
        var outer = parent.WorldScale;
        LocalScale = new Vector3(Part(scale.X, outer.X), Part(scale.Y, outer.Y), Part(scale.Z, outer.Z));

        static float Part(float inner, float outer) => outer == 0 ? 0 : inner / outer;
    }

    private Vector3 WorldScale => Parent == null ? LocalScale : LocalScale * Parent.WorldScale;

    private void Move<T>(ref T place, T to) where T : struct, IEquatable<T>
    {
        if (place.Equals(to))
            return;

        place = to;
        MarkMoved();
    }

    private void MarkMoved()
    {
        _moved = true;
        PlaceVersion++;
        foreach (var child in _children)
            child.MarkMoved();
    }
}

public static class Turn
{
    /// Degrees about x, y and z, applied in the order z, x, y. A turn of 90 about y faces right instead of up the screen.
    public static Quaternion Degrees(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    /// Upright, looking that way.
    public static Quaternion Towards(Vector3 direction) =>
        Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), 0, 0);
}
