namespace Scurry.Engine;

/// A named recipe for a mesh. Every thing on the board is made of shapes; each is built once, when first shown.
///
///     public static readonly Shape Lid = new("Lid", mesh => mesh
///         .Box(width: 1.9f, height: 0.2f, depth: 1.9f, corner: 0.4f)
///         .Ball(0.15f, at: new(0, 0.25f, 0), colour: 0xffffff));
public sealed class Shape(string name, Action<Mesh> recipe)
{
    public static readonly Shape Nothing = new("Nothing", static _ => { });

    private Mesh? _mesh;
    private Mesh? _coarseMesh;

    public string Name { get; } = name;

    internal Mesh Mesh => _mesh ??= Build(isCoarse: false);

    /// With fewer corners, for what is drawn anew each frame. In motion nobody can tell.
    internal Mesh CoarseMesh => _coarseMesh ??= Build(isCoarse: true);

    public override string ToString() => Name;

    private Mesh Build(bool isCoarse)
    {
        var mesh = new Mesh { IsCoarse = isCoarse };
        recipe(mesh);
        return mesh;
    }
}

/// A recipe for a thing that comes in several sizes. Those of one size share their shape.
///
///     private static readonly SizedShape<int> _bar = new("Bar", static (mesh, length) => mesh.Box(length, 0.2f, 0.2f));
public sealed class SizedShape<TSize>(string name, Action<Mesh, TSize> recipe) where TSize : notnull
{
    private readonly Dictionary<TSize, Shape> _shapes = [];

    public Shape Of(TSize size)
    {
        if (!_shapes.TryGetValue(size, out var shape))
            _shapes[size] = shape = new Shape($"{name} {size}", mesh => recipe(mesh, size));

        return shape;
    }
}
