using Scurry.Engine;
using static SDL.SDL3;

namespace Scurry.Desktop;

/// Gives the game what it asks of the machine.
internal static class Machine
{
    /// A game without a window begins on this day, so that two runs are the same.
    public static readonly DateTimeOffset HeadlessStart = new(2026, 1, 5, 10, 0, 0, TimeSpan.Zero);

    public static Platform Describe(Options options, string dataFolder)
    {
        var data = new DataFolder(dataFolder);
        return new Platform
        {
            Data = data,
            Assets = new Assets(BuiltInAssets, options.AssetFolder),
            Settings = new KeyValueStore(data),
            Clock = options.Headless ? new SteppedClock(HeadlessStart) : TimeProvider.System,
            IsDeveloper = options.IsDeveloper,
            Clipboard = options.Headless ? new InnerClipboard() : new SystemClipboard(),
            FindFont = options.Headless ? static _ => null : new SystemFonts().Find,
            OpenBrowser = options.Headless ? static _ => true : OpenBrowser,
        };
    }

    /// Beside the program when it was published, else in the source tree above it.
    public static string BuiltInAssets
    {
        get
        {
            for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            {
                string assets = Path.Combine(folder.FullName, "assets");
                if (Directory.Exists(assets))
                    return assets;
            }

            throw new DirectoryNotFoundException("The folder assets is missing beside the game.");
        }
    }

    private static bool OpenBrowser(Uri link)
    {
        if (SDL_OpenURL(link.AbsoluteUri))
            return true;

        Log.Warning($"{link.Host} could not be opened: {SDL_GetError()}");
        return false;
    }

    private sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
