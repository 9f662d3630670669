using System.Numerics;

namespace Scurry.Engine;

/// Plays the game like a player, for tests and scripts: waits, taps, reads the screen.
public sealed class Driver(GameLoop loop)
{
    public const float FrameLength = 1 / 60f;

    /// Lives one frame; a window also shows it.
    public Action<float> Frame { get; init; } = loop.Step;

    /// Writes the screen as it is now into a PNG file.
    public Action<string> SavePicture { get; init; } = static _ => throw new ScriptException("There is no picture here.");

    public GameLoop Loop => loop;

    /// What can be read on the screen, from back to front.
    public IReadOnlyList<ScreenText> Texts => Interface.Current.Read();

    public void Wait(float seconds)
    {
        int frames = Math.Max(1, (int)MathF.Round(seconds / FrameLength));
        for (int i = 0; i < frames && !loop.QuitRequested; i++)
            Frame(FrameLength);
    }

    /// False when it did not come true within the given seconds of the game.
    public bool WaitUntil(Func<bool> condition, float seconds = 10)
    {
        for (float waited = 0; !condition(); waited += FrameLength)
        {
            if (waited >= seconds || loop.QuitRequested)
                return false;

            Frame(FrameLength);
        }

        return true;
    }

    /// In design pixels, 1080 x 1920 from the top left.
    public void Tap(float x, float y)
    {
        var input = loop.Platform.Input;
        input.Send(new PointerEvent(PointerAction.Down, new Vector2(x, y)));
        Frame(FrameLength);
        input.Send(new PointerEvent(PointerAction.Up, new Vector2(x, y)));
        Frame(FrameLength);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = 0.3f)
    {
        var input = loop.Platform.Input;
        input.Send(new PointerEvent(PointerAction.Down, from));
        Frame(FrameLength);
        int steps = Math.Max(1, (int)(seconds / FrameLength));
        for (int i = 1; i <= steps; i++)
        {
            input.Send(new PointerEvent(PointerAction.Move, Vector2.Lerp(from, to, i / (float)steps)));
            Frame(FrameLength);
        }

        input.Send(new PointerEvent(PointerAction.Up, to));
        Frame(FrameLength);
    }

    /// The frontmost button or text that reads exactly so.
    public void Tap(string text)
    {
        var (x, y) = Find(text) is { } found
            ? (found.Centre.X, found.Centre.Y)
            : throw new ScriptException($"\"{text}\" is not on the screen.");
        Tap(x, y);
    }

    /// Something of the interface, or a thing on the board.
    public void Tap(SceneObject target)
    {
        var at = target.Get<UiElement>() is { } element
            ? element.ScreenRect.Centre
            : WorldCamera.Of(CameraRole.Board)?.ToScreen(target.Position) ?? throw new ScriptException("Nothing looks at the board.");
        Tap(at.X, at.Y);
    }

    public void Type(string text)
    {
        loop.Platform.Input.SendText(text);
        Frame(FrameLength);
    }

    public void Press(string key, bool control = false, bool shift = false)
    {
        loop.Platform.Input.Send(new KeyPress(key, control, shift));
        Frame(FrameLength);
    }

    public ScreenText? Find(string text)
    {
        var found = Texts.Where(shown => shown.Text == text).ToList();
        return found.Count == 0 ? null : found.FindLast(shown => shown.IsButton) is { IsButton: true } button ? button : found[^1];
    }
}
