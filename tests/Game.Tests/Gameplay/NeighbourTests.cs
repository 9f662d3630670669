/*
 * Checks which items on the grid count as neighbours, first between items that form groups and
 * then between an item and the cells around it. Both need a shared side; a shared corner is not
 * enough.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class NeighbourTests : TestGame
{
    /// Squares of two by two cells, each given by the cell with the lowest x and y.
    [Theory]
    [InlineData("0,0 2,0 4,1", "0,0 2,0 4,1", "side by side, and one cell of a side is enough")]
    [InlineData("0,0 2,2", "0,0 | 2,2", "corners do not count")]
    [InlineData("0,0 3,0", "0,0 | 3,0", "a gap")]
    [InlineData("0,0 5,5 0,4 0,2", "0,0 0,2 0,4 | 5,5", "through the one between them")]
    public void ItemsThatTouchFormAGroup(string items, string groups, string why)
    {
        var squares = items.Split(' ').Select(static place => place.Split(',')).Select(static place =>
            new Wall { GridPosition = new(int.Parse(place[0]), int.Parse(place[1])), GridSize = new(2, 2) });

        // The texts are compared as they are, so order matters too: 0,2 comes before 0,4 although
        // it was given last, because 0,4 is reached only through it.
        string found = string.Join(" | ", GridSystem.GroupTouching(squares).Select(static group =>
            string.Join(' ', group.Select(static item => $"{item.GridPosition.X},{item.GridPosition.Y}"))));

        Assert.True(groups == found, $"{why}: {found}");
    }

    /// <summary>
    /// A square of two by two has two cells on each side, so in the middle it has 8. In a corner
    /// two sides are off the board, which leaves 4, and at one edge 6 remain.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 8)]
    [InlineData(0, 0, 4)]
    [InlineData(2, 1, 6)]
    public void CellsBesideAnItemShareASideWithItAndLieOnTheBoard(int x, int y, int count)
    {
        var grid = Loop.Scenes.Active.Add(new GridSystem());
        grid.SpawnCells(4, 4);
        var item = new Wall { GridPosition = new(x, y), GridSize = new(2, 2) };

        var cells = grid.GetCellsBeside(item).ToArray();

        Assert.Equal(count, cells.Distinct().Count());
        // Together with the count of distinct cells, this rules out a cell that is returned twice.
        Assert.Equal(count, cells.Length);
        Assert.All(cells, cell => Assert.True(!item.Covers(cell.GridPosition) && item.Touches(new Wall { GridPosition = cell.GridPosition })));
    }
}
