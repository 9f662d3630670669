using System.Numerics;

namespace Scurry.Engine;

public enum CameraRole
{
    /// Looks at the board.
    Board,

    /// Carries the interface.
    Interface,

    /// Serves the main page of the menu.
    Menu,
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction);

/// Looks down on the world, tilted by 60 degrees and without perspective. Screen points are design pixels:
/// 1080 x 1920, y downwards, whatever the size of the window.
public sealed class WorldCamera : Component
{
    public const float DesignWidth = 1080;
    public const float DesignHeight = 1920;

    private const float Height = 20;

    public static readonly float Sin = MathF.Sin(MathF.PI / 3);
    public static readonly float Cos = MathF.Cos(MathF.PI / 3);
    public static readonly Vector3 Forward = new(0, -Sin, Cos);
    public static readonly Vector3 Up = new(0, Cos, Sin);

    public CameraRole Role { get; set; }

    /// Half the height of what it sees, in world units.
    public float Size { get; set; } = 10;

    /// The size a running zoom will end at. The board is painted for it, so that it is sharp when the zoom is over.
    public float? SettledSize { get; set; }

    private static readonly PerGame<List<WorldCamera>> _all = new(static () => []);

    internal static List<WorldCamera> All => _all.Value;

    public static WorldCamera? Of(CameraRole role) => All.FindLast(camera => camera.Role == role);

    /// Given by x, and by the height on its picture of the world.
    public void CentreOn(Vector2 point) => Position = new Vector3(point.X, Height, (point.Y - Height * Cos) / Sin);

    public Tween Zoom(float from, float to, float seconds, Ease ease = default)
    {
        Size = from;
        SettledSize = to;
        return Tween.Value(from, to, seconds, size => Size = size, ease, this);
    }

    public Vector2 ToScreen(Vector3 world)
    {
        var seen = world - Position;
        float scale = DesignHeight / (2 * Size);
        return new Vector2(DesignWidth / 2 + seen.X * scale, DesignHeight / 2 - Vector3.Dot(seen, Up) * scale);
    }

    /// What an object covers on the screen, for arrows and texts that point at it.
    public Rect ToScreen(WorldBox box)
    {
        var first = ToScreen(box.Lowest);
        var covered = new Rect(first, Vector2.Zero);
        for (int i = 1; i < 8; i++)
            covered = covered.With(new Rect(ToScreen(box.Corner(i)), Vector2.Zero));

        return covered;
    }

    /// The point of the world under a screen point, at the given height.
    public Vector3 ToWorld(Vector2 screen, float height = 0)
    {
        var ray = RayThrough(screen);
        return ray.Origin + ray.Direction * ((height - ray.Origin.Y) / ray.Direction.Y);
    }

    public Ray RayThrough(Vector2 screen)
    {
        float scale = 2 * Size / DesignHeight;
        var across = Vector3.UnitX * (screen.X - DesignWidth / 2) * scale;
        return new Ray(Position + across + Up * (DesignHeight / 2 - screen.Y) * scale, Forward);
    }

    protected override void OnEnabled() => All.Add(this);

    protected override void OnDisabled() => All.Remove(this);
}
