using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Analytics;

namespace Scurry.Game.Economy;

/// Payments whose goods the player has, but of which the web shop has not taken note yet. Survives the game's end.
internal sealed class ConfirmationQueue
{
    private const string Key = "RARODO_CONFIRM_QUEUE";

    private readonly HashSet<string> _ids = [];

    public IReadOnlyCollection<string> Ids => _ids;

    /// Throws when what was kept can't be read. It is then empty.
    public void Load()
    {
        if (Platform.Current.Settings.Has(Key))
            _ids.UnionWith(JsonConvert.DeserializeObject<string?[]>(Platform.Current.Settings.GetText(Key))?.OfType<string>() ?? []);
    }

    public bool Contains(string id) => _ids.Contains(id);

    public void Add(string id)
    {
        if (_ids.Add(id))
            Save();
    }

    public void Remove(string id)
    {
        if (_ids.Remove(id))
            Save();
    }

    private void Save()
    {
        Platform.Current.Settings.Set(Key, JsonConvert.SerializeObject(_ids));
        Rarodo.FlushSettings();
    }
}
