using System.Globalization;

namespace Scurry.Game.Analytics;

/// What is told along with an event.
public sealed class Params
{
    private readonly Dictionary<string, string> _values = [];

    public IReadOnlyDictionary<string, string> Values => _values;

    public static Params New() => new();

    public Params Set(string key, string value)
    {
        _values[key] = value;
        return this;
    }

    public Params Set(string key, long value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
}
