using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// What the mesh shader is told about one model; see Shaders.MeshVertex for the meaning of each part.
[StructLayout(LayoutKind.Sequential)]
internal struct ModelInstance
{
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
        X = new Vector4(place.M11, place.M21, place.M31, place.M41);
        Y = new Vector4(place.M12, place.M22, place.M32, place.M42);
        Z = new Vector4(place.M13, place.M23, place.M33, place.M43);
        Colour = Rgb(colour, 0);
        Pattern.W = 1;
    }

    public static bool NeedsFancyShader(Model model) =>
        model.Pattern != Engine.Pattern.Plain || model.Fill > 0 || model.Surface != Surface.Toy || model.Alpha < 1;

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
        instance.Colour.W = (int)model.Surface;
        if (model.Shade is { } shade)
            instance.Shade = Rgb(shade, 1);

        if (model.FillDirection == FillDirection.Down)
            (instance.Fill.Z, instance.Fill.W) = (instance.Fill.W, instance.Fill.Z);

        return instance;
    }

    /// The same model swollen and in one colour, to be seen around its edges.
    public static ModelInstance OutlineOf(Model model)
    {
        var instance = new ModelInstance(model.Object.ToWorld, model.OutlineColour);
        instance.Colour.W = (int)Surface.Glow;
        instance.Second.W = model.Outline;
        instance.Pattern.W = model.Alpha;
        return instance;
    }

    private static Vector4 Rgb(Colour colour, float last) => new(colour.R, colour.G, colour.B, last);
}
