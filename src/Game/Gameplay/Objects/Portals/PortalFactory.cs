using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What all holes have in a level file: they are square.
public abstract class PortalData : LevelObjectData
{
    public int Size { get; set; } = 4;

    public override Vector2Int GridSize => new(Size, Size);
}

public static class PortalFactory
{
    /// From the anchor cell to the hole's place, whatever its size. Only its look stands over its own middle.
    public static readonly Vector3 Offset = new(1.5f, 0, -1.5f);
}

/// Puts a hole on the board. A kind only has to say how one is made from its record.
public abstract class PortalFactory<TData> : LevelObjectFactory<TData> where TData : PortalData
{
    protected abstract Portal Make(TData data);

    protected override SceneObject? CreateTyped(TData data, GridSystem grid, SceneObject parent)
    {
        var portal = Make(data);
        portal.GridSize = data.GridSize;
        portal.GridPosition = data.GridPosition;
        portal.Object.Parent = parent;
        portal.Position = grid.GridToWorld(data.GridPosition) + PortalFactory.Offset;
        return portal;
    }
}
