using System.Text;

namespace Scurry.Engine;

/// The files that come with the game, read-only. Files in an override folder win over the built-in ones, the
/// first folder over the next.
public sealed class Assets
{
    private readonly string[] _folders;

    public Assets(string builtIn, params IEnumerable<string?> overriding) =>
        _folders = [.. overriding.Append(builtIn).OfType<string>().Select(static folder => Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)))];

    public bool Has(string name) => Find(name) != null;

    public string? ReadText(string name) => Read(name) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// By path with or without its ending, such as "Levels/level_001". Null when there is none.
    public byte[]? Read(string name) => Find(name) is { } file ? File.ReadAllBytes(file) : null;

    /// Paths, without endings, of all files under a folder.
    public IReadOnlyList<string> Under(string folder) =>
    [
        .. _folders
            .Where(root => Directory.Exists(Path.Combine(root, folder)))
            .SelectMany(root => Directory
                .EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/')))
            .Distinct()
            .Order(StringComparer.Ordinal),
    ];

    private string? Find(string name)
    {
        foreach (string root in _folders)
        {
            string full = Path.GetFullPath(Path.Combine(root, name));
            if (!full.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                return null;

            if (File.Exists(full))
                return full;

            // Wine's own search finds nothing by "name.*".
            string beginning = Path.GetFileName(full) + ".";
            if (Path.GetDirectoryName(full) is { } folder && Directory.Exists(folder)
                && Directory.EnumerateFiles(folder)
                    .Where(file => Path.GetFileName(file).StartsWith(beginning, StringComparison.Ordinal))
                    .Min(StringComparer.Ordinal) is { } found)
                return found;
        }

        return null;
    }
}
