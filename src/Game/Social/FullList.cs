/*
 * Drops null entries while reading a JSON list and turns a JSON null into an empty list, so [a,
 * null, b] gives two entries; writing is left to the serializer.
 */
using Newtonsoft.Json;

namespace Scurry.Game.RarodoSocial;

/// Reads a list without the entries that hold nothing.
internal sealed class FullList<T> : JsonConverter<List<T>>
    where T : class
{
    public override bool CanWrite => false;

    public override List<T> ReadJson(JsonReader reader, Type objectType, List<T>? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        [.. (serializer.Deserialize<List<T?>>(reader) ?? []).OfType<T>()];

    public override void WriteJson(JsonWriter writer, List<T>? value, JsonSerializer serializer) => throw new NotSupportedException();
}
