using System.Numerics;

namespace Scurry.Game.Gameplay;

/// How a number of people stand in a slot's tray: as large as they fit, in rows from the front, each in the middle.
internal readonly record struct Seating(int Count, int Columns, float Size)
{
    public const float Front = -0.62f;

    private const float Width = 2.6f;

    /// Those at the back may look out over the rim.
    private const float Depth = 1.6f;

    private const float Largest = 0.92f;
    private const int MostRows = 4;

    // What a person of size 1 takes up, so that every face can be seen.
    private const float Beside = 0.6f;
    private const float Behind = 0.62f;
    private const float Wide = 0.7f;
    private const float Tall = 0.87f;

    public static Seating For(int count)
    {
        var best = default(Seating);
        for (int rows = 1; rows <= MostRows; rows++)
        {
            int columns = (Math.Max(1, count) + rows - 1) / rows;
            float size = MathF.Min(Width / ((columns - 1) * Beside + Wide), Depth / ((rows - 1) * Behind + Tall));
            if (MathF.Min(size, Largest) > best.Size)
                best = new Seating(count, columns, MathF.Min(size, Largest));
        }

        return best;
    }

    public Vector3 Place(int index)
    {
        int row = index / Columns, rows = (Count + Columns - 1) / Columns;
        int inRow = Math.Clamp(Count - row * Columns, 1, Columns);
        float front = MathF.Max(Front, -((rows - 1) * Behind + Tall) * Size / 2);
        return new Vector3((index % Columns - (inRow - 1) / 2f) * Beside * Size, ReceiverShapes.TrayFloor, front + row * Behind * Size);
    }
}
