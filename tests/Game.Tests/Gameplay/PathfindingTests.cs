/*
 * Tests which people PathfindingService finds for a hole and which way it leads them, on a bare
 * grid without a level. Draw has to run first in each test: it spawns the cells, fills them from
 * the text and places the one hole last, while _groups remembers which letter belongs to which
 * group. TestHole and FollowingGroup give fixed answers in place of real rules, so that a test
 * controls the limit and the waiting by itself.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Boards are drawn: @ is the red hole, # a wall, small letters are groups of red people, large ones of blue people.
/// A digit is a free cell of the block with that number.
public sealed class PathfindingTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GridSystem _grid = new();
    private readonly TestHole _hole = new();
    /// <summary>
    /// Draw keeps a group that is already here under its letter, so a test can put in one of its
    /// own before drawing.
    /// </summary>
    private readonly Dictionary<char, StickmanGroup> _groups = [];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("@.a", "a", "free way")]
    [InlineData("@#a", "", "wall")]
    [InlineData("@Aa", "", "another colour stands in the way")]
    [InlineData("@aabb", "ab", "people who go themselves let others through")]
    [InlineData("a@bba", "ba", "a group counts when its last member is reached")]
    [InlineData("@aa/#aB/#Ba", "", "one member is walled off")]
    [InlineData("#B/@a/#B", "a", "the others do not matter")]
    [InlineData("aaaaaaa@..b", "b", "a group beyond the limit is dropped, a smaller one behind it still fits")]
    [InlineData("aaa@bbb.ccc", "ab", "enough")]
    [InlineData("@1a", "", "a block is not left again")]
    [InlineData("@.1/#.#/#.a", "a", "a block can be passed by")]
    public void TakesWholeGroupsThatCanReachTheHole(string board, string taken, string why)
    {
        Draw(board);
        _hole.Limit = 6;

        var found = new PathfindingService(_grid).FindSuitableStickmen(_hole);

        string groups = string.Concat(found.Select(result => _groups.Single(group => group.Value == result.Stickman.Group).Key).Distinct());
        Assert.True(taken == groups, $"{why}: expected \"{taken}\", found \"{groups}\"");
        // The letters alone do not show that groups are whole, since one member is enough to name
        // its group; the count does.
        Assert.Equal(taken.Sum(group => _groups[group].GroupSize), found.Count);
    }

    [Fact]
    public void LeadsTheShortestWayIntoTheCellOfTheHoleWhereItBegan()
    {
        Draw("@@.#/@@.#/##.a/##..");

        var way = Assert.Single(new PathfindingService(_grid).FindSuitableStickmen(_hole));

        // The way includes both ends: the person's own cell (3, 2) and the cell (1, 1) where it
        // enters the hole.
        Assert.Equal([new(3, 2), new(2, 2), new(2, 1), new(1, 1)], way.GridPath);
        Assert.Equal(way.GridPath.Select(_grid.GridToWorld), way.Path);
    }

    [Fact]
    public void ARainbowAlsoTakesThoseWhoAreNotAvailable()
    {
        Draw("@a");
        // The person stands right beside the hole, so nothing but this state can keep it from
        // being found.
        _groups['a'].Stickmen[0].SetState(StickmanState.AwaitingGroup);

        Assert.Empty(new PathfindingService(_grid).FindSuitableStickmen(_hole));
        _hole.SetRainbowMode(true, fromBooster: false);
        Assert.Single(new PathfindingService(_grid).FindSuitableStickmen(_hole));
    }

    [Fact]
    public void PeopleWhoAreAboutToFollowAnotherGroupLetOthersThrough()
    {
        _groups['A'] = new FollowingGroup();
        Draw("@Ab");

        Assert.Equal(_groups['b'], Assert.Single(new PathfindingService(_grid).FindSuitableStickmen(_hole)).Stickman.Group);
    }

    private void Draw(string board)
    {
        string[] rows = board.Split('/');
        _grid.SpawnCells(rows.Max(static row => row.Length), rows.Length);
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
                Draw(rows[y][x], new Vector2Int(x, y));
        }

        var holes = rows.SelectMany(static (row, y) => row.Select((what, x) => (what, new Vector2Int(x, y)))).Where(static cell => cell.what == '@').ToArray();
        // The cells come row by row, so the first and the last are opposite corners as long as
        // they form a full rectangle: (0, 0) and (1, 1) give 2 x 2. A board without @ fails here.
        _hole.GridSize = holes[^1].Item2 - holes[0].Item2 + Vector2Int.One;
        _grid.PlaceItem(_hole, holes[0].Item2);
    }

    private void Draw(char what, Vector2Int at)
    {
        if (what == '#')
            _grid.PlaceItem(new Wall(), at);

        if (char.IsDigit(what))
            _grid.GetCell(at)!.CascadeBlockId = what - '0';

        if (!char.IsLetter(what))
            return;

        if (!_groups.TryGetValue(what, out var group))
            _groups[what] = group = new StickmanGroup();

        var stickman = new SimpleStickman(char.IsLower(what) ? ColorType.Red : ColorType.Blue);
        group.Add(stickman);
        _grid.PlaceItem(stickman, at);
    }

    private sealed class FollowingGroup : StickmanGroup
    {
        public override bool IsWaitingForSelection => true;
    }

    private sealed class TestHole : Portal
    {
        public int Limit { get; set; } = 32;

        public override IColorProperty ColorProperty { get; } = new SingleColor(ColorType.Red);

        public override int GetMaxSelectionCount() => Limit;

        protected override bool IsSuitable(Stickman stickman) => stickman.ColorProperty.IsColor(ColorType.Red);
    }
}

/// <summary>
/// Blocks from the start, since IsOpen is false by default; setting it changes the answer of
/// IsBlocking and leaves the wall on the grid.
/// </summary>
internal sealed class Wall : GridItem
{
    public bool IsOpen { get; set; }

    public override bool IsBlocking() => !IsOpen;
}
