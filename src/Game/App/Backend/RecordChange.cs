/*
 * Applies one change to a stored object by walking a path of member names parted by slashes. Each
 * step looks the name up in Json.NET's contract for the owner's type, and the last one lets
 * TryChange work out the new value before it is set. An unknown member, an unknown operation or a
 * value that does not fit is logged and leaves the member as it was.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Scurry.Game.App;

/// Changes one member of the save record by its path, such as "WelcomeBack/PendingSegmentIndex".
/// Only what is stored with the record can be reached.
internal static class RecordChange
{
    private const string Tag = "RARODO-StorageManager";

    /// <summary>
    /// A resolver caches the contracts it builds, so sharing one avoids reflecting over the same
    /// types for each change.
    /// </summary>
    private static readonly IContractResolver _contracts = new DefaultContractResolver();

    public static void Apply(object record, KV change) => Apply(record, change, change.key.Split('/'), 0);

    private static void Apply(object owner, KV change, string[] path, int depth)
    {
        var member = (_contracts.ResolveContract(owner.GetType()) as JsonObjectContract)?.Properties
            .FirstOrDefault(property => property is { Ignored: false, Readable: true, Writable: true }
                && (property.PropertyName == path[depth] || property.UnderlyingName == path[depth]));

        if (member == null)
        {
            RarodoLog.LogError(Tag, $"Member '{path[depth]}' not found.");
            return;
        }

        // When this is null before the end of the path, the change ends here without a log entry.
        object? current = member.ValueProvider!.GetValue(owner);
        if (depth == path.Length - 1)
        {
            if (TryChange(current, member.PropertyType!, change, out object? changed))
                member.ValueProvider.SetValue(owner, changed);
        }
        else if (current != null)
        {
            Apply(current, change, path, depth + 1);
            // A struct comes out of GetValue as a boxed copy, so the change made one level deeper
            // is lost unless the copy is written back.
            if (member.PropertyType!.IsValueType)
                member.ValueProvider.SetValue(owner, current);
        }
    }

    private static bool TryChange(object? current, Type type, KV change, out object? changed)
    {
        changed = current;
        bool isNumber = current is int or float or double or decimal;
        string operation = change.operation?.ToLowerInvariant() ?? "";
        if (operation is not ("" or "add" or "set"))
        {
            RarodoLog.LogError(Tag, $"Unknown operation: {change.operation} for key: {change.key}");
            return false;
        }

        if (operation == "add" && !isNumber)
        {
            RarodoLog.LogError(Tag, $"Cannot perform 'add' operation on non-numeric type for key: {change.key}");
            return false;
        }

        try
        {
            // Without an operation a number is added to and anything else is replaced: an int of 5
            // with the value 3 becomes 8, but 3 with "set". The sum is made in decimal and
            // converted back, and one too large for the member's type throws and is refused below.
            changed = isNumber && operation != "set"
                ? Convert.ChangeType(
                    Convert.ToDecimal(current, CultureInfo.InvariantCulture) + change.value!.ToObject<decimal>(),
                    type,
                    CultureInfo.InvariantCulture)
                : change.value?.ToObject(type);

            // A null result is refused, so a change cannot clear a member.
            return changed != null;
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or InvalidCastException or ArgumentException or NullReferenceException)
        {
            RarodoLog.LogError(Tag, $"The value for key {change.key} does not fit: {e.Message}");
            return false;
        }
    }
}
