using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Little people as pictures. Without perspective they look the same wherever they stand, so each pose is painted once,
/// when it is first needed, by the same mesh shader as everything else.
internal sealed class FigureSprites(GL gl, SpriteSheet sheet, FineBrush brush, ShadowMaps shadows) : IDisposable
{
    private readonly record struct Key(Pose Pose, int Direction, int Step, int Tilt);

    private const int Directions = 72;

    /// In a crowd nobody notices that people turn by a third of a quarter at once.
    private const int CrowdTurn = 3;
    private const int MostLookedAtClosely = 8;

    /// Steps of a somersault; 0 stands upright.
    private const int Tilts = 24;
    private const int MostPaintedAtOnce = 4;
    private const int ShadowsPerRow = 10;

    /// Room for a figure's shadow, which falls to the right and towards the player, with its soft edge.
    private const int ShadowSize = 60;
    private static readonly Vector4 _shadowArea = new Vector4(-24, -36, ShadowSize, ShadowSize) / ShadowMaps.PixelsPerUnit;

    private static readonly int[] _steps = [8, 8, 1, 4, 1];

    private readonly ShaderProgram _figure = new(gl, Shaders.MeshVertex, Shaders.FigureFragment);
    private readonly MeshBuffer _body = new(gl, FigureShape.Body.Mesh);
    private readonly MeshBuffer _ball = new(gl, new Shape("Particle", static mesh => mesh.Ball(0.5f)).Mesh);
    private readonly Dictionary<Key, Sprite> _sprites = [];
    private readonly Dictionary<Key, Sprite> _shadowSprites = [];
    private readonly RenderTarget _shadowTile = new(gl, ShadowSize, ShadowSize, format: InternalFormat.Rgba16);
    private readonly RenderTarget _shadowScratch = new(gl, ShadowSize, ShadowSize, format: InternalFormat.Rgba16);
    private Sprite? _ballSprite;
    private int _edition;
    private int _paintedNow;

    public RenderTarget ShadowSheet { get; } = NewShadowSheet(gl);

    public void Begin()
    {
        _paintedNow = 0;
        if (_edition == sheet.Edition)
            return;

        _edition = sheet.Edition;
        foreach (var (key, sprite) in _sprites)
        {
            if (sprite.Source.Meets(sheet.Forgotten))
                _sprites.Remove(key);
        }

        if (_ballSprite?.Source.Meets(sheet.Forgotten) == true)
            _ballSprite = null;
    }

    public Sprite Of(Figure figure) => Find(KeyOf(figure));

    public Sprite Ball => _ballSprite ??= Paint(_ball, new ModelInstance(Matrix4x4.Identity, Colour.White), new Vector4(0.54f, 0.54f, 0.54f, 0.54f));

    public Sprite ShadowOf(Figure figure)
    {
        // Blurred as they are, a few serve.
        var key = KeyOf(figure);
        key = key with { Direction = Nearest(key.Direction, 9) % Directions, Step = figure.Pose == Pose.Run ? (key.Step & 4) + 2 : 0, Tilt = 0 };
        if (_shadowSprites.TryGetValue(key, out var shadow))
            return shadow;

        int index = _shadowSprites.Count;
        int left = index % ShadowsPerRow * ShadowSize, bottom = index / ShadowsPerRow * ShadowSize;
        if (bottom + ShadowSize > ShadowSheet.Height)
            return _shadowSprites.Values.First();

        _shadowTile.Clear();
        shadows.Caster.Use().Set("uView", ShadowMaps.LookingDown(_shadowArea)).Set("uFlatten", ShadowMaps.SunSlope).Set("uNearer", 0);
        _body.Load([Posed(key)]);
        _body.Draw(MeshPart.Body, 1);
        shadows.Soften(_shadowTile, _shadowScratch);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _shadowTile.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, ShadowSheet.Framebuffer);
        gl.BlitFramebuffer(
            0, 0, ShadowSize, ShadowSize, left, bottom, left + ShadowSize, bottom + ShadowSize,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);

        shadow = new Sprite(new PixelBox(left, bottom, left + ShadowSize, bottom + ShadowSize), new Vector2(24, 36));
        _shadowSprites[key] = shadow;
        return shadow;
    }

    public void Dispose()
    {
        ShadowSheet.Dispose();
        _shadowTile.Dispose();
        _shadowScratch.Dispose();
        _body.Dispose();
        _ball.Dispose();
        _figure.Dispose();
    }

    private static RenderTarget NewShadowSheet(GL gl)
    {
        var sheet = new RenderTarget(gl, ShadowsPerRow * ShadowSize, 8 * ShadowSize, format: InternalFormat.Rgba16);
        sheet.Clear();
        return sheet;
    }

    private static Key KeyOf(Figure figure)
    {
        var rotation = figure.Object.Rotation;
        Vector3 right = Vector3.Transform(Vector3.UnitX, rotation), up = Vector3.Transform(Vector3.UnitY, rotation);
        float angle = MathF.Atan2(-right.Z, right.X);
        float tilt = MathF.Atan2(up.X * MathF.Sin(angle) + up.Z * MathF.Cos(angle), up.Y);
        int direction = Nearest((angle / MathF.Tau + figure.Glance / 360) * Directions, Shown<Figure>.All.Count > MostLookedAtClosely ? CrowdTurn : 1);
        int steps = _steps[(int)figure.Pose];
        return new Key(
            figure.Pose,
            (direction + 2 * Directions) % Directions,
            Math.Clamp((int)(figure.Phase * steps), 0, steps - 1),
            (Nearest(tilt / MathF.Tau * Tilts, 1) + Tilts) % Tilts);
    }

    private static int Nearest(float value, int step) => (int)MathF.Round(value / step) * step;

    private static ModelInstance Posed(Key key)
    {
        float wave = key.Step * MathF.Tau / _steps[(int)key.Pose];
        float swing = 0, arms = 0, roll = 0, squash = 0, height = 0;
        var tilt = Matrix4x4.Identity;
        switch (key.Pose)
        {
            case Pose.Idle:
                squash = MathF.Sin(wave) * 0.04f;
                roll = MathF.Sin(wave + 1) * 0.05f;
                break;
            case Pose.Run:
                swing = MathF.Sin(wave) * 0.9f;
                height = MathF.Abs(MathF.Cos(wave)) * 0.07f;
                tilt = Matrix4x4.CreateRotationX(0.3f);
                break;
            case Pose.Jump:
                (swing, arms) = (0.35f, 2.5f);
                break;
            case Pose.Fall:
                (swing, arms) = (MathF.Sin(wave) * 0.6f, 2.8f);
                break;
            case Pose.Dead:
                // On its back, its middle where it stood.
                arms = 1.4f;
                tilt = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.25f, 0.65f);
                break;
        }

        var size = new Vector3(1 - squash * 0.6f, 1 + squash, 1 - squash * 0.6f) * FigureShape.Scale;
        var place = Matrix4x4.CreateScale(size)
            * tilt
            * Matrix4x4.CreateRotationX(key.Tilt * MathF.Tau / Tilts)
            * Matrix4x4.CreateRotationY(key.Direction * MathF.Tau / Directions)
            * Matrix4x4.CreateTranslation(0, height, 0);
        return new ModelInstance(place, Colour.White) { Limbs = new Vector4(swing, arms, roll, 0) };
    }

    private Sprite Find(Key key)
    {
        if (_sprites.TryGetValue(key, out var sprite))
            return sprite;

        // When a crowd sets off at once, some borrow a step for a frame or two.
        if (_paintedNow >= MostPaintedAtOnce)
        {
            for (int step = 0; step < _steps[(int)key.Pose]; step++)
            {
                if (_sprites.TryGetValue(key with { Step = step }, out sprite))
                    return sprite;
            }
        }

        _paintedNow++;

        // Room to the left, below, to the right and above of where it stands.
        var room = key.Pose switch
        {
            _ when key.Tilt != 0 => new Vector4(0.95f, 1.65f, 0.95f, 1.65f),
            Pose.Idle => new Vector4(0.5f, 0.2f, 0.5f, 0.95f),
            Pose.Dead => new Vector4(0.95f, 0.85f, 0.95f, 1.1f),
            _ => new Vector4(0.8f, 0.42f, 0.8f, 1.15f),
        };
        sprite = Paint(_body, Posed(key), room);
        _sprites[key] = sprite;
        return sprite;
    }

    private Sprite Paint(MeshBuffer mesh, ModelInstance instance, Vector4 room)
    {
        float unit = sheet.PixelsPerUnit;
        var anchor = new Vector2(MathF.Ceiling(room.X * unit), MathF.Ceiling(room.Y * unit));
        int width = (int)anchor.X + (int)MathF.Ceiling(room.Z * unit), height = (int)anchor.Y + (int)MathF.Ceiling(room.W * unit);
        if (sheet.Place(width, height) is not { } box)
            return _sprites.Values.FirstOrDefault();

        brush.Paint(sheet.Picture, box, () =>
        {
            _figure.Use().Set("uView", new View(width, height, anchor, unit).Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0);
            mesh.Load([instance]);
            mesh.Draw(MeshPart.Body, 1);
        });
        return new Sprite(box, anchor);
    }
}
