using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// The multisampled picture on which everything with smooth edges is drawn before it is copied to its place.
/// It is large, so there is one for all. What it held before is of no use to the next.
internal sealed class Samples(GL gl) : IDisposable
{
    public RenderTarget? Picture { get; private set; }

    public RenderTarget AtLeast(int width, int height)
    {
        if (Picture == null || Picture.Width < width || Picture.Height < height)
        {
            var old = Picture;
            Picture = null;
            old?.Dispose();
            Picture = new RenderTarget(gl, Math.Max(width, old?.Width ?? 0), Math.Max(height, old?.Height ?? 0), depth: true, samples: 4);
        }

        return Picture;
    }

    public void Dispose() => Picture?.Dispose();
}
