using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// A gate of two walls, one behind the other, keeps the red people from their hole. Each remedy opens some of them.
public sealed class BlockedBoardTests
{
    [Theory]
    [InlineData("-,both,front", "both")]
    [InlineData("front,-,back,both", "both")]
    [InlineData("front,-,back,-", "front,-,back")]
    public void TakesTheFirstRemedyThatIsEnoughOrElseAsManyAsItNeeds(string remedies, string used)
    {
        using var level = new PlayedLevel("R..r", "r");
        Wall front = new() { GridSize = new(1, 2) }, back = new() { GridSize = new(1, 2) };
        level.Game.Grid.PlaceItem(front, new(3, 0));
        level.Game.Grid.PlaceItem(back, new(4, 0));
        var committed = new List<string>();
        Remedy[] all = [.. remedies.Split(',').Select((name, index) => new Remedy(name, index, committed, name switch
        {
            "front" => [front],
            "back" => [back],
            "both" => [front, back],
            _ => [],
        }))];

        new NoPossibleMoveHandler(level.Game.LevelStateQuery, all.Reverse(), level.Game.Grid, level.Game.BoardPickup).Handle();

        Assert.Equal(used, string.Join(',', committed));
        Assert.True(level.Game.LevelStateQuery.HasPossibleMove());
        Assert.Equal(4, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Idle));
    }

    private sealed class Remedy(string name, int priority, List<string> committed, Wall[] walls) : IBlockerRemedy
    {
        public string BlockerName => name;

        public int Priority => priority;

        public void Simulate() => Open(true);

        public void RevertSimulation() => Open(false);

        public void Commit()
        {
            Open(true);
            committed.Add(name);
        }

        public bool IsCurrentlyBlocking(ILevelStateQuery levelState) => Array.Exists(walls, static wall => !wall.IsOpen);

        private void Open(bool open) => Array.ForEach(walls, wall => wall.IsOpen = open);
    }
}
