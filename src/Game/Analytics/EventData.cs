using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// One event as the server reads it.
internal sealed class EventData(string type, int level, string level_id, long level_time, Params? parameters) : BaseData
{
    public string type = type;
    public int level = level;
    public string level_id = level_id;

    /// How long the level was played, in milliseconds.
    public long level_time = level_time;

    /// What adverts have earned with this player.
    public float ltv = LtvManager.GetInstance().LifeTimeRevenue;

    /// key_string1, value_string1 and so on, each kind counted by itself.
    [JsonExtensionData]
    public Dictionary<string, JToken> slots = parameters == null ? [] : new(
    [
        .. Slots("string", parameters.stringVals),
        .. Slots("int", parameters.intVals),
        .. Slots("double", parameters.doubleVals),
    ]);

    public string? custom_data = parameters?.customData;

    /// What the server wants to remember of a player between events. It has not asked for anything yet.
    public string user_state = "{}";

    private static IEnumerable<KeyValuePair<string, JToken>> Slots<T>(string kind, IReadOnlyDictionary<string, T> values) =>
        values.SelectMany((entry, i) => new KeyValuePair<string, JToken>[]
        {
            new(string.Create(CultureInfo.InvariantCulture, $"key_{kind}{i + 1}"), entry.Key),
            new(string.Create(CultureInfo.InvariantCulture, $"value_{kind}{i + 1}"), new JValue(entry.Value)),
        });
}

/// Coins or boosters that came or went.
internal sealed class TransactionData(string type, long amount, long final_amount, string source, int level) : BaseData
{
    public string type = type;
    public long amount = amount;
    public long final_amount = final_amount;
    public string source = source;
    public int level = level;
}
