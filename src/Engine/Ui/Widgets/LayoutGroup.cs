using System.Numerics;

namespace Scurry.Engine;

/// Places its active children by itself. A group of one's own says how large it wants to be and puts each child into
/// its place; the anchors of the children don't count.
public abstract class LayoutGroup : UiElement
{
    private readonly List<UiElement> _placed = [];

    public Insets Padding { get; set; }

    /// Where the whole stands when there is more room than it needs, and its parts across it.
    public Anchor Align { get; set; } = Anchor.Centre;

    /// The children that take part, in their order.
    protected IReadOnlyList<UiElement> Placed
    {
        get
        {
            _placed.Clear();
            for (int i = 0; i < Object.Children.Count; i++)
            {
                var child = Object.Children[i];
                if (child.Active && child.Get<UiElement>() is { IgnoresLayout: false } element)
                    _placed.Add(element);
            }

            return _placed;
        }
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    /// What the children need together, without the padding.
    protected abstract Vector2 MeasureChildren(Vector2 room);

    /// Gives each child its place with Put. The room is what the padding leaves.
    protected abstract void Arrange(Rect room);

    protected static void Put(UiElement child, Rect place) => child.GiveSlot(place);

    protected static Vector2 SizeOf(UiElement child, Vector2 room) => child.NaturalSize(room);

    protected sealed override Vector2 Measure(Vector2 room) => MeasureChildren(room - Padding.Total) + Padding.Total;

    protected sealed override void OnLayout() =>
        Arrange(new Rect(Padding.Left, Padding.Top, Width - Padding.Left - Padding.Right, Height - Padding.Top - Padding.Bottom));
}

/// Children side by side, or one below the other.
public abstract class Line(bool isVertical) : LayoutGroup
{
    public float Gap { get; set; } = 24;

    /// Children fill it across their line.
    public bool FillsAcross { get; set; }

    /// Children share evenly what room there is along the line.
    public bool SharesRoom { get; set; }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        float along = 0, across = 0;
        foreach (var child in Placed)
        {
            var size = SizeOf(child, room);
            along += Along(size) + (along > 0 ? Gap : 0);
            across = MathF.Max(across, Across(size));
        }

        return Vector(along, across);
    }

    protected override void Arrange(Rect room)
    {
        var children = Placed;
        if (children.Count == 0)
            return;

        float share = (Along(room.Size) - Gap * (children.Count - 1)) / children.Count;
        float at = Along(room.Corner);
        if (!SharesRoom)
            at += (Along(room.Size) - Along(MeasureChildren(room.Size))) * Along(Align.Middle);

        foreach (var child in Placed)
        {
            var size = SizeOf(child, room.Size);
            float length = SharesRoom ? share : Along(size);
            float breadth = FillsAcross ? Across(room.Size) : Across(size);
            float side = Across(room.Corner) + (Across(room.Size) - breadth) * Across(Align.Middle);
            Vector2 corner = Vector(at, side), extent = Vector(length, breadth);
            Put(child, new Rect(corner.X, corner.Y, extent.X, extent.Y));
            at += length + Gap;
        }
    }

    private float Along(Vector2 vector) => isVertical ? vector.Y : vector.X;

    private float Across(Vector2 vector) => isVertical ? vector.X : vector.Y;

    private Vector2 Vector(float along, float across) => isVertical ? new Vector2(across, along) : new Vector2(along, across);
}

public sealed class Row() : Line(isVertical: false);

public sealed class Column() : Line(isVertical: true);

/// Cells of one size in rows; a last row that isn't full stands in the middle, or where Align says.
public sealed class Grid(int columns) : LayoutGroup
{
    public int Columns { get; set; } = columns;

    public Vector2 Gap { get; set; } = new(24);

    /// Where it isn't set, cells share the width, and are as high as wide.
    public Vector2? CellSize { get; set; }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        int count = Placed.Count, columns = Math.Clamp(count, 1, Columns), rows = (count + Columns - 1) / Columns;
        return (Cell(room) + Gap) * new Vector2(columns, rows) - (count > 0 ? Gap : new Vector2(Gap.X, 0));
    }

    protected override void Arrange(Rect room)
    {
        var cell = Cell(room.Size);
        var children = Placed;
        float top = room.Y + (room.Height - MeasureChildren(room.Size).Y) * Align.Middle.Y;
        for (int i = 0; i < children.Count; i++)
        {
            int row = i / Columns, inRow = Math.Min(Columns, children.Count - row * Columns);
            float left = room.X + (room.Width - inRow * (cell.X + Gap.X) + Gap.X) * Align.Middle.X;
            Put(children[i], new Rect(left + i % Columns * (cell.X + Gap.X), top + row * (cell.Y + Gap.Y), cell.X, cell.Y));
        }
    }

    private Vector2 Cell(Vector2 room)
    {
        if (CellSize is { } size)
            return size;

        float width = float.IsFinite(room.X) ? (room.X - Gap.X * (Columns - 1)) / Columns : 200;
        return new Vector2(width);
    }
}
