using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds one kind of board object from its record. Derive from ItemFactory or GroupFactory; that is all a new kind
/// must do to be known.
public abstract class LevelObjectFactory
{
    public abstract string ObjectType { get; }

    public abstract LevelPart? Create(LevelObjectData data, GridSystem grid, SceneObject parent);
}

public abstract class LevelObjectFactory<TData> : LevelObjectFactory where TData : LevelObjectData
{
    public override string ObjectType => Kinds.NameOf(typeof(TData));

    public sealed override LevelPart? Create(LevelObjectData data, GridSystem grid, SceneObject parent)
    {
        if (data is TData typed)
            return CreateTyped(typed, grid, parent);

        Log.Error($"[{GetType().Name}] Expected data type {typeof(TData).Name}, got {data.GetType().Name}");
        return null;
    }

    protected abstract LevelPart CreateTyped(TData data, GridSystem grid, SceneObject parent);
}
