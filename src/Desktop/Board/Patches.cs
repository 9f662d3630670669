namespace Scurry.Desktop.Board;

/// Knows what lies in each small square of a picture, and gives those that need work as few boxes that don't overlap.
internal sealed class Patches(int width, int height)
{
    private const int Side = 32;
    private const ulong Unknown = ulong.MaxValue;

    private readonly ulong[,] _looks = new ulong[(height + Side - 1) / Side, (width + Side - 1) / Side];
    private readonly ulong[,] _before = new ulong[(height + Side - 1) / Side, (width + Side - 1) / Side];

    /// Something with this look, a number other than 0, lies here now.
    public void Mark(PixelBox box, ulong look) => Change(_looks, box, old => old + look);

    /// What was done here is of no use any more.
    public void Forget(PixelBox box) => Change(_before, box, static _ => Unknown);

    /// Those that look different than the last time. Then the next picture begins.
    public List<PixelBox> Take()
    {
        var boxes = new List<PixelBox>();
        for (int row = 0; row < _looks.GetLength(0); row++)
        {
            for (int column = 0; column < _looks.GetLength(1); column++)
            {
                int first = column;
                for (; column < _looks.GetLength(1) && _looks[row, column] != _before[row, column]; column++)
                    Finish(row, column);

                if (column > first)
                    Add(boxes, new PixelBox(first * Side, row * Side, column * Side, (row + 1) * Side));

                if (column < _looks.GetLength(1))
                    Finish(row, column);
            }
        }

        return boxes;
    }

    private void Finish(int row, int column)
    {
        _before[row, column] = _looks[row, column];
        _looks[row, column] = 0;
    }

    private void Change(ulong[,] squares, PixelBox box, Func<ulong, ulong> change)
    {
        box = box.Within(width, height);
        for (int row = box.Bottom / Side; row * Side < box.Top; row++)
        {
            for (int column = box.Left / Side; column * Side < box.Right; column++)
                squares[row, column] = change(squares[row, column]);
        }
    }

    /// Onto the one below where they are as wide.
    private static void Add(List<PixelBox> boxes, PixelBox box)
    {
        int below = boxes.FindIndex(other => other.Top == box.Bottom && other.Left == box.Left && other.Right == box.Right);
        if (below < 0)
            boxes.Add(box);
        else
            boxes[below] = boxes[below] with { Top = box.Top };
    }
}
