using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Scurry.Game.Gameplay;

/// Files name the kind of a record in "$type". Only the given ones are ever made from it, whatever module the file names.
internal sealed class RecordBinder(string prefix, IEnumerable<Type> records) : ISerializationBinder
{
    private readonly Dictionary<string, Type> _records = records.ToDictionary(static type => type.Name);

    public Type BindToType(string? assemblyName, string typeName) =>
        _records.GetValueOrDefault(typeName[(typeName.LastIndexOf('.') + 1)..])
        ?? throw new JsonSerializationException($"There is no record \"{typeName}\".");

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = "Scurry";
        typeName = $"{prefix}.{serializedType.Name}";
    }
}
