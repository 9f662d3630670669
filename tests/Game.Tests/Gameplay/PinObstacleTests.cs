/*
 * Checks which cells a pin blocks before and after the people it waits for have left, by a move, a
 * rescue or the UFO. Play writes a level as JSON with the pin, a group, a hole and whatever a test
 * adds, and Blocked reads the blocked cells back from the grid.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class PinObstacleTests
{
    /// Head, box and body of a pin on a board of 8 x 8, and the red people that it waits for. Only the box stays.
    [Theory]
    [InlineData("", "2 x 4", "0,0")]
    [InlineData("\"facing\": 0, \"bodyLength\": 4,", "2 x 6", "0,2")]
    [InlineData("\"facing\": 1, \"bodyLength\": 4,", "2 x 6", "0,2")]
    [InlineData("\"facing\": 2, \"bodyLength\": 3,", "5 x 2", "1,0")]
    [InlineData("\"facing\": 3, \"bodyLength\": 3,", "5 x 2", "2,0")]
    [InlineData("\"facing\": 1, \"bodyLength\": 0,", "2 x 4", "0,2")]
    public void OnlyTheBoxStaysWhenItsGroupHasLeft(string shape, string size, string box)
    {
        using var level = Play(shape);
        Assert.Equal(size, Blocked(level).Size);

        // Nothing waits after the click, so the cells must be free as soon as the move begins.
        // With facing 0 and body length 4 the pin covers y from 0 to 5, and then only the box at y
        // 2 and 3 is left.
        level.Game.HandleHoleClicked(level.Hole('R'));
        Assert.Equal(("2 x 2", box), Blocked(level));
    }

    /// By UFO or one by one, the last of them counts.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ItDoesNotMatterHowTheyLeave(bool byUfo)
    {
        using var level = Play("");
        var people = level.Game.LevelStateQuery.AllStickmen;
        if (byUfo)
        {
            new UfoPickupService(level.Game).PickupStickmen(people[0], static () => { });
        }
        else
        {
            // One of the four stays behind, so the pin must still be whole. That person is fetched
            // below by index 3, which works only while the list does not shrink as people go.
            foreach (var stickman in people.Take(3))
                level.Game.BoardPickup.PickupAndSend(stickman);
        }

        Assert.Equal("2 x 4", Blocked(level).Size);
        if (!byUfo)
            level.Game.BoardPickup.PickupAndSend(people[3]);

        level.Wait(3);
        Assert.Equal("2 x 2", Blocked(level).Size);
    }

    /// Two more groups come out behind the one that it refers to.
    [Fact]
    public void ItWaitsForAllWhoComeOutOfATunnel()
    {
        using var level = Play("", """{ "$type": "GameplaySystem.TunnelData, Game", "facing": 1, "groups": [1, 1], "gridPos": { "x": 6, "y": 1 } },""");
        for (int left = 3; left > 0; left--)
        {
            // (0, 0) belongs to the box and (0, 3) to the part that goes with the last group.
            // Three groups of four need three taps, and the target has room for all 12.
            Assert.True(level.Game.Grid.GetItemAt(Vector2Int.Zero)!.IsBlocking() && level.Game.Grid.GetItemAt(new(0, 3)) is PinObstacle);
            level.Tap("R");
        }

        Assert.Null(level.Game.Grid.GetItemAt(new(0, 3)));
    }

    /// <summary>
    /// Text that is put in must end with a comma unless it is empty, because more JSON follows it
    /// directly.
    /// </summary>
    private static PlayedLevel Play(string shape, string more = "") => new(LevelJson.Read($$"""
        {
          "gridWidth": 8, "gridHeight": 8,
          "objects": [ {{more}}
            { "$type": "GameplaySystem.PinObstacleData, Game", {{shape}} "id": "pin", "refs": ["red"], "gridPos": { "x": 0, "y": 0 } },
            { "$type": "GameplaySystem.StickmanGroupData, Game", "id": "red", "gridPos": { "x": 6, "y": 3 } },
            { "$type": "GameplaySystem.SimplePortalData, Game", "size": 2, "gridPos": { "x": 6, "y": 6 } }
          ],
          "targets": [ [ { "$type": "GameplaySystem.SimpleTargetData, Game", "capacity": 12 } ] ]
        }
        """));

    /// What cannot be walked through, holes and people aside: its size and its first cell.
    private static (string Size, string First) Blocked(PlayedLevel level)
    {
        var cells = (
            from x in Enumerable.Range(0, 8)
            from y in Enumerable.Range(0, 8)
            where level.Game.Grid.GetItemAt(new(x, y)) is Obstacle obstacle && obstacle.IsBlocking()
            select new Vector2Int(x, y)).ToArray();
        // The cells are ordered by x and then by y, so in a filled rectangle the first and last
        // are opposite corners: (0, 0) and (1, 3) give 2 x 4. The count, here 8, then shows that
        // there are no gaps. If nothing is blocked, the index throws.
        var (first, last) = (cells[0], cells[^1]);
        var size = last - first + Vector2Int.One;
        Assert.Equal(size.X * size.Y, cells.Length);
        return ($"{size.X} x {size.Y}", $"{first.X},{first.Y}");
    }
}
