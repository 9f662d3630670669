/*
 * Keeps one mesh in graphics memory and draws parts of it for many instances in one call. The
 * constructor records the vertex layout, the indices and a refillable instance buffer in a vertex
 * array. Load then replaces the instances, and Draw picks a part's range of indices. What was
 * loaded stays for any number of draws, so a caller can draw several parts after a single Load.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// <summary>
/// The values are positions in _parts, so their order must match the order in which the constructor
/// joins the indices.
/// </summary>
internal enum MeshPart
{
    Body,
    Openings,
    Shafts,
}

/// A shape on the graphics card, drawn many times at once.
internal sealed unsafe class MeshBuffer : IDisposable
{
    private readonly GL _gl;
    private readonly uint _vertexArray;
    private readonly uint _vertices;
    private readonly uint _indices;
    private readonly uint _instances;
    private readonly (int First, int Count)[] _parts;

    public MeshBuffer(GL gl, Mesh mesh)
    {
        _gl = gl;
        _parts =
        [
            (0, mesh.Body.Count),
            (mesh.Body.Count, mesh.Openings.Count),
            (mesh.Body.Count + mesh.Openings.Count, mesh.Shafts.Count),
        ];

        _vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(_vertexArray);
        _vertices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(mesh.Vertices), BufferUsageARB.StaticDraw);
        uint place = 0;
        int offset = 0;
        // Floats per attribute, in the order of Vertex's fields: they start at bytes 0, 12, 24 and
        // 32. Afterwards place is 4, the first attribute left for the instances.
        foreach (int size in (int[])[3, 3, 2, 4])
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place++, size, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), (void*)offset);
            offset += size * sizeof(float);
        }

        // The vertex array remembers this binding, so it must be made while the array is bound.
        _indices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        gl.BufferData<uint>(
            BufferTargetARB.ElementArrayBuffer, (uint[])[.. mesh.Body, .. mesh.Openings, .. mesh.Shafts], BufferUsageARB.StaticDraw);

        _instances = NewInstances<ModelInstance>(gl, place);
        gl.BindVertexArray(0);
    }

    /// A buffer of structs made of groups of four floats, each read once per instance.
    public static uint NewInstances<T>(GL gl, uint firstPlace) where T : unmanaged
    {
        // The caller's vertex array must be bound, because the attributes are recorded there.
        uint buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        for (uint i = 0; i < sizeof(T) / sizeof(Vector4); i++)
        {
            gl.EnableVertexAttribArray(firstPlace + i);
            gl.VertexAttribPointer(
                firstPlace + i, 4, VertexAttribPointerType.Float, false, (uint)sizeof(T), (void*)(i * sizeof(Vector4)));
            gl.VertexAttribDivisor(firstPlace + i, 1);
        }

        return buffer;
    }

    public bool Has(MeshPart part) => _parts[(int)part].Count > 0;

    /// <summary>
    /// Throws away the earlier instances. The count given to Draw must not exceed what was loaded
    /// last.
    /// </summary>
    public void Load(ReadOnlySpan<ModelInstance> instances)
    {
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instances);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, instances, BufferUsageARB.StreamDraw);
    }

    public void Draw(MeshPart part, int count)
    {
        var (first, length) = _parts[(int)part];
        if (length == 0 || count == 0)
            return;

        _gl.BindVertexArray(_vertexArray);
        // The offset is in bytes: after 36 body and 6 opening indices, the shafts start at index
        // 42, which is byte 168.
        _gl.DrawElementsInstanced(
            PrimitiveType.Triangles, (uint)length, DrawElementsType.UnsignedInt, (void*)(first * sizeof(uint)), (uint)count);
    }

    public void Dispose()
    {
        _gl.DeleteVertexArray(_vertexArray);
        _gl.DeleteBuffer(_vertices);
        _gl.DeleteBuffer(_indices);
        _gl.DeleteBuffer(_instances);
    }
}
