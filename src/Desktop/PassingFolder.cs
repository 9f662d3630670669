namespace Scurry.Desktop;

/// A folder that lasts as long as the program.
internal sealed class PassingFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("scurry-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
