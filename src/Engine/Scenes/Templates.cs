namespace Scurry.Engine;

/// Things that can be made by name, as often as wanted: screens, board objects, effects.
public static class Templates
{
    private static readonly Dictionary<string, Func<Component>> _makers = [];

    public static void Register(string name, Func<Component> make) => _makers[name] = make;

    public static bool Has(string name) => _makers.ContainsKey(name);

    /// The names that begin with a folder, such as "UI/Popups/".
    public static IEnumerable<string> Under(string folder) =>
        _makers.Keys.Where(name => name.StartsWith(folder, StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// A new one, under a parent (which may be inactive) or not yet in any scene.
    public static Component Create(string name, SceneObject? parent = null)
    {
        if (!_makers.TryGetValue(name, out var make))
            throw new KeyNotFoundException($"There is no template \"{name}\".");

        var made = make();
        made.Object.Name = name[(name.LastIndexOf('/') + 1)..];
        if (parent != null)
            made.Object.Parent = parent;

        return made;
    }
}
