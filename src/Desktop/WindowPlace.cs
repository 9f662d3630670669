/*
 * Keeps the window's size and two flags as one settings text, such as "1280 720 maximized", which
 * Write builds and Read parses back.
 */
using Scurry.Engine;

namespace Scurry.Desktop;

/// How large the window is, kept between two starts of the game.
internal readonly record struct WindowPlace(int Width, int Height, bool IsFullScreen = false, bool IsMaximized = false)
{
    private const string Key = "window";

    public static WindowPlace? Read(KeyValueStore settings)
    {
        string[] words = settings.GetText(Key).Split(' ');
        // Flags count in any order after the numbers; a missing, unreadable or non-positive size
        // gives null.
        return words.Length >= 2 && int.TryParse(words[0], out int width) && int.TryParse(words[1], out int height) && width > 0 && height > 0
            ? new WindowPlace(width, height, words.Contains("full-screen"), words.Contains("maximized"))
            : null;
    }

    public void Write(KeyValueStore settings) =>
        settings.Set(Key, $"{Width} {Height}{(IsFullScreen ? " full-screen" : "")}{(IsMaximized ? " maximized" : "")}");
}
