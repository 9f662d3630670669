using System.Numerics;

namespace Scurry.Game.Gameplay;

/// Where things stand that are lined up in rows, such as the seats of a slot or the cups of a box.
public sealed record SeatRows(int Columns, float XSpacing, float ZSpacing)
{
    /// Centred about the origin.
    public Vector3 Place(int index, int count)
    {
        int rows = (count + Columns - 1) / Columns;
        int column = index % Columns, row = index / Columns;
        return new Vector3((column - (Columns - 1) / 2f) * XSpacing, 0, (row - (rows - 1) / 2f) * ZSpacing);
    }
}
