/*
 * Turns a LevelConfig into a playable level: Build hangs a new root under the parent, and
 * LoadLevel fills it. The cells come first, because grid items occupy them as they spawn. Objects
 * and targets are all made before any reference is followed, so a record may name one that comes
 * later in the file. The spawn methods fill the lists and id tables that Link, LinkKeys and
 * TellParts read afterwards. OnLevelLoaded is raised last, when the parts are linked and have been
 * told that the level is ready.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds the level that a file describes. It stands on the level's root, above everything it makes.
public sealed class LevelGenerator : Component
{
    /// <summary>
    /// Kept in spawn order together with their records, because ids and references are needed again
    /// once everything exists.
    /// </summary>
    private readonly List<(LevelPart Part, LevelObjectData Data)> _objects = [];
    private readonly List<(LevelPart Part, TargetData Data)> _targets = [];
    /// <summary>
    /// Objects and targets have separate tables, so the same id may occur in both, and a reference
    /// finds only its own sort.
    /// </summary>
    private readonly Dictionary<string, LevelPart> _objectsById = [];
    private readonly Dictionary<string, LevelPart> _targetsById = [];

    /// <summary>
    /// Null until LoadLevel sets it, which has happened by the time Build returns.
    /// </summary>
    public LevelLayout Layout { get; private set; } = null!;

    public GridSystem Grid { get; } = new() { Name = "Board" };

    public TargetSystem TargetSystem { get; } = new() { Name = "Targets" };

    public SlotSystem SlotSystem { get; } = new() { Name = "Slots" };

    public InputHandler Input { get; } = new() { Name = "Input" };

    public GameplayController Game { get; } = new() { Name = "Game" };

    /// Builds a level under a parent that stands in the scene. Without a host it is played for nothing.
    public static LevelGenerator Build(LevelConfig config, SceneObject parent, LevelHost? host = null)
    {
        var generator = new LevelGenerator { Name = "Level" };
        generator.Object.Parent = parent;
        generator.LoadLevel(config, host ?? new LevelHost());
        return generator;
    }

    private void LoadLevel(LevelConfig config, LevelHost host)
    {
        var kinds = LevelKinds.FindAll();
        Grid.SpawnCells(config.GridWidth, config.GridHeight);
        Layout = LevelLayout.Of(config);
        TargetSystem.Initialize(Layout);
        foreach (var data in config.Objects)
            SpawnObject(data, kinds);

        SpawnTargets(config.Targets, kinds);
        foreach (var (part, data) in _objects)
            Link(part, data.Id, data.ReferenceIds, _objectsById);

        LinkKeys();
        SlotSystem.Initialize(config.SlotCount, Layout);
        foreach (var (part, data) in _targets)
            Link(part, data.Id, data.ReferenceIds, _targetsById);

        TargetSystem.BuildGroups();
        Game.Initialize(Grid, TargetSystem, SlotSystem, Input, host);
        HighlightService.Current?.Reset();
        Game.Boosters?.ConfigureForLevel(Game);
        TellParts();
        Log.Info($"[LevelGenerator] Loaded level with {_objects.Count} objects.");
        GameEvents.OnLevelLoaded.Raise();
    }

    protected override void OnCreated() => Attach(Grid, TargetSystem, SlotSystem, Input, Game);

    /// <summary>
    /// Follows the references of one part. With duplicate ids the table holds the last part, so an
    /// earlier one with that id links nothing; nor does a part without an id.
    /// </summary>
    private static void Link(LevelPart part, string? id, string[]? references, Dictionary<string, LevelPart> all)
    {
        if (string.IsNullOrEmpty(id) || references == null || all[id] != part)
            return;

        foreach (string reference in references)
        {
            if (all.TryGetValue(reference, out var other))
                part.LinkTo(other);
            else
                Log.Warning($"[LevelGenerator] '{id}' refers to '{reference}', which does not exist.");
        }
    }

    private void SpawnObject(LevelObjectData? data, LevelKinds kinds)
    {
        if (data == null)
        {
            Log.Warning("[LevelGenerator] Null object data encountered.");
            return;
        }

        // A record without a factory is skipped, and the rest of the level still loads.
        if (kinds.FactoryOf(data) is not { } factory)
            return;

        if (factory.Create(data, Grid, Object) is not { } part)
        {
            Log.Warning($"[LevelGenerator] Factory returned null for type '{data.ObjectType}'.");
            return;
        }

        _objects.Add((part, data));
        // Takes its cells at once, so of two grid items on the same cell the later record becomes
        // the occupant.
        part.TakePlace();
        if (!string.IsNullOrEmpty(data.Id))
        {
            if (_objectsById.ContainsKey(data.Id))
                Log.Warning($"[LevelGenerator] Duplicate object ID '{data.Id}'. Overwriting.");

            _objectsById[data.Id] = part;
        }

        if (part is not Portal portal)
            return;

        // Locks are added while spawning, so that LinkKeys can find the lock of any portal,
        // whatever its place in the file.
        if (data.IsLocked)
        {
            portal.LockModifier = portal.Object.Add<PortalLockModifier>();
            portal.LockModifier.Setup();
        }

        if (data.IsKey)
        {
            portal.KeyModifier = portal.Object.Add<PortalKeyModifier>();
            portal.KeyModifier.Setup();
        }
    }

    private void SpawnTargets(List<List<TargetData?>?> columns, LevelKinds kinds)
    {
        for (int column = 0; column < columns.Count; column++)
        {
            for (int row = 0; row < (columns[column]?.Count ?? 0); row++)
            {
                // An empty place is skipped but still counts: a column of A, null, B gives A row 0
                // and B row 2. A null column has no rows.
                if (columns[column]![row] is not { } data)
                    continue;

                data.Column = column;
                data.Row = row;
                SpawnTarget(data, kinds);
            }
        }
    }

    private void SpawnTarget(TargetData data, LevelKinds kinds)
    {
        if (kinds.FactoryOf(data) is not { } factory)
            return;

        if (factory.Create(data, TargetSystem, TargetSystem) is not { } target)
        {
            Log.Warning($"[LevelGenerator] Factory returned null for target type '{data.TargetType}'.");
            return;
        }

        // Must come before BuildGroups, which runs once all targets are registered and linked.
        TargetSystem.RegisterTarget(target, data.Column);
        _targets.Add((target, data));
        if (!string.IsNullOrEmpty(data.Id))
            _targetsById[data.Id] = target;
    }

    /// <summary>
    /// Only the first reference of a key names its lock. Unlike in Link, the key needs no id of its
    /// own; if the named object is missing or has no lock, nothing is linked.
    /// </summary>
    private void LinkKeys()
    {
        foreach (var (part, data) in _objects)
        {
            if (data.IsKey
                && data.ReferenceIds is [var locked, ..]
                && _objectsById.GetValueOrDefault(locked)?.Get<PortalLockModifier>() is { } lockModifier)
                part.Get<PortalKeyModifier>()?.SetLinkedLockModifier(lockModifier);
        }
    }

    /// Objects first, then targets, then the rules of whole families.
    private void TellParts()
    {
        var services = Kinds.CreateAll<ObstacleService>();
        foreach (var service in services)
            Attach(service);

        // All objects are registered before the first OnLevelReady, so a part that asks about the
        // level there does not depend on its place in the list.
        foreach (var (part, _) in _objects)
            Game.LevelStateQuery.Register(part);

        foreach (var part in _objects.Select(static spawned => spawned.Part).Concat(_targets.Select(static spawned => spawned.Part)).Concat(services))
            part.OnLevelReady();
    }
}
