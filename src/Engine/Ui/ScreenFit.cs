using System.Numerics;

namespace Scurry.Engine;

/// How the picture of 1080 x 1920 design pixels lies in a window: as large as possible, in its middle.
public readonly record struct ScreenFit(float Scale, Vector2 Corner)
{
    public const float Width = 1080;
    public const float Height = 1920;

    public static readonly Vector2 Size = new(Width, Height);

    public static ScreenFit Into(float windowWidth, float windowHeight)
    {
        float scale = MathF.Min(windowWidth / Width, windowHeight / Height);
        return new ScreenFit(scale, new Vector2(windowWidth - Width * scale, windowHeight - Height * scale) / 2);
    }

    public Vector2 ToDesign(Vector2 pixel) => (pixel - Corner) / Scale;

    public Vector2 ToPixel(Vector2 design) => design * Scale + Corner;
}
