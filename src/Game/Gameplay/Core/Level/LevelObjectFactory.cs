using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds one kind of board object from its record. Derive from the typed form below; that is all a new kind
/// must do to be known.
public abstract class LevelObjectFactory
{
    public abstract string ObjectType { get; }

    public abstract SceneObject? Create(LevelObjectData data, GridSystem grid, SceneObject parent);

    public virtual void RegisterWithGrid(SceneObject instance, LevelObjectData data, GridSystem grid)
    {
        if (instance.TryGet<GridItem>(out var item))
            grid.PlaceItem(item, data.GridPosition);
    }

    /// Called for records that have references; finds the others by their id.
    public virtual void LinkReferences(SceneObject instance, LevelObjectData data, IReadOnlyDictionary<string, SceneObject> all)
    {
    }

    /// The level stands. Holes, groups and people have been registered already.
    public virtual void RegisterServices(SceneObject instance, ILevelStateQuery levelState)
    {
    }

    /// Rules that concern all objects of this kind together.
    public virtual IObstacleService? Service => null;

    /// How this kind can free a blocked board.
    public virtual IBlockerRemedy? CreateRemedy(ILevelStateQuery levelState) => null;
}

public abstract class LevelObjectFactory<TData> : LevelObjectFactory where TData : LevelObjectData
{
    public override string ObjectType => Kinds.NameOf(typeof(TData));

    public sealed override SceneObject? Create(LevelObjectData data, GridSystem grid, SceneObject parent)
    {
        if (data is TData typed)
            return CreateTyped(typed, grid, parent);

        Log.Error($"[{GetType().Name}] Expected data type {typeof(TData).Name}, got {data.GetType().Name}");
        return null;
    }

    protected abstract SceneObject? CreateTyped(TData data, GridSystem grid, SceneObject parent);
}
