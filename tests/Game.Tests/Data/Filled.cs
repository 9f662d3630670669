/*
 * Fills a save record by reflection, so that a test can tell a kept value from a default one. Fill
 * restarts the counter and walks the record through FillMembers, which asks Value for each member;
 * for a nested object Value calls FillMembers again. The counter _next keeps the numbers apart,
 * and restarting it at 1000 makes them repeatable. Being static, it serves one fill at a time.
 */
using System.Collections;
using System.Reflection;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

/// A record in which every member differs from a new one, as after months of play.
internal static class Filled
{
    private const int Length = 12;

    private static int _next;

    public static void Fill(RarodoSaveData record)
    {
        _next = 1000;
        FillMembers(record);

        // Otherwise the next start takes over what older versions kept elsewhere.
        record.IsDefaultDataSaved = record.winStreakSaved = record.alienWinStreakMigrated = true;
    }

    private static object? Value(string name, Type type, object? old)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(int) || type == typeof(long) || type == typeof(float))
            return Convert.ChangeType(_next++, type);

        // Members named as dates get a text in date form. The others get quotes and non-ASCII
        // letters, which a save has to escape and restore.
        if (type == typeof(string))
            return name.EndsWith("Date", StringComparison.Ordinal) ? "25.12.2026 10:00" : $"Ödül \"{_next++}\"";

        // The old value must be a bool here, not null, as it is unboxed to be flipped.
        if (type == typeof(bool))
            return !(bool)old!;

        // One tick more each time, so a save that rounds to whole seconds is noticed.
        if (type == typeof(DateTime))
            return new DateTime(2026, 12, 25, 1, 2, 3, DateTimeKind.Utc).AddTicks(_next++);

        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(1);

        // A generic interface is filled with a List of its first type argument.
        if (type.IsArray || typeof(IList).IsAssignableFrom(type) || (type.IsInterface && type.IsGenericType))
        {
            var element = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
            var items = Array.CreateInstance(element, Length);
            for (int i = 0; i < Length; i++)
                items.SetValue(Value(name, element, Default(element)), i);

            // As items is typed Array, it is passed as one constructor argument, the sequence that
            // the list copies, and is not spread over several.
            return type.IsArray ? items : Activator.CreateInstance(typeof(List<>).MakeGenericType(element), items);
        }

        if (typeof(IDictionary).IsAssignableFrom(type))
        {
            var map = (IDictionary)Activator.CreateInstance(type)!;
            // The keys are boxed ints, so the map's key type must accept an int.
            for (int i = 0; i < Length; i++)
                map[_next++] = Value(name, type.GetGenericArguments()[1], null);

            return map;
        }

        // The type needs a parameterless constructor and must not contain itself, or the filling
        // would not end.
        object made = Activator.CreateInstance(type)!;
        FillMembers(made);
        return made;
    }

    private static void FillMembers(object owner)
    {
        const BindingFlags members = BindingFlags.Public | BindingFlags.Instance;
        foreach (var field in owner.GetType().GetFields(members))
            field.SetValue(owner, Value(field.Name, field.FieldType, field.GetValue(owner)));

        // Properties come after fields, so one that writes to a public field has the last word.
        foreach (var property in owner.GetType().GetProperties(members).Where(property => property.CanWrite))
            property.SetValue(owner, Value(property.Name, property.PropertyType, property.GetValue(owner)));
    }

    private static object? Default(Type type) => type.IsValueType ? Activator.CreateInstance(type) : null;
}
