using System.Collections.Concurrent;

namespace Scurry.Engine;

/// A named recipe for a mesh. Every thing on the board is made of shapes; each is built once, when first shown.
///
///     public static readonly Shape Lid = new("Lid", mesh => mesh
///         .Box(width: 1.9f, height: 0.2f, depth: 1.9f, corner: 0.4f)
///         .Ball(0.15f, at: new(0, 0.25f, 0), colour: 0xffffff));
public sealed class Shape(string name, Action<Mesh> recipe)
{
    public static readonly Shape Nothing = new("Nothing", static _ => { });

    /// Pixels in a unit on a usual screen.
    private const float UsualSize = 128;

    private readonly ConcurrentDictionary<float, Mesh> _meshes = new();

    public string Name { get; } = name;

    /// To be measured.
    internal Mesh Mesh => MeshFor(UsualSize);

    /// With as many corners as it takes to look round at this size.
    internal Mesh MeshFor(float pixelsPerUnit)
    {
        // In steps, so that zooming and squashing don't build it again and again.
        float size = MathF.Pow(2, MathF.Ceiling(2 * MathF.Log2(Math.Clamp(pixelsPerUnit, 8, 1024))) / 2);
        if (_meshes.TryGetValue(size, out var mesh))
            return mesh;

        mesh = new Mesh { PixelsPerUnit = size };
        recipe(mesh);
        return _meshes[size] = mesh;
    }

    public override string ToString() => Name;
}

/// A recipe for a thing that comes in several sizes. Those of one size share their shape.
///
///     private static readonly SizedShape<int> _bar = new("Bar", static (mesh, length) => mesh.Box(length, 0.2f, 0.2f));
public sealed class SizedShape<TSize>(string name, Action<Mesh, TSize> recipe) where TSize : notnull
{
    private readonly ConcurrentDictionary<TSize, Shape> _shapes = new();

    public Shape Of(TSize size)
    {
        if (!_shapes.TryGetValue(size, out var shape))
            _shapes[size] = shape = new Shape($"{name} {size}", mesh => recipe(mesh, size));

        return shape;
    }
}
