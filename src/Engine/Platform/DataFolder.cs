using System.Text;

namespace Scurry.Engine;

/// The player's files. A file is replaced as a whole or not at all: a crash, a full disk or a
/// read-only folder leaves the old one.
public sealed class DataFolder
{
    private Task _settling = Task.CompletedTask;

    /// Said once, until saving works again.
    private bool _isRefused;

    public DataFolder(string path)
    {
        Path = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(path));
        try
        {
            Directory.CreateDirectory(Path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The game cannot keep files in {Path}: {e.Message}");
        }
    }

    public string Path { get; }

    /// XDG_DATA_HOME or AppData, whatever the system uses. On a new machine that folder may not be there yet.
    public static string DefaultPath => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Scurry");

    public bool Has(string name) => File.Exists(Full(name));

    public string? ReadText(string name) => Read(name) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// Null when there is no such file, or it cannot be read.
    public byte[]? Read(string name) => TryRead(name, out byte[]? bytes) ? bytes : null;

    /// False when the file is there but cannot be read, true without bytes when there is none.
    /// A backup or a virus scanner may hold a file for a moment: more attempts wait for it.
    public bool TryRead(string name, out byte[]? bytes, int attempts = 1)
    {
        bytes = null;
        while (true)
        {
            try
            {
                bytes = File.ReadAllBytes(Full(name));
                return true;
            }
            catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
            {
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (--attempts > 0)
                {
                    Thread.Sleep(100);
                    continue;
                }

                Log.Warning($"{name} could not be read: {e.Message}");
                return false;
            }
        }
    }

    public bool WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    /// False when it could not be written; then the old file is still whole.
    public bool Write(string name, ReadOnlySpan<byte> bytes)
    {
        string full = Full(name), fresh = full + ".new";
        try
        {
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(full)!);
            using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }

            File.Move(fresh, full, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} could not be saved: {e.Message}");
            if (File.Exists(fresh))
                Delete(name + ".new");

            return false;
        }
    }

    /// For what is saved in the middle of play: as safe as Write when the program is ended at any moment, but the
    /// game doesn't wait for the disk. The file it replaces stays beside it, for the case that power fails too.
    public bool WriteQuickly(string name, string text)
    {
        string full = Full(name), fresh = full + ".new";
        try
        {
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(full)!);
            File.WriteAllText(fresh, text);

            // At every moment either the old file or the earlier one is there, and whole.
            if (File.Exists(full))
                File.Move(full, Earlier(full), overwrite: true);

            File.Move(fresh, full, overwrite: true);

            // One at a time: what the disk still lacks after it, the system writes at leisure.
            if (_settling.IsCompleted)
                _settling = Settle(full);

            _isRefused = false;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!_isRefused)
                Log.Warning($"{name} could not be saved: {e.Message}");

            _isRefused = true;
            return false;
        }
    }

    /// Where WriteQuickly leaves what it replaced last.
    public static string Earlier(string name) => name + ".earlier";

    /// Out of the game's way, but still there for whoever wants to look at it.
    public void SetAside(string name)
    {
        try
        {
            File.Move(Full(name), Full(name) + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} could not be set aside: {e.Message}");
        }
    }

    public void Delete(string name)
    {
        try
        {
            File.Delete(Full(name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} could not be deleted: {e.Message}");
        }
    }

    /// Names of the files in a folder, relative to the whole.
    public IReadOnlyList<string> List(string folder)
    {
        string full = Full(folder);
        return !Directory.Exists(full)
            ? []
            : [.. Directory.GetFiles(full).Select(file => System.IO.Path.GetRelativePath(Path, file).Replace('\\', '/')).Order(StringComparer.Ordinal)];
    }

    private static async Task Settle(string full)
    {
        try
        {
            await Task.Run(() =>
            {
                using var file = File.OpenHandle(full, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
                RandomAccess.FlushToDisk(file);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next save replaces this file anyway; it may already have.
            Log.Info($"{System.IO.Path.GetFileName(full)} is not on the disk yet: {e.Message}");
        }
    }

    private string Full(string name)
    {
        string full = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        if (full != Path && !full.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException($"{name} is outside the data folder.");

        return full;
    }
}
