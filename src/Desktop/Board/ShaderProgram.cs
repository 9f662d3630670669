/*
 * Compiles and links a vertex and a fragment shader into one program and sets its uniforms by
 * name. Use has to come before Set, because OpenGL writes uniforms to the program in use. Both
 * return the object, so that calls can be chained. A shader that fails to compile or link throws
 * with the driver's log.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

internal sealed class ShaderProgram : IDisposable
{
    private readonly GL _gl;
    private readonly uint _program;
    /// <summary>
    /// Holds -1 for names the linked program lacks. OpenGL ignores values set there, so a misspelt
    /// name goes unnoticed.
    /// </summary>
    private readonly Dictionary<string, int> _places = [];

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        _gl = gl;
        _program = gl.CreateProgram();
        uint vertexShader = Compile(ShaderType.VertexShader, vertex);
        uint fragmentShader = Compile(ShaderType.FragmentShader, fragment);
        gl.LinkProgram(_program);

        // Else the driver keeps them beside the finished program.
        gl.DetachShader(_program, vertexShader);
        gl.DetachShader(_program, fragmentShader);
        if (gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException(gl.GetProgramInfoLog(_program));
    }

    public ShaderProgram Use()
    {
        _gl.UseProgram(_program);
        return this;
    }

    public ShaderProgram Set(string name, float value)
    {
        _gl.Uniform1(PlaceOf(name), value);
        return this;
    }

    public ShaderProgram Set(string name, Vector2 value)
    {
        _gl.Uniform2(PlaceOf(name), value.X, value.Y);
        return this;
    }

    public ShaderProgram Set(string name, Vector4 value)
    {
        _gl.Uniform4(PlaceOf(name), value.X, value.Y, value.Z, value.W);
        return this;
    }

    /// Row vectors here are column vectors there, so the matrix goes as it is.
    public unsafe ShaderProgram Set(string name, Matrix4x4 value)
    {
        _gl.UniformMatrix4(PlaceOf(name), 1, false, (float*)&value);
        return this;
    }

    /// <summary>
    /// Binds the texture to the unit and gives the sampler the unit's number, not the texture's.
    /// The unit stays active, and textures used together need different units.
    /// </summary>
    public ShaderProgram Set(string name, int unit, uint texture)
    {
        _gl.ActiveTexture(TextureUnit.Texture0 + unit);
        _gl.BindTexture(TextureTarget.Texture2D, texture);
        _gl.Uniform1(PlaceOf(name), unit);
        return this;
    }

    public void Dispose() => _gl.DeleteProgram(_program);

    private int PlaceOf(string name) =>
        _places.TryGetValue(name, out int place) ? place : _places[name] = _gl.GetUniformLocation(_program, name);

    private uint Compile(ShaderType type, string source)
    {
        uint shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, source);
        _gl.CompileShader(shader);
        if (_gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"{type}: {_gl.GetShaderInfoLog(shader)}");

        _gl.AttachShader(_program, shader);
        // Only marks the shader while it is attached. It goes when the constructor detaches it, so
        // the returned number is good until then.
        _gl.DeleteShader(shader);
        return shader;
    }
}
