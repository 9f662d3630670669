using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Scurry.Engine;

/// Small values by key. They are kept in memory until Flush writes them all at once.
public sealed class KeyValueStore
{
    private const string FileName = "settings-store.json";

    private readonly DataFolder _folder;
    private readonly Dictionary<string, string> _values;
    private bool _changed;

    public KeyValueStore(DataFolder folder)
    {
        _folder = folder;
        _values = Load(folder, out bool isReadable);
        IsReadable = isReadable;
        _changed = _values.Count > 0 && !folder.Has(FileName);
    }

    /// False when the player's file is there but cannot be read. It then stays as it is: nothing is written in this run.
    public bool IsReadable { get; }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") => _values.GetValueOrDefault(key, otherwise);

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public long GetLong(string key, long otherwise = 0) =>
        long.TryParse(GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(GetText(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public void Set(string key, string value)
    {
        _changed |= !_values.TryGetValue(key, out string? old) || old != value;
        _values[key] = value;
    }

    public void Set(string key, long value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => _changed |= _values.Remove(key);

    public void DeleteAll()
    {
        _changed |= _values.Count > 0;
        _values.Clear();
    }

    /// The value as it was one flush ago, for when the newest one turns out to be damaged.
    public string? GetEarlierText(string key) => Parse(_folder.ReadText(DataFolder.Earlier(FileName)))?.GetValueOrDefault(key);

    /// False when the disk refused; the values stay in memory and the next flush tries again.
    public bool Flush()
    {
        if (!IsReadable)
            return false;

        if (!_changed)
            return true;

        _changed = !_folder.WriteQuickly(FileName, JsonConvert.SerializeObject(_values, Formatting.Indented));
        return !_changed;
    }

    private static Dictionary<string, string> Load(DataFolder folder, out bool isReadable)
    {
        const int attempts = 10;
        isReadable = folder.TryRead(FileName, out byte[]? bytes, attempts);
        if (bytes != null)
        {
            // The game never writes an empty one.
            if (Parse(Encoding.UTF8.GetString(bytes)) is { Count: > 0 } values)
                return values;

            Log.Warning($"{FileName} is damaged and was set aside. The game goes on from the state before.");
            folder.SetAside(FileName);
        }

        isReadable &= folder.TryRead(DataFolder.Earlier(FileName), out byte[]? earlier, attempts);
        return Parse(earlier == null ? null : Encoding.UTF8.GetString(earlier)) ?? [];
    }

    private static Dictionary<string, string>? Parse(string? text)
    {
        try
        {
            // A null is no value: its key counts as absent.
            return text == null ? null : JsonConvert.DeserializeObject<Dictionary<string, string?>>(text)?.Where(static entry => entry.Value != null).ToDictionary(static entry => entry.Key, static entry => entry.Value!);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
