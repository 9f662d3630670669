/*
 * Names the two ways to change a stat and turns them into the words "incr" and "set" in JSON and
 * back.
 */
using Newtonsoft.Json;

namespace Scurry.Game.RarodoSocial;

/// What a new value does to a stat.
public enum StatOp
{
    Incr,
    Set,
}

public sealed class StatOpJsonConverter : JsonConverter<StatOp>
{
    public override void WriteJson(JsonWriter writer, StatOp value, JsonSerializer serializer) => writer.WriteValue(value switch
    {
        StatOp.Incr => "incr",
        StatOp.Set => "set",
        _ => throw new ArgumentOutOfRangeException(nameof(value)),
    });

    /// <summary>
    /// Anything but exactly "set", null included, reads as Incr, while writing an undefined value
    /// throws.
    /// </summary>
    public override StatOp ReadJson(JsonReader reader, Type objectType, StatOp existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value is "set" ? StatOp.Set : StatOp.Incr;
}
