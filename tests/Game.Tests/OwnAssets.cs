namespace Scurry.Game.Tests;

/// Files that one test has instead of the game's own, such as a level of its own.
internal sealed class OwnAssets : IDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("scurry-assets-").FullName;

    public void Write(string name, string text)
    {
        string file = Path.Combine(Folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
