using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The board: square cells in columns to the right and rows downwards.
public sealed class GridSystem : Component
{
    private GridCell[,] _cells = new GridCell[0, 0];

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// From the middle of a cell to the middle of the next.
    public float CellSize { get; set; } = 1;

    /// Grows whenever somebody comes to stand on a cell or leaves it.
    public int Changes { get; private set; }

    public void SpawnCells(int width, int height)
    {
        Width = width;
        Height = height;
        _cells = new GridCell[width, height];
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                var cell = new GridCell { GridPosition = new Vector2Int(x, y), Name = $"Cell {x},{y}" };
                Attach(cell);
                cell.LocalPosition = new Vector3(x * CellSize, 0, -y * CellSize);
                _cells[x, y] = cell;
                BoardLook.Dress(cell);
            }
        }

        BoardLook.Surround(this);
    }

    public bool IsValidPosition(int x, int y) => x >= 0 && y >= 0 && x < Width && y < Height;

    public bool IsValidPosition(Vector2Int position) => IsValidPosition(position.X, position.Y);

    public GridCell? GetCell(int x, int y) => IsValidPosition(x, y) ? _cells[x, y] : null;

    public GridCell? GetCell(Vector2Int position) => GetCell(position.X, position.Y);

    public GridItem? GetItemAt(Vector2Int position) => GetCell(position)?.OccupyingItem;

    public Vector3 GridToWorld(Vector2Int position) =>
        Position + new Vector3(position.X * CellSize, 0, -position.Y * CellSize);

    /// Of all the cells that it covers.
    public Vector3 MiddleOf(GridItem item) =>
        GridToWorld(item.GridPosition) + new Vector3(item.GridSize.X - 1, 0, 1 - item.GridSize.Y) * CellSize / 2;

    /// The nearest cell, also for a place outside the board.
    public Vector2Int WorldToGrid(Vector3 world)
    {
        var local = (world - Position) / CellSize;
        return new Vector2Int(
            Math.Clamp((int)MathF.Round(local.X), 0, Width - 1),
            Math.Clamp((int)MathF.Round(-local.Z), 0, Height - 1));
    }

    public GridCell? GetCellAtWorldPosition(Vector3 world) => GetCell(WorldToGrid(world));

    public IEnumerable<GridCell> GetNeighbors(Vector2Int position)
    {
        foreach (var step in Vector2Int.Steps)
        {
            if (GetCell(position + step) is { } cell)
                yield return cell;
        }
    }

    public IEnumerable<GridCell> GetItemCells(GridItem item) => GetCells(item.GridPosition, item.GridSize);

    /// A rectangle of them, as far as it lies on the board.
    public IEnumerable<GridCell> GetCells(Vector2Int anchor, Vector2Int size)
    {
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                if (GetCell(anchor + new Vector2Int(x, y)) is { } cell)
                    yield return cell;
            }
        }
    }

    /// Those around an item that share an edge with it.
    public IEnumerable<GridCell> GetCellsBeside(GridItem item) => Vector2Int.Steps.SelectMany(side => GetCellsBeside(item, side));

    /// Only those on one side of it, such as (-1, 0) for the left.
    public IEnumerable<GridCell> GetCellsBeside(GridItem item, Vector2Int side) => GetItemCells(item)
        .Select(cell => cell.GridPosition + side)
        .Where(position => !item.Covers(position))
        .Select(GetCell)
        .OfType<GridCell>();

    /// Sorts items into groups that hang together by their sides.
    public static List<List<T>> GroupTouching<T>(IEnumerable<T> items) where T : GridItem
    {
        var left = items.ToList();
        var groups = new List<List<T>>();
        while (left.Count > 0)
        {
            List<T> group = [left[0]];
            left.RemoveAt(0);
            for (int i = 0; i < group.Count; i++)
            {
                var touching = left.FindAll(group[i].Touches);
                left.RemoveAll(touching.Contains);
                group.AddRange(touching);
            }

            groups.Add(group);
        }

        return groups;
    }

    /// Puts an item on the board; whoever stood there before is not told.
    public void PlaceItem(GridItem item, Vector2Int anchor)
    {
        Changes++;
        item.GridPosition = anchor;
        foreach (var cell in GetItemCells(item))
            cell.SetOccupyingItem(item);
    }

    /// Frees the cells that are still this item's. It remembers where it stood.
    public void RemoveItem(GridItem item)
    {
        Changes++;
        foreach (var cell in GetItemCells(item))
        {
            if (cell.OccupyingItem == item)
                cell.ClearOccupyingItem();
        }
    }
}
