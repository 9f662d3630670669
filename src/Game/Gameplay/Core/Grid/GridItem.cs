using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Whatever stands on the board: it covers a rectangle of cells.
public abstract class GridItem : LevelPart
{
    /// The covered cell with the lowest x and y.
    public Vector2Int GridPosition { get; set; }

    public Vector2Int GridSize { get; set; } = Vector2Int.One;

    /// Comes into the level where its record says. Its look can be built now: it knows its size and place.
    internal void Join(SceneObject level, GridSystem grid, LevelObjectData data)
    {
        GridPosition = data.GridPosition;
        GridSize = data.GridSize;
        Position = PlaceOn(grid);
        Object.Parent = level;
    }

    public bool Covers(Vector2Int cell) => Overlaps(cell, Vector2Int.One, Vector2Int.Zero);

    /// They stand side by side, at least one cell long. Corners do not count.
    public bool Touches(GridItem other) =>
        Overlaps(other.GridPosition, other.GridSize, new(1, 0)) || Overlaps(other.GridPosition, other.GridSize, new(0, 1));

    public override void TakePlace() => Grid.PlaceItem(this, GridPosition);

    /// Nobody can walk across it.
    public abstract bool IsBlocking();

    /// It is about to change the board or to let others move: until it has, the level does not end.
    public virtual bool IsBusy => false;

    /// How the cells under it look and give way; none leaves them as they are.
    public virtual ICellBehaviour? GetCellBehaviour() => null;

    /// A rainbow hole took it, or was it.
    public virtual void OnRainbowUsed(in RainbowContext context)
    {
    }

    /// Somebody still stands beside it.
    protected bool HasIdleNeighbour() => Array.Exists(Vector2Int.Steps, HasIdleNeighbour);

    /// Only on one side of it, such as (-1, 0) for the left.
    protected bool HasIdleNeighbour(Vector2Int side) =>
        Grid.GetCellsBeside(this, side).Any(static cell => cell.OccupyingItem is Stickman { State: StickmanState.Idle });

    protected virtual Vector3 PlaceOn(GridSystem grid) => grid.MiddleOf(this);

    private bool Overlaps(Vector2Int position, Vector2Int size, Vector2Int reach)
    {
        var (before, after) = (position + size - GridPosition + reach, GridPosition + GridSize - position + reach);
        return before is { X: > 0, Y: > 0 } && after is { X: > 0, Y: > 0 };
    }
}
