namespace Scurry.Desktop.Board;

/// Marks parts of a picture, in small squares, and gives them back as few boxes that don't overlap.
internal sealed class Patches(int width, int height)
{
    private const int Side = 32;

    private readonly bool[,] _marked = new bool[(height + Side - 1) / Side, (width + Side - 1) / Side];

    public void Mark(PixelBox box)
    {
        box = box.Within(width, height);
        for (int row = box.Bottom / Side; row * Side < box.Top; row++)
        {
            for (int column = box.Left / Side; column * Side < box.Right; column++)
                _marked[row, column] = true;
        }
    }

    /// And forgets them.
    public List<PixelBox> Take()
    {
        var boxes = new List<PixelBox>();
        for (int row = 0; row < _marked.GetLength(0); row++)
        {
            for (int column = 0; column < _marked.GetLength(1); column++)
            {
                int first = column;
                for (; column < _marked.GetLength(1) && _marked[row, column]; column++)
                    _marked[row, column] = false;

                if (column > first)
                    Add(boxes, new PixelBox(first * Side, row * Side, column * Side, (row + 1) * Side));
            }
        }

        return boxes;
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
