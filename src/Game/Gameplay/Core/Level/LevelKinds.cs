/*
 * Finds the factory that builds a record by the name of the record's kind. The constructor files
 * each factory under the name it reports, with board objects and targets in separate dictionaries,
 * and both FactoryOf lookups read these through Find. A kind without a factory yields a logged
 * warning and null, so callers must be ready for null.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The factories of everything a level can hold, made anew for each level.
public sealed class LevelKinds
{
    private readonly Dictionary<string, LevelObjectFactory> _objects = [];
    private readonly Dictionary<string, TargetFactory> _targets = [];

    public LevelKinds(IEnumerable<LevelObjectFactory> objects, IEnumerable<TargetFactory> targets)
    {
        foreach (var factory in objects)
            Add(_objects, factory.ObjectType, factory);

        foreach (var factory in targets)
            Add(_targets, factory.TargetType, factory);
    }

    public static LevelKinds FindAll() => new(Kinds.CreateAll<LevelObjectFactory>(), Kinds.CreateAll<TargetFactory>());

    public LevelObjectFactory? FactoryOf(LevelObjectData data) => Find(_objects, data.ObjectType);

    public TargetFactory? FactoryOf(TargetData data) => Find(_targets, data.TargetType);

    private static void Add<T>(Dictionary<string, T> factories, string kind, T factory)
    {
        // TryAdd keeps the first factory of a name, so with duplicates the order of the given
        // sequence decides which one builds.
        if (!factories.TryAdd(kind, factory))
            Log.Warning($"[LevelKinds] Duplicate factory for type '{kind}'. Skipping.");
    }

    private static T? Find<T>(Dictionary<string, T> factories, string kind) where T : class
    {
        if (factories.TryGetValue(kind, out var factory))
            return factory;

        Log.Warning($"[LevelKinds] No factory registered for type '{kind}'.");
        return null;
    }
}
