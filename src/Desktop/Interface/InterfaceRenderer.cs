using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Draws the layers of the interface over the board.
public sealed class InterfaceRenderer(GRContext? graphics, Assets assets) : IDisposable
{
    /// The canvas is the picture itself: 1080 x 1920 design pixels fill it.
    public void Draw(SKCanvas canvas, int width, int height)
    {
        _ = (graphics, assets, canvas, width, height);
    }

    public void Dispose()
    {
    }
}
