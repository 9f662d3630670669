using Scurry.Desktop.Board;
using Scurry.Engine;

namespace Scurry.Desktop;

/// Draws the game as it stands: the board, the interface over it, and both into the window.
internal sealed class Stage(Window window, Assets assets) : IDisposable
{
<<<<<<< HEAD
    private readonly BoardRenderer _board = new(window.Gl, assets);
    private readonly InterfaceRenderer _interface = new(window.Skia, assets);
    private Picture? _picture;
=======
    private readonly Window _window;
    private PictureTarget? _target;
    private InterfaceRenderer? _interface;

    public Stage(Window window) => _window = window;
>>>>>>> 85919c0 (Draw the interface, and start the gallery with its interface pages)

    public void Draw()
    {
        var (width, height) = window.Size;
        var frame = PictureFrame.Fit(width, height);
        _board.Draw(frame.Width, frame.Height);
        if (_picture == null || !_picture.IsOver(_board.Framebuffer, frame.Width, frame.Height))
        {
            _picture?.Dispose();
            _picture = new Picture(window.Gl, window.Skia, _board.Framebuffer, frame.Width, frame.Height);
        }

<<<<<<< HEAD
        // The board has left the context in a state that Skia does not know.
        window.Skia.ResetContext();
        _interface.Draw(_picture.Canvas, frame.Width, frame.Height);
        window.Skia.Flush(submit: true, synchronous: false);
=======
        _window.Skia.ResetContext();
        _target.Canvas.Clear(new SKColor(0x6F, 0xC8, 0xF2));
        _interface ??= new InterfaceRenderer(_window.Skia, Engine.Platform.Current.Assets);
        _interface.Draw(_target.Canvas, frame.Width, frame.Height);
        _window.Skia.Flush(submit: true, synchronous: false);
>>>>>>> 85919c0 (Draw the interface, and start the gallery with its interface pages)

        if (!window.IsHeadless)
            _picture.CopyToWindow(frame, height);
    }

    public void Save(string file)
    {
        Draw();
        _picture!.Save(file);
    }

    public void Dispose()
    {
<<<<<<< HEAD
        _picture?.Dispose();
        _interface.Dispose();
        _board.Dispose();
=======
        _interface?.Dispose();
        _target?.Dispose();
>>>>>>> 85919c0 (Draw the interface, and start the gallery with its interface pages)
    }
}
