/*
 * Checks what happens when the board leaves nobody a way to a hole: which blockers are made to
 * open, and when the level counts as lost. Walls stand on the grid and do the blocking, while
 * Keeper and Gate are merely registered with LevelStateQuery, where the game finds them. The
 * keepers share the walls and one list, in which a keeper writes its name when it makes way for
 * good.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// A gate of two walls, one behind the other, keeps the red people from their hole. Each keeper opens some of them.
public sealed class BlockedBoardTests
{
    [Theory]
    [InlineData("-,both,front", "both")]
    [InlineData("front,-,back,both", "both")]
    [InlineData("front,-,back,-", "front,-,back")]
    public void OneKindOfBlockerMakesWayIfThatIsEnoughOrElseAsManyAsItNeeds(string keepers, string used)
    {
        using var level = new PlayedLevel("R..r", "r");
        Wall front = new() { GridSize = new(1, 2) }, back = new() { GridSize = new(1, 2) };
        level.Game.Grid.PlaceItem(front, new(3, 0));
        level.Game.Grid.PlaceItem(back, new(4, 0));
        var opened = new List<string>();
        // The place in the string becomes the priority. Registering in reverse makes sure that the
        // order of use comes from Priority and not from registration.
        foreach (var (index, name) in keepers.Split(',').Index().Reverse())
        {
            level.Game.LevelStateQuery.Register(new Keeper(name, index, opened, name switch
            {
                "front" => [front],
                "back" => [back],
                "both" => [front, back],
                _ => [],
            }));
        }

        // In "front,-,back,both" neither wall alone frees the way, so the single keeper "both" is
        // preferred although it comes last. In "front,-,back,-" no single one is enough, so they
        // open in turn until a move exists: "-" is used on the way, the last "-" is not.
        new NoPossibleMoveHandler(level.Game.LevelStateQuery, level.Game.Grid, level.Game.BoardPickup).Handle();

        Assert.Equal(used, string.Join(',', opened));
        Assert.True(level.Game.LevelStateQuery.HasPossibleMove());
        Assert.Equal(4, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Idle));
    }

    /// Nobody can move: the level is lost at once, or when the gate has finished what it is doing.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyIsToldThatNoMoveIsLeftWhileAnObstacleIsBusy(bool busy)
    {
        using var level = new PlayedLevel("R.b", "r");
        var gate = new Gate { IsMoving = busy };
        level.Game.LevelStateQuery.Register(gate);
        // No red people exist and the blue ones have no hole, so this tap calls nobody.
        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(1);
        Assert.Equal(busy ? null : AdjudicationResultType.NoPossibleMoveFail, level.Result);

        gate.IsMoving = false;
        level.Wait(0.1f);
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);
    }

    [Fact]
    public void AWallThatComesLaterIsNoticed()
    {
        using var level = new PlayedLevel("R.r/B.b", "r b");
        level.Tap("B");
        Assert.Null(level.Result);

        // A letter of the drawing covers two by two cells, so a wall four cells long cuts through
        // both rows. The loss must be noticed without another tap.
        level.Game.Grid.PlaceItem(new Wall { GridSize = new(1, 4) }, new(2, 0));
        level.Wait(0.1f);
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);
    }

    private sealed class Gate : Obstacle
    {
        public bool IsMoving { get; set; }

        public override bool IsBusy => IsMoving;
    }

    private sealed class Keeper(string name, int priority, List<string> opened, Wall[] walls) : Obstacle, IBlocker
    {
        public int Priority => priority;

        /// <summary>
        /// Even a keeper without walls claims to be in the way, so only a simulation can tell
        /// whether it helps.
        /// </summary>
        public bool IsInTheWay => true;

        public void Simulate() => Open(true);

        /// <summary>
        /// Shuts the walls whatever they were before the simulation, and writes nothing in the
        /// list.
        /// </summary>
        public void RevertSimulation() => Open(false);

        public void MakeWay()
        {
            Open(true);
            opened.Add(name);
        }

        private void Open(bool open) => Array.ForEach(walls, wall => wall.IsOpen = open);
    }
}
