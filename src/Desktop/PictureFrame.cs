using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop;

/// The part of the window that holds the interface: always of the same shape, in the middle. The world goes on around it.
internal readonly record struct PictureFrame(int X, int Y, int Width, int Height)
{
    public static PictureFrame Fit(int windowWidth, int windowHeight)
    {
        var design = PlayerInput.DesignSize;
        float scale = Math.Min(windowWidth / design.X, windowHeight / design.Y);
        int width = Math.Max(1, (int)MathF.Round(design.X * scale)), height = Math.Max(1, (int)MathF.Round(design.Y * scale));
        return new PictureFrame((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }

    /// Leads from design pixels to the window's.
    public Matrix3x2 Place =>
        Matrix3x2.CreateScale(new Vector2(Width, Height) / PlayerInput.DesignSize) * Matrix3x2.CreateTranslation(X, Y);

    /// The whole window, in design pixels.
    public Rect WindowOf(int width, int height)
    {
        var corner = ToDesign(Vector2.Zero);
        return new Rect(corner, ToDesign(new Vector2(width, height)) - corner);
    }

    public Vector2 ToDesign(Vector2 windowPixel) =>
        (windowPixel - new Vector2(X, Y)) * PlayerInput.DesignSize / new Vector2(Width, Height);
}
