using System.Numerics;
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
    private static readonly Vector2Int[] _places = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    public override void RegisterWithGrid(SceneObject instance, LevelObjectData data, GridSystem grid)
    {
        foreach (var stickman in instance.Get<StickmanGroup>()!.Stickmen)
            grid.PlaceItem(stickman, stickman.GridPosition);
    }

    protected abstract Stickman MakeStickman(TData data);

    protected virtual StickmanGroup MakeGroup(TData data) => new();

    protected override SceneObject? CreateTyped(TData data, GridSystem grid, SceneObject parent)
    {
        var group = MakeGroup(data);
        group.Object.Parent = parent;
        group.Position = grid.GridToWorld(data.GridPosition) + new Vector3(0.5f, 0, 0.5f);
        foreach (var place in _places)
        {
            var stickman = MakeStickman(data);
            stickman.GridPosition = data.GridPosition + place;
            group.Add(stickman);
            stickman.Position = grid.GridToWorld(stickman.GridPosition);
        }

        return group;
    }
}
