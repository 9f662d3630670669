using System.Text;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Whole files by absolute path. A fault is logged and answered with nothing.
public static class FileIO
{
    public static byte[]? ReadBinary(string absolutePath) => Try(() => File.ReadAllBytes(absolutePath));

    /// One read from an offset; a short one is not repeated.
    public static bool ReadBinary(string absolutePath, long fileOffset, byte[] buffer, int bufferOffset, int numberOfBytes) => Try(() =>
    {
        using var file = File.OpenRead(absolutePath);
        if (fileOffset > 0)
            file.Seek(fileOffset, SeekOrigin.Begin);

        _ = file.Read(buffer, bufferOffset, numberOfBytes);
        return true;
    });

    /// Empty when the file cannot be read.
    public static string ReadText(string absolutePath) => Encoding.UTF8.GetString(ReadBinary(absolutePath) ?? []);

    public static void WriteBinary(string absolutePath, byte[] data) => Try(() =>
    {
        File.WriteAllBytes(absolutePath, data);
        return true;
    });

    public static void WriteText(string absolutePath, string data) => WriteBinary(absolutePath, Encoding.UTF8.GetBytes(data));

    private static T? Try<T>(Func<T> action)
    {
        try
        {
            return action();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error(e.Message);
            return default;
        }
    }
}

/// Files that come with the game.
public static class AppData
{
    public static byte[]? ReadBinary(string relativePath) => Platform.Current.Assets.Read(relativePath);

    public static string ReadText(string relativePath) => Platform.Current.Assets.ReadText(relativePath) ?? "";
}

/// Files in the data folder, if wanted scrambled against idle curiosity. That is no protection.
public static class PersistentData
{
    public static string GetAbsolutePath(string relativePath) => Path.Combine(Platform.Current.Data.Path, relativePath);

    public static byte[]? ReadBinary(string relativePath) => FileIO.ReadBinary(GetAbsolutePath(relativePath));

    public static void WriteBinary(string relativePath, byte[] data) => FileIO.WriteBinary(GetAbsolutePath(relativePath), data);

    public static string ReadText(string relativePath) => FileIO.ReadText(GetAbsolutePath(relativePath));

    public static void WriteText(string relativePath, string data) => FileIO.WriteText(GetAbsolutePath(relativePath), data);

    public static string ReadScrambled(string relativePath) => Scramble(ReadText(relativePath));

    public static void WriteScrambled(string relativePath, string data) => WriteText(relativePath, Scramble(data));

    /// Twice gives the text back. Without a key in the settings the text stays as it is.
    public static string Scramble(string data)
    {
        string key = BackendSettings.Current.ScramblerKey;
        return key.Length == 0 ? data : string.Concat(data.Select((unit, i) => (char)(unit ^ key[i % key.Length])));
    }
}
