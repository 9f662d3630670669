using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Puts a hole or an obstacle on the board. A kind only has to say how one is made from its record.
public abstract class ItemFactory<TData> : LevelObjectFactory<TData> where TData : LevelObjectData
{
    protected abstract GridItem Make(TData data);

    protected override LevelPart CreateTyped(TData data, GridSystem grid, SceneObject parent)
    {
        var item = Make(data);
        item.Join(parent, grid, data);
        return item;
    }
}
