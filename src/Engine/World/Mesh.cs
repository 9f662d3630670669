using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Scurry.Engine;

/// One corner of a mesh. Light darkens folds and deep places, Limb says what part of a figure it belongs to
/// (or ShaftLimb). Colour is negative where the model's own goes; its last part is the gloss.
[StructLayout(LayoutKind.Sequential)]
internal record struct Vertex(Vector3 Position, Vector3 Normal, float Light, float Limb, Vector4 Colour);

/// Built up from round toy parts. Each part has a colour of its own or takes the model's.
public sealed partial class Mesh
{
    /// The Limb of shafts, which are dark whatever their colour.
    internal const float ShaftLimb = -1;

    internal List<Vertex> Vertices { get; } = [];

    /// How large it will be seen.
    internal float PixelsPerUnit { get; init; }

    /// What can be seen from outside.
    internal List<uint> Body { get; } = [];

    /// Discs where the world is cut open, and the shafts seen through them.
    internal List<uint> Openings { get; } = [];

    internal List<uint> Shafts { get; } = [];

    internal Vector3 Lowest { get; private set; } = new(float.MaxValue);

    internal Vector3 Highest { get; private set; } = new(float.MinValue);

    /// The finish of the parts that follow.
    internal PartFinish Finish { get; set; } = new(1, 0);

    /// Gloss from 0 (paper) to 1 (wet candy) for the parts that follow.
    public Mesh Gloss(float gloss)
    {
        Finish = Finish with { Gloss = gloss };
        return this;
    }

    /// Puts the parts that follow on a limb of a figure: 1 and 2 are legs, 3 and 4 arms, 5 is the head.
    internal Mesh On(int limb)
    {
        Finish = Finish with { Limb = limb };
        return this;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Place(List<uint> part, Loft loft, Matrix4x4 place, Colour? colour)
    {
        uint first = (uint)Vertices.Count;
        var tint = colour is { } c ? new Vector4(c.R, c.G, c.B, Finish.Gloss) : new Vector4(-1, -1, -1, Finish.Gloss);
        var turn = TurnOfNormals(place);
        foreach (var vertex in loft.Vertices)
            AddVertex(Placed(vertex, place, turn) with { Colour = tint, Limb = Finish.Limb });

        foreach (uint index in loft.Indices)
            part.Add(first + index);
    }

    private static Matrix4x4 TurnOfNormals(Matrix4x4 place)
    {
        Matrix4x4.Invert(place, out var back);
        return Matrix4x4.Transpose(back);
    }

    private static Vertex Placed(in Vertex vertex, in Matrix4x4 place, in Matrix4x4 turn) => vertex with
    {
        Position = Vector3.Transform(vertex.Position, place),
        Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, turn)),
    };

    private void AddVertex(Vertex vertex)
    {
        Vertices.Add(vertex);
        Lowest = Vector3.Min(Lowest, vertex.Position);
        Highest = Vector3.Max(Highest, vertex.Position);
    }
}

internal readonly record struct PartFinish(float Gloss, float Limb);
