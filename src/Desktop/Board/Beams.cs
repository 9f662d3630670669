/*
 * Turns the lines of ropes into flat ribbons of triangles and blends them over a picture. Add
 * projects each line to the screen and appends its corners to one shared list; Draw uploads that
 * list, paints it and empties it. Ropes added between two draws therefore come out together, and a
 * second round in the same frame starts from nothing.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Glowing ribbons: lasers, trails.
internal sealed unsafe class Beams : IDisposable
{
    /// <summary>
    /// Goes to the graphics card byte for byte: 16 bytes of place and across, then 16 of colour.
    /// The constructor's two attributes of four floats rely on this order.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private record struct Corner(Vector3 Place, float Across, Vector4 Colour);

    private readonly GL _gl;
    private readonly ShaderProgram _program;
    private readonly uint _vertexArray;
    private readonly uint _buffer;
    private readonly List<Corner> _corners = [];

    public Beams(GL gl)
    {
        _gl = gl;
        _program = new ShaderProgram(gl, SpriteShaders.BeamVertex, SpriteShaders.BeamFragment);
        _vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(_vertexArray);
        _buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        // Each pointer call records the buffer bound at that moment in the bound vertex array, so
        // both are bound before.
        for (uint i = 0; i < 2; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(i, 4, VertexAttribPointerType.Float, false, (uint)sizeof(Corner), (void*)(i * sizeof(Vector4)));
        }
    }

    public void Add(Rope rope, IReadOnlyList<Vector3> line, View view)
    {
        float length = RopeLine.LengthOf(line) * rope.Reach;
        if (length <= 0 || rope.Alpha <= 0)
            return;

        float travelled = 0;
        (Corner Left, Corner Right)? last = null;
        for (int i = 0; i < line.Count && travelled <= length; i++)
        {
            var at = line[i];
            if (i > 0)
            {
                float step = Vector3.Distance(line[i - 1], at);
                // Cuts the last step where the reach ends: with a length of 2.5 and 2 travelled, a
                // step of 2 is cut at 0.5 / 2 = 0.25 of its way. The step cannot be zero here, as
                // travelled is at most length.
                if (travelled + step > length)
                    at = Vector3.Lerp(line[i - 1], at, (length - travelled) / step);

                // A cut step still counts whole, which pushes travelled past length and ends the
                // loop. That is why part is held at 1.
                travelled += step;
            }

            float part = Math.Min(1, travelled / length);
            // Taken from the neighbours on both sides, so that two segments share the same corners
            // at their joint and no gap opens in a bend.
            var along = Flat(view.Project(line[Math.Min(i + 1, line.Count - 1)]) - view.Project(line[Math.Max(i - 1, 0)]));
            var across = along.LengthSquared() > 0 ? Vector2.Normalize(new Vector2(-along.Y, along.X)) : Vector2.UnitY;
            float width = float.Lerp(rope.Width, rope.EndWidth ?? rope.Width, part) * view.PixelsPerUnit;
            across *= width;
            var colour = Colour.Lerp(rope.Colour, rope.EndColour ?? rope.Colour, part);
            var tint = new Vector4(colour.R, colour.G, colour.B, colour.A * rope.Alpha);
            var place = view.Project(at);
            var here = (
                Left: new Corner(place + new Vector3(across, -0.1f), width, tint),
                Right: new Corner(place + new Vector3(-across, -0.1f), -width, tint));
            if (last is { } before)
                _corners.AddRange([before.Left, before.Right, here.Left, before.Right, here.Right, here.Left]);

            last = here;
        }
    }

    public void Draw(RenderTarget target)
    {
        if (_corners.Count == 0)
            return;

        target.Bind();
        _gl.Enable(EnableCap.DepthTest);
        // Ribbons are hidden by what stands before them, but leave no depth that could hide what
        // is drawn later.
        _gl.DepthMask(false);
        _gl.Enable(EnableCap.Blend);
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _program.Use().Set("uSize", new Vector2(target.Width, target.Height)).Set("uDepth", View.Depth);
        _gl.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        _gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(_corners), BufferUsageARB.StreamDraw);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)_corners.Count);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.DepthTest);
        _gl.Disable(EnableCap.Blend);
        _corners.Clear();
    }

    public void Dispose()
    {
        _program.Dispose();
        _gl.DeleteVertexArray(_vertexArray);
        _gl.DeleteBuffer(_buffer);
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
