using Scurry.Desktop.Board;
using Scurry.Engine;

namespace Scurry.Desktop;

/// Draws the game as it stands: the board, the interface over it, and both into the window.
internal sealed class Stage(Window window, Assets assets) : IDisposable
{
    private readonly BoardRenderer _board = new(window.Gl, assets);
    private readonly InterfaceRenderer _interface = new(window.Skia, assets);
    private ScreenPicture? _picture;

    public void Draw(bool isHasty = true)
    {
        var (width, height) = window.Size;
        if (GameLoop.IsRunning)
            Platform.Current.Window = PictureFrame.Fit(width, height).WindowOf(width, height);

        _board.Draw(width, height, isHasty);
        if (_picture == null || !_picture.IsOver(_board.Framebuffer, width, height))
        {
            _picture?.Dispose();
            _picture = new ScreenPicture(window.Gl, window.Skia, _board.Framebuffer, width, height);
        }

        // The board has left the context in a state that Skia does not know.
        window.Skia.ResetContext();
        _interface.Draw(_picture.Canvas, width, height);
        window.Skia.Flush(submit: true, synchronous: false);

        if (!window.IsHeadless)
            _board.Present(width, height);
    }

    public void Save(string file)
    {
        Draw(isHasty: false);
        _picture!.Save(file);
    }

    public void Dispose()
    {
        _picture?.Dispose();
        _interface.Dispose();
        _board.Dispose();
    }
}
