using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop;

/// The part of the window that holds the game: always of the same shape, in the middle.
internal readonly record struct PictureFrame(int X, int Y, int Width, int Height)
{
    public static PictureFrame Fit(int windowWidth, int windowHeight)
    {
        var design = PlayerInput.DesignSize;
        float scale = Math.Min(windowWidth / design.X, windowHeight / design.Y);
        int width = Math.Max(1, (int)MathF.Round(design.X * scale)), height = Math.Max(1, (int)MathF.Round(design.Y * scale));
        return new PictureFrame((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }

    public Vector2 ToDesign(Vector2 windowPixel) =>
        (windowPixel - new Vector2(X, Y)) * PlayerInput.DesignSize / new Vector2(Width, Height);
}
