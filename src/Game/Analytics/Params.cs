using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Analytics;

/// What is told along with an event. The server knows parameters by their place among those of the same kind,
/// so their order and kind must stay.
public sealed class Params
{
    public const int MaxParameterCount = 8;

    private readonly OrderedDictionary<string, string?> _strings = [];
    private readonly OrderedDictionary<string, int> _ints = [];
    private readonly OrderedDictionary<string, double> _doubles = [];
    private readonly HashSet<string> _secrets = [];

    public IReadOnlyDictionary<string, string?> stringVals => _strings;

    public IReadOnlyDictionary<string, int> intVals => _ints;

    public IReadOnlyDictionary<string, double> doubleVals => _doubles;

    /// Whatever does not fit into single values.
    public string? customData { get; private set; }

    /// All of them as texts, for the log.
    public IEnumerable<KeyValuePair<string, string?>> Values =>
        [.. _strings.Select(entry => _secrets.Contains(entry.Key) ? new(entry.Key, "(secret)") : entry), .. _ints.Select(static entry => Text(entry.Key, entry.Value)), .. _doubles.Select(static entry => Text(entry.Key, entry.Value))];

    public static Params New() => new();

    /// Without a value only the key is told.
    public Params Set(string key, string? value) => Set(_strings, "string", key, value);

    public Params Set(string key, int value) => Set(_ints, "int", key, value);

    public Params Set(string key, double value) => Set(_doubles, "double", key, value);

    /// The server is told, the log is not: for whatever opens a payment or says who the player is.
    public Params SetSecret(string key, string? value)
    {
        _secrets.Add(key);
        return Set(key, value);
    }

    public Params CustomString(string data)
    {
        customData = data;
        return this;
    }

    public override string ToString()
    {
        var all = Values.Select(static entry => $"{entry.Key}: {entry.Value}");
        string text = string.Join(", ", customData == null ? all : all.Append($"customData: {customData}"));
        return text.Length == 0 ? "no parameters" : text;
    }

    private static KeyValuePair<string, string?> Text(string key, IFormattable value) => new(key, value.ToString(null, CultureInfo.InvariantCulture));

    private Params Set<T>(OrderedDictionary<string, T> values, string kind, string key, T value)
    {
        if (values.Count < MaxParameterCount || values.ContainsKey(key))
            values[key] = value;
        else
            Log.Error($"You cannot set more than {MaxParameterCount} {kind} values for event parameters.");

        return this;
    }
}
