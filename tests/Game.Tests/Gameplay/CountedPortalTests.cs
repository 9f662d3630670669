/*
 * Checks how holes with a limited number count down, close and hand over to a second colour. The
 * boards come from one helper, which puts the hole under test in the top left corner, and each
 * letter for people stands for a group of four. The tests then tap holes and read the number left,
 * the states of the people or what stands on the grid.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Holes that take only so many people: the closing one goes, the layered one then takes another colour.
public sealed class CountedPortalTests
{
    /// The number never stays above the count of those who can still come, wherever they go.
    [Theory]
    [InlineData("r.r.b", 16, "R", 0)]
    [InlineData("r.r.b", 16, "B", 8)]
    [InlineData("r.r.b", 7, "R", 3)]
    [InlineData("r.r.b", 3, "B", 3)]
    [InlineData("r.r.b", 4, "R", 0)]
    public void ItTakesWholeGroupsAsLongAsTheyFit(string people, int count, string taps, int left)
    {
        // Eight red people can come. A count of 16 therefore drops to 8 once blue has moved, and
        // to 0 when red has gone in. A count of 7 takes one group and keeps 3, too few for the
        // next group. A count of 3 is already below 8 and stays.
        using var level = new PlayedLevel(Board(people, new ClosedPortalData { Count = count }));
        var hole = (ClosedPortal)level.Hole('R');
        level.Tap(taps);

        Assert.Equal((left, left > 0), (hole.CountedPortalRemaining, hole.IsCountedPortalActive));
        // At 0 the hole also leaves the grid, so its cells are free again.
        Assert.Equal(left > 0 ? hole : null, level.Game.Grid.GetItemAt(hole.GridPosition));
    }

    [Fact]
    public void PeopleOnTheirWayKeepTheirPlaces()
    {
        using var level = new PlayedLevel(Board("r.r.b", new ClosedPortalData { Count = 6 }));
        var hole = level.Hole('R');
        level.Game.HandleHoleClicked(hole);
        // Four of six places belong to the runners from the first tap. The two left are too few
        // for another group, so the second tap calls nobody.
        level.Game.HandleHoleClicked(hole);

        Assert.Equal(2, hole.GetMaxSelectionCount());
        Assert.Equal(4, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToHole));
    }

    /// Everybody may come, and the hole waits for the last of them.
    [Fact]
    public void ARainbowFillsItBeyondItsNumber()
    {
        using var level = new PlayedLevel(Board("r.r.b", new ClosedPortalData { Count = 2 }));
        var hole = (ClosedPortal)level.Hole('R');
        hole.SetRainbowMode(true, fromBooster: false);
        level.Tap("R");

        Assert.Equal(12, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Finished));
        Assert.False(hole.IsCountedPortalActive);
    }

    [Fact]
    public void AUfoCountsForTheHoleThatIsNearestToItsEnd()
    {
        var board = Board("r.r.b", new ClosedPortalData { Count = 7 });
        board.Objects.Add(new ClosedPortalData { GridPosition = new(4, 0), Size = 2, Count = 5 });
        using var level = new PlayedLevel(board);
        var people = level.Game.LevelStateQuery.AllStickmen;
        new UfoPickupService(level.Game).PickupStickmen(people[0], static () => { });
        // Long enough for the flight to end. One person was named but a group of four is counted:
        // the second hole goes from 5 to 1, and the first keeps its 7.
        level.Wait(8);

        Assert.Equal([7, 1], level.Game.LevelStateQuery.AllPortals.OfType<ClosedPortal>().Select(static hole => hole.CountedPortalRemaining));
    }

    /// The outer colour comes only when the inner hole has closed.
    [Theory]
    [InlineData(4, "R", "rg")]
    [InlineData(4, "RR", "r")]
    [InlineData(48, "R", "g")]
    [InlineData(48, "RR", "")]
    public void AnInnerHoleMakesWayForTheOuterOne(int innerCount, string taps, string waiting)
    {
        // An inner count of 4 closes after one group, so the second tap fetches green and leaves
        // the other red group behind. With 48 the number shrinks to the 8 who exist, and one tap
        // takes them all.
        using var level = new PlayedLevel(Board("r.r.g", new LayeredPortalData { OuterColor = ColorType.Green, InnerCount = innerCount }));
        level.Tap(taps);

        Assert.Equal(
            waiting.Select(PlayedLevel.ColorOf),
            level.Game.LevelStateQuery.GetStickmenByState(StickmanState.Idle).Select(static stickman => stickman.ColorProperty.GetColor()).Distinct());
    }

    [Fact]
    public void ThoseOfTheOuterColourAnswerOnceItIsTheirTurn()
    {
        var board = PlayedLevel.Draw("r.bg/B.bb", "r g bbb");
        board.Objects.Add(new LayeredPortalData { GridPosition = new(2, 0), Size = 2, OuterColor = ColorType.Green });
        using var level = new PlayedLevel(board);
        // Red is used up, which hands the hole to green. The green group stands in the corner
        // behind blue people, so it can answer the next call but cannot come.
        level.Tap("R");
        var called = level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Green)[0];
        var rotation = called.LocalRotation;
        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(0.1f);

        Assert.NotEqual(rotation, called.LocalRotation);
    }

    /// The key is still flying when its hole is long gone.
    [Fact]
    public void AClosingHoleLeavesItsKeyBehind()
    {
        var board = Board("r.r.b", new ClosedPortalData { Count = 4, IsKey = true, ReferenceIds = ["locked"] });
        (board.Objects[0]!.Id, board.Objects[0]!.IsLocked) = ("locked", true);
        using var level = new PlayedLevel(board);
        var padlock = level.Hole('B').Object.Find("Padlock")!;
        level.Tap("R");
        level.Wait(2);

        Assert.False(padlock.Active);
    }

    private static LevelConfig Board(string people, PortalData hole)
    {
        // Callers set only what their test is about, because position and size are overwritten
        // here. There are more red and green boxes than any board needs, so space never decides a
        // test.
        var board = PlayedLevel.Draw($"...B./...../{people}", "rrr ggg b");
        (hole.GridPosition, hole.Size) = (new(0, 0), 2);
        board.Objects.Add(hole);
        return board;
    }
}
