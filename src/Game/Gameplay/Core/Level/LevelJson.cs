/*
 * Reads and writes levels as JSON, with Read and Write sharing the same Settings so that what one
 * writes the other understands. The binder is built from the concrete record classes that Kinds
 * finds, and the converters store vectors as small objects with x and y. Read also refuses a board
 * whose size is out of range, before anything is built from it.
 */
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Scurry.Game.Gameplay;

/// How level files are written. The record of each object names its kind in "$type"; only the game's own records
/// are ever made from it, whatever module the file names.
public static class LevelJson
{
    /// <summary>
    /// Cells along one side, itself allowed: 100 x 100 passes, 101 x 5 and 0 x 5 throw.
    /// </summary>
    private const int LargestBoard = 100;

    private static readonly RecordBinder _records = new("GameplaySystem", [.. Kinds.ClassesOf(typeof(LevelObjectData)), .. Kinds.ClassesOf(typeof(TargetData))]);

    /// <summary>
    /// A new object at each call, so changing one leaves later calls alone; the binder is shared.
    /// Auto writes "$type" only where the actual type differs from the declared one.
    /// </summary>
    public static JsonSerializerSettings Settings => new()
    {
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = _records,
        ContractResolver = new DefaultContractResolver { NamingStrategy = new CamelCaseNamingStrategy() },
        Formatting = Formatting.Indented,
        NullValueHandling = NullValueHandling.Ignore,
        Converters = { new Vector2IntConverter(), new Vector2Converter() },
    };

    public static LevelConfig Read(string text)
    {
        // Empty text and a bare null both deserialize to null, which becomes an exception here.
        var level = JsonConvert.DeserializeObject<LevelConfig>(text, Settings)
            ?? throw new JsonSerializationException("The level file is empty.");
        if (level.GridWidth is < 1 or > LargestBoard || level.GridHeight is < 1 or > LargestBoard)
            throw new JsonSerializationException($"A board of {level.GridWidth} x {level.GridHeight} cannot be built.");

        return level;
    }

    public static string Write(LevelConfig level) => JsonConvert.SerializeObject(level, Settings);

    internal sealed class Vector2IntConverter : VectorConverter<Vector2Int>
    {
        protected override Vector2Int Read(JObject value) => new(Part<int>(value, "x"), Part<int>(value, "y"));

        protected override (JToken X, JToken Y) Write(Vector2Int value) => (value.X, value.Y);
    }

    private sealed class Vector2Converter : VectorConverter<Vector2>
    {
        protected override Vector2 Read(JObject value) => new(Part<float>(value, "x"), Part<float>(value, "y"));

        protected override (JToken X, JToken Y) Write(Vector2 value) => (value.X, value.Y);
    }

    internal abstract class VectorConverter<T> : JsonConverter<T> where T : struct
    {
        /// <summary>
        /// A null token returns the value passed in, since JObject.Load would throw on it.
        /// </summary>
        public override T ReadJson(JsonReader reader, Type objectType, T existingValue, bool hasExistingValue, JsonSerializer serializer) =>
            reader.TokenType == JsonToken.Null ? existingValue : Read(JObject.Load(reader));

        public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer)
        {
            var (x, y) = Write(value);
            new JObject { ["x"] = x, ["y"] = y }.WriteTo(writer);
        }

        /// <summary>
        /// A missing part counts as zero: {"x": 3} reads as (3, 0). Names must match exactly, in
        /// lower case.
        /// </summary>
        protected static TPart? Part<TPart>(JObject value, string name) => value[name] is { } part ? part.Value<TPart>() : default;

        protected abstract T Read(JObject value);

        protected abstract (JToken X, JToken Y) Write(T value);
    }
}
