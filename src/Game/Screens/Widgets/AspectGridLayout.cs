using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// As many columns as wanted, whose cells keep their shape: they shrink until all rows fit. A short last row stands in the middle.
public sealed class AspectGridLayout : LayoutGroup
{
    public int MaxColumnCount { get; set => field = Math.Max(1, value); } = 4;

    /// Width of a cell for each unit of its height.
    public float AspectRatio { get; set => field = MathF.Max(0.1f, value); } = 1;

    public Vector2 Spacing { get; set; } = new(10);

    /// 0 for as wide as there is room.
    public float MaxCellWidth { get; set => field = MathF.Max(0, value); }

    private int ColumnCount => Math.Min(MaxColumnCount, Placed.Count);

    private int RowCount => (Placed.Count + ColumnCount - 1) / ColumnCount;

    protected override Vector2 MeasureChildren(Vector2 room) =>
        Placed.Count == 0 ? Vector2.Zero : Extent(CellIn(room), ColumnCount, RowCount);

    protected override void Arrange(Rect room)
    {
        var children = Placed;
        if (children.Count == 0)
            return;

        var cell = CellIn(room.Size);
        int columns = ColumnCount;
        float top = room.Centre.Y - Extent(cell, columns, RowCount).Y / 2;
        for (int i = 0; i < children.Count; i++)
        {
            int row = i / columns;
            float left = room.Centre.X - Extent(cell, Math.Min(columns, children.Count - row * columns), 1).X / 2;
            var corner = new Vector2(left, top) + (cell + Spacing) * new Vector2(i % columns, row);
            Put(children[i], new Rect(corner, cell));
        }
    }

    private Vector2 Extent(Vector2 cell, int columns, int rows) => (cell + Spacing) * new Vector2(columns, rows) - Spacing;

    private Vector2 CellIn(Vector2 room)
    {
        float width = (room.X - Spacing.X * (ColumnCount - 1)) / ColumnCount;
        if (room.Y > 0)
            width = MathF.Min(width, (room.Y - Spacing.Y * (RowCount - 1)) / RowCount * AspectRatio);

        if (MaxCellWidth > 0)
            width = MathF.Min(width, MaxCellWidth);

        return new Vector2(width, width / AspectRatio);
    }
}
