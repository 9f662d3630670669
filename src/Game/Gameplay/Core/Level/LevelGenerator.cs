using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds the level that a file describes. It stands on the level's root, above everything it makes.
public sealed class LevelGenerator : Component
{
    private readonly record struct Spawned<TInstance, TData, TFactory>(TInstance Instance, TData Data, TFactory Factory);

    private readonly List<Spawned<SceneObject, LevelObjectData, LevelObjectFactory>> _objects = [];
    private readonly List<Spawned<Target, TargetData, TargetFactory>> _targets = [];
    private readonly Dictionary<string, SceneObject> _objectsById = [];
    private readonly Dictionary<string, Target> _targetsById = [];
    private LevelKinds? _kinds;

    public LevelLayout Layout { get; private set; } = null!;

    public GridSystem Grid { get; } = new() { Name = "Board" };

    public TargetSystem TargetSystem { get; } = new() { Name = "Targets" };

    public SlotSystem SlotSystem { get; } = new() { Name = "Slots" };

    public InputHandler Input { get; } = new() { Name = "Input" };

    public GameplayController Game { get; } = new() { Name = "Game" };

    /// Builds a level under a parent that stands in the scene.
    public static LevelGenerator Build(LevelConfig config, SceneObject parent, LevelKinds? kinds = null)
    {
        var generator = new LevelGenerator { Name = "Level" };
        generator.Object.Parent = parent;
        generator.LoadLevel(config, kinds ?? LevelKinds.FindAll());
        return generator;
    }

    public void LoadLevel(LevelConfig config, LevelKinds kinds)
    {
        ClearLevel();
        _kinds = kinds;
        Grid.SpawnCells(config.GridWidth, config.GridHeight);
        kinds.Services.InitializeAll(Grid);
        Layout = LevelLayout.Of(config);
        TargetSystem.Initialize(Layout);
        foreach (var data in config.Objects)
            SpawnObject(data, kinds);

        SpawnTargets(config.Targets, kinds);
        LinkObjects();
        LinkKeys();
        SlotSystem.Initialize(config.SlotCount, Layout);
        LinkTargets();
        TargetSystem.BuildGroups();
        Game.Initialize(Grid, TargetSystem, SlotSystem, Input, kinds);
        HighlightService.Current?.Reset();
        Game.Boosters?.ConfigureForLevel(Game);
        foreach (var (instance, _, factory) in _objects)
        {
            Register(instance);
            factory.RegisterServices(instance, Game.LevelStateQuery);
        }

        foreach (var (target, _, factory) in _targets)
            factory.RegisterServices(target, Game.LevelStateQuery);

        kinds.Services.BuildAllGroups(Game.LevelStateQuery);
        Log.Info($"[LevelGenerator] Loaded level with {_objects.Count} objects.");
        GameEvents.OnLevelLoaded.Raise();
    }

    protected override void OnCreated() => Attach(Grid, TargetSystem, SlotSystem, Input, Game);

    protected override void OnDestroyed() => _kinds?.Services.ClearAll();

    private static bool IsLinked(string? id, string[]? references) => !string.IsNullOrEmpty(id) && references is { Length: > 0 };

    private void ClearLevel()
    {
        foreach (var spawned in _objects)
            spawned.Instance.Destroy();

        _objects.Clear();
        _targets.Clear();
        _objectsById.Clear();
        _targetsById.Clear();
        TargetSystem.Clear();
        _kinds?.Services.ClearAll();
    }

    private void SpawnObject(LevelObjectData? data, LevelKinds kinds)
    {
        if (data == null)
        {
            Log.Warning("[LevelGenerator] Null object data encountered.");
            return;
        }

        if (kinds.FactoryOf(data) is not { } factory)
            return;

        if (factory.Create(data, Grid, Object) is not { } instance)
        {
            Log.Warning($"[LevelGenerator] Factory returned null for type '{data.ObjectType}'.");
            return;
        }

        _objects.Add(new(instance, data, factory));
        factory.RegisterWithGrid(instance, data, Grid);
        if (!string.IsNullOrEmpty(data.Id))
        {
            if (_objectsById.ContainsKey(data.Id))
                Log.Warning($"[LevelGenerator] Duplicate object ID '{data.Id}'. Overwriting.");

            _objectsById[data.Id] = instance;
        }

        if (!instance.TryGet<Portal>(out var portal))
            return;

        if (data.IsLocked)
        {
            portal.LockModifier = instance.Add<PortalLockModifier>();
            portal.LockModifier.Setup();
        }

        if (data.IsKey)
        {
            portal.KeyModifier = instance.Add<PortalKeyModifier>();
            portal.KeyModifier.Setup();
        }
    }

    private void SpawnTargets(List<List<TargetData?>?> columns, LevelKinds kinds)
    {
        for (int column = 0; column < columns.Count; column++)
        {
            for (int row = 0; row < (columns[column]?.Count ?? 0); row++)
            {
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

        TargetSystem.RegisterTarget(target, data.Column);
        _targets.Add(new(target, data, factory));
        if (!string.IsNullOrEmpty(data.Id))
            _targetsById[data.Id] = target;
    }

    private void LinkObjects()
    {
        foreach (var (_, data, factory) in _objects)
        {
            if (IsLinked(data.Id, data.ReferenceIds))
                factory.LinkReferences(_objectsById[data.Id!], data, _objectsById);
        }
    }

    private void LinkTargets()
    {
        foreach (var (target, data, factory) in _targets)
        {
            if (IsLinked(data.Id, data.ReferenceIds) && _targetsById[data.Id!] == target)
                factory.LinkReferences(target, data, _targetsById);
        }
    }

    private void LinkKeys()
    {
        foreach (var (instance, data, _) in _objects)
        {
            if (data.IsKey
                && data.ReferenceIds is [var locked, ..]
                && _objectsById.GetValueOrDefault(locked)?.Get<PortalLockModifier>() is { } lockModifier)
                instance.Get<PortalKeyModifier>()?.SetLinkedLockModifier(lockModifier);
        }
    }

    private void Register(SceneObject instance)
    {
        var levelState = Game.LevelStateQuery;
        levelState.RegisterPortal(instance.Get<Portal>());
        if (instance.TryGet<PortalKeyModifier>(out var key))
            key.LevelState = levelState;

        if (instance.TryGet<StickmanGroup>(out var group))
            Register(group);
        else
            levelState.RegisterStickman(instance.Get<Stickman>());

        foreach (var held in instance.Get<IContainer<StickmanGroup>>()?.GetItems() ?? [])
            Register(held);
    }

    private void Register(StickmanGroup group)
    {
        Game.LevelStateQuery.RegisterStickmanGroup(group);
        foreach (var stickman in group.Stickmen)
            Game.LevelStateQuery.RegisterStickman(stickman);
    }
}
