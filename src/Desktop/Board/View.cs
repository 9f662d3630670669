using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// How the world lies on a picture: where its origin is, in pixels from the lower left corner, and how large a unit is.
internal readonly record struct View(int Width, int Height, Vector2 Origin, float PixelsPerUnit)
{
    /// Depth reaches so many units either way.
    public const float Depth = 60;

    /// The 9:16 screen of the game is fitted into the window; the world goes on beside it.
    public static View Of(WorldCamera? camera, float size, int width, int height)
    {
        var at = camera?.Position ?? Vector3.Zero;
        float scale = MathF.Min(width / WorldCamera.DesignWidth, height / WorldCamera.DesignHeight);
        float unit = scale * WorldCamera.DesignHeight / (2 * size);
        return new View(
            width, height, new Vector2(width / 2f - at.X * unit, height / 2f - Vector3.Dot(at, WorldCamera.Up) * unit), unit);
    }

    /// Whole pixels keep resting things crisp.
    public View Snapped => this with { Origin = new Vector2(MathF.Round(Origin.X), MathF.Round(Origin.Y)) };

    public Matrix4x4 Matrix
    {
        get
        {
            float x = 2 * PixelsPerUnit / Width, y = 2 * PixelsPerUnit / Height;
            var forward = WorldCamera.Forward / Depth;
            return new Matrix4x4(
                x, 0, 0, 0,
                0, y * WorldCamera.Cos, forward.Y, 0,
                0, y * WorldCamera.Sin, forward.Z, 0,
                2 * Origin.X / Width - 1, 2 * Origin.Y / Height - 1, 0, 1);
        }
    }

    /// Leads shaders from a pixel to units to the right of the world's origin and above it, as factors and then summands.
    public Vector4 ToSeen => new(1 / PixelsPerUnit, 1 / PixelsPerUnit, -Origin.X / PixelsPerUnit, -Origin.Y / PixelsPerUnit);

    /// Pixel, counted upwards, and depth in world units; farther is larger.
    public Vector3 Project(Vector3 world) => new(
        Origin.X + world.X * PixelsPerUnit,
        Origin.Y + Vector3.Dot(world, WorldCamera.Up) * PixelsPerUnit,
        Vector3.Dot(world, WorldCamera.Forward));

    /// A part of the picture as a picture of its own.
    public View Part(PixelBox part) => this with { Width = part.Width, Height = part.Height, Origin = Origin - new Vector2(part.Left, part.Bottom) };

    public PixelBox BoxOf(WorldBox box)
    {
        float low = box.Lowest.Y * WorldCamera.Cos + box.Lowest.Z * WorldCamera.Sin;
        float high = box.Highest.Y * WorldCamera.Cos + box.Highest.Z * WorldCamera.Sin;
        return PixelBox.Around(
            Origin.X + box.Lowest.X * PixelsPerUnit, Origin.Y + low * PixelsPerUnit,
            Origin.X + box.Highest.X * PixelsPerUnit, Origin.Y + high * PixelsPerUnit);
    }
}

/// Right and Top are just outside.
internal readonly record struct PixelBox(int Left, int Bottom, int Right, int Top)
{
    public static readonly PixelBox Empty = new(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);

    public int Width => Right - Left;

    public int Height => Top - Bottom;

    public int Area => Width * Height;

    public bool IsEmpty => Right <= Left || Top <= Bottom;

    public static PixelBox Around(float left, float bottom, float right, float top) =>
        new((int)MathF.Floor(left) - 2, (int)MathF.Floor(bottom) - 2, (int)MathF.Ceiling(right) + 2, (int)MathF.Ceiling(top) + 2);

    public PixelBox With(PixelBox other) =>
        new(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    public PixelBox Grown(int by) => new(Left - by, Bottom - by, Right + by, Top + by);

    public PixelBox Within(int width, int height) =>
        new(Math.Max(Left, 0), Math.Max(Bottom, 0), Math.Min(Right, width), Math.Min(Top, height));

    /// Into pieces of at most this size.
    public List<PixelBox> Cut(int width, int height)
    {
        var pieces = new List<PixelBox>();
        for (int bottom = Bottom; bottom < Top; bottom += height)
        {
            for (int left = Left; left < Right; left += width)
                pieces.Add(new PixelBox(left, bottom, Math.Min(left + width, Right), Math.Min(bottom + height, Top)));
        }

        return pieces;
    }

    /// Adds it to the others, as one with those it meets.
    public void JoinTo(List<PixelBox> others)
    {
        if (IsEmpty)
            return;

        var box = this;
        while (others.FindIndex(other => other.Meets(box)) is >= 0 and int met)
        {
            box = box.With(others[met]);
            others.RemoveAt(met);
        }

        others.Add(box);
    }

    public bool Contains(PixelBox other) =>
        Left <= other.Left && other.Right <= Right && Bottom <= other.Bottom && other.Top <= Top;

    public bool Meets(PixelBox other) =>
        Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
}
