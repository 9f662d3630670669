using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What all groups have in a level file: four people of one colour, two by two.
public abstract class GroupData : LevelObjectData
{
    public ColorType Color { get; set; } = ColorType.Red;

    public override Vector2Int GridSize => new(2, 2);
}

/// Puts a group on the board. A kind says what its people are, and may have a group of its own.
public abstract class GroupFactory<TData> : LevelObjectFactory<TData> where TData : GroupData
{
    protected abstract Stickman MakeStickman(TData data);

    protected virtual StickmanGroup MakeGroup(TData data) => new();

    protected override LevelPart CreateTyped(TData data, GridSystem grid, SceneObject parent)
    {
        var group = MakeGroup(data);
        group.AddFour(() => MakeStickman(data));
        group.Object.Parent = parent;
        group.StandAt(data.GridPosition);
        return group;
    }
}
