using System.Collections.Concurrent;

namespace Scurry.Game.Gameplay;

/// Finds the kinds of things that a level can hold. A new kind is known as soon as its classes exist.
public static class Kinds
{
    private static readonly ConcurrentDictionary<Type, Type[]> _found = new();

    /// One new object of each class below T, in the order of their names.
    public static List<T> CreateAll<T>() where T : class =>
        [.. ClassesOf(typeof(T)).Select(static type => (T)Activator.CreateInstance(type)!)];

    public static string NameOf(Type record) =>
        record.Name.EndsWith("Data", StringComparison.Ordinal) ? record.Name[..^"Data".Length] : record.Name;

    internal static Type[] ClassesOf(Type root)
    {
        if (!_found.TryGetValue(root, out var classes))
        {
            classes = [.. typeof(Kinds).Assembly.GetTypes()
                .Where(type => type.IsAssignableTo(root) && !type.IsAbstract && !type.ContainsGenericParameters)
                .OrderBy(static type => type.Name, StringComparer.Ordinal)];
            _found[root] = classes;
        }

        return classes;
    }
}
