namespace Scurry.Desktop.Board;

/// Finds room for small pictures on a large one, row by row.
internal sealed class SheetPacker(int width, int height)
{
    private int _left;
    private int _bottom;
    private int _rowHeight;

    /// Where the next row can begin at the earliest.
    public int Top => _bottom + _rowHeight;

    /// Null when the sheet is full.
    public PixelBox? Place(int itemWidth, int itemHeight)
    {
        if (_left + itemWidth > width)
        {
            _left = 0;
            _bottom += _rowHeight;
            _rowHeight = 0;
        }

        if (itemWidth > width || _bottom + itemHeight > height)
            return null;

        var box = new PixelBox(_left, _bottom, _left + itemWidth, _bottom + itemHeight);
        _left += itemWidth;
        _rowHeight = Math.Max(_rowHeight, itemHeight);
        return box;
    }
}
