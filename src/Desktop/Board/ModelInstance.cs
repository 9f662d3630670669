/*
 * Packs a model's place, colours and effects into ten groups of four floats, which MeshBuffer
 * passes to the shader once per instance. Of fills them for the model itself and OutlineOf for its
 * swollen outline, while the two tests decide which shader and pass a model needs. AreaOf repeats
 * the shader's posing on the processor, to find how much of a picture a figure covers.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// What the mesh shader is told about one model; see Shaders.MeshVertex for the meaning of each part.
[StructLayout(LayoutKind.Sequential)]
internal struct ModelInstance
{
    /// <summary>
    /// The fields are read as attributes in this order, so moving one changes what the shader
    /// receives.
    /// </summary>
    public Vector4 X;
    public Vector4 Y;
    public Vector4 Z;
    public Vector4 Colour;
    public Vector4 Shade;
    public Vector4 Limbs;
    public Vector4 Pattern;
    public Vector4 Fill;
    public Vector4 Second;
    public Vector4 FillColour;

    public ModelInstance(Matrix4x4 place, Colour colour)
    {
        // Each row gives one world coordinate as a dot product with (x, y, z, 1). For a move by 3
        // along x, X is (1, 0, 0, 3), and a point at 2 lands on 5.
        X = new Vector4(place.M11, place.M21, place.M31, place.M41);
        Y = new Vector4(place.M12, place.M22, place.M32, place.M42);
        Z = new Vector4(place.M13, place.M23, place.M33, place.M43);
        Colour = Rgb(colour, 0);
        // Opacity, which would otherwise stay at 0.
        Pattern.W = 1;
    }

    public static bool NeedsFancyShader(Model model) =>
        model.Pattern != Engine.Pattern.Plain || model.Fill > 0 || model.Surface is Surface.Ice or Surface.Glow || model.Alpha < 1;

    /// Lets the things behind it show through.
    public static bool IsClear(Model model) => model.Surface == Surface.Ice || model.Alpha < 1;

    public static ModelInstance Of(Model model)
    {
        var mesh = model.Shape.Mesh;
        var instance = new ModelInstance(model.Object.ToWorld, model.Colour)
        {
            Pattern = new Vector4((int)model.Pattern, model.Bands, model.Spin, model.Alpha),
            Second = Rgb(model.SecondColour, 0),
            FillColour = Rgb(model.FillColour, model.FillDirection == FillDirection.Inwards ? 1 : 0),
            Fill = new Vector4(model.Fill, model.FillSoftness, mesh.Lowest.Z, mesh.Highest.Z),
        };
        // The constructor leaves 0 in this slot, so the surface has to be set after it.
        instance.Colour.W = (int)model.Surface;
        if (model.Shade is { } shade)
            instance.Shade = Rgb(shade, 1);

        // Fill runs from Z to W, so swapping the ends turns its direction round.
        if (model.FillDirection == FillDirection.Down)
            (instance.Fill.Z, instance.Fill.W) = (instance.Fill.W, instance.Fill.Z);

        return instance;
    }

    /// The same model swollen and in one colour, to be seen around its edges.
    public static ModelInstance OutlineOf(Model model)
    {
        var instance = new ModelInstance(model.Object.ToWorld, model.OutlineColour);
        instance.Colour.W = (int)Surface.Glow;
        // How far to swell. It shares its group with the second colour, which outlines leave at
        // zero.
        instance.Second.W = model.Outline;
        instance.Pattern.W = model.Alpha;
        return instance;
    }

    /// What a mesh covers on a flat picture whose own directions are given, in units around its origin, which is always
    /// part of it.
    public readonly (Vector2 Lowest, Vector2 Highest) AreaOf(Mesh mesh, Vector3 right, Vector3 up)
    {
        // Starting from zero instead of the first vertex is what keeps the origin inside the area.
        Vector2 lowest = Vector2.Zero, highest = Vector2.Zero;
        foreach (var vertex in mesh.Vertices)
        {
            var point = new Vector4(Posed(vertex.Position, vertex.Limb), 1);
            var world = new Vector3(Vector4.Dot(point, X), Vector4.Dot(point, Y), Vector4.Dot(point, Z));
            var seen = new Vector2(Vector3.Dot(world, right), Vector3.Dot(world, up));
            lowest = Vector2.Min(lowest, seen);
            highest = Vector2.Max(highest, seen);
        }

        return (lowest, highest);
    }

    /// The same as pose() in Shaders.MeshVertex.
    private readonly Vector3 Posed(Vector3 point, float limb)
    {
        // Limb 0 is the rigid part, 1 and 2 are legs, 3 and 4 are arms, and 5 leans sideways.
        if (limb < 0.5f)
            return point;

        // Sideways shift grows with the distance from height 0.7: with Limbs.Z at 0.5, a point at
        // 0.9 moves by 0.1.
        if (limb > 4.5f)
            return point with { X = point.X + Limbs.Z * (point.Y - 0.7f) };

        float side = limb is 1 or 3 ? -1 : 1;
        bool isLeg = limb < 2.5f;
        var joint = isLeg ? new Vector3(0.085f * side, 0.32f, 0) : new Vector3(0.155f * side, 0.67f, 0);
        // Legs swing against each other, and each arm against the leg on its side. With Limbs.X at
        // 0.5 and Limbs.Y at 0, limbs 1 to 4 turn by 0.5, -0.5, -0.5 and 0.5. Limbs.Y turns both
        // arms the same way.
        float angle = isLeg ? -Limbs.X * side : Limbs.X * side - Limbs.Y;
        // Turning has to happen around the joint, so the joint is moved to the origin and back.
        return Vector3.Transform(point - joint, Matrix4x4.CreateRotationX(angle)) + joint;
    }

    private static Vector4 Rgb(Colour colour, float last) => new(colour.R, colour.G, colour.B, last);
}
