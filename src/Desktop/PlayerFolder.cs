using Scurry.Engine;

namespace Scurry.Desktop;

/// The folder with the player's files, for one running game at a time: two would overwrite each other's record.
/// A game without a window that is given no folder gets one that lasts as long as the program.
internal sealed class PlayerFolder : IDisposable
{
    private const int WouldBlockOnLinux = 11;
    private const int WouldBlockOnMac = 35;
    private const int SharingViolation = unchecked((int)0x80070020);

    private readonly bool _isPassing;
    private readonly FileStream? _lock;

    public PlayerFolder(Options options)
    {
        _isPassing = options is { Headless: true, DataFolder: null };
        Path = _isPassing ? Directory.CreateTempSubdirectory("scurry-").FullName : options.DataFolder ?? DataFolder.DefaultPath;
        try
        {
            Directory.CreateDirectory(Path);
            _lock = new FileStream(System.IO.Path.Combine(Path, ".in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (e.HResult is WouldBlockOnLinux or WouldBlockOnMac or SharingViolation)
        {
            throw new AlreadyRunningException($"Scurry is already running{(options.DataFolder == null ? "" : $" with the files in {Path}")}.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The game can be played all the same, but nobody should find out the next day.
            if (options is { Headless: false, Script: null })
                Window.Tell($"Scurry cannot save. What you play now is lost when you close it.\n{e.Message}");
        }
    }

    public string Path { get; }

    public void Dispose()
    {
        _lock?.Dispose();
        if (!_isPassing)
            return;

        try
        {
            Directory.Delete(Path, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody has put something there meanwhile: the game has ended well all the same.
            Log.Info($"{Path} was left behind: {e.Message}");
        }
    }
}
