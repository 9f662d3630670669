using Silk.NET.OpenGL;
using SkiaSharp;

namespace Scurry.Desktop;

/// Draws the game as it stands: the board, the interface over it, and both into the window.
internal sealed class Stage : IDisposable
{
    private readonly Window _window;
    private PictureTarget? _target;

    public Stage(Window window) => _window = window;

    public void Draw()
    {
        var (width, height) = _window.Size;
        var frame = PictureFrame.Fit(width, height);
        if (_target?.Width != frame.Width || _target.Height != frame.Height)
        {
            _target?.Dispose();
            _target = new PictureTarget(_window.Gl, _window.Skia, frame.Width, frame.Height);
        }

        _window.Skia.ResetContext();
        _target.Canvas.Clear(new SKColor(0x6F, 0xC8, 0xF2));
        _window.Skia.Flush(submit: true, synchronous: false);

        if (!_window.IsHeadless)
            _target.CopyToWindow(frame, width, height);
    }

    /// The picture of the last Draw.
    public void Save(string file)
    {
        if (_target == null)
            Draw();

        _target!.Save(file);
    }

    public void Dispose() => _target?.Dispose();
}
