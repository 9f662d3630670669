using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Engine;

namespace Scurry.Game.App;

/// What stands in for stores and advert networks does as providers.json says, which lies beside settings.json.
/// Each has a part of its own there: { "adverts": { "enabled": false } }
public static class Providers
{
    public const string FileName = "providers.json";

    /// A list in the file takes the place of the usual one; a null leaves it as it is.
    private static readonly JsonSerializer _reader = JsonSerializer.Create(new() { ObjectCreationHandling = ObjectCreationHandling.Replace, NullValueHandling = NullValueHandling.Ignore });

    private static readonly PerGame<JObject> _file = new(Load);
    private static readonly PerGame<Dictionary<string, object>> _parts = new(static () => []);

    /// The same object for everybody who asks. What the file leaves out is as usual.
    public static T Part<T>(string name)
        where T : class, new()
    {
        if (!_parts.Value.TryGetValue(name, out object? part))
            _parts.Value[name] = part = Read<T>(name);

        return (T)part;
    }

    private static T Read<T>(string name)
        where T : class, new()
    {
        try
        {
            return _file.Value[name]?.ToObject<T>(_reader) ?? new T();
        }
        catch (Exception e) when (e is JsonException or ArgumentException or FormatException or OverflowException)
        {
            Log.Warning($"\"{name}\" in {FileName} was left out: {e.Message}");
            return new T();
        }
    }

    private static JObject Load()
    {
        try
        {
            return Platform.Current.Data.ReadText(FileName) is { } text ? JObject.Parse(text) : [];
        }
        catch (JsonException)
        {
            Log.Warning($"{FileName} is not valid JSON and was left out.");
            return [];
        }
    }
}
