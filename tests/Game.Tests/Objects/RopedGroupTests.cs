/*
 * Checks groups tied together by ropes, where one that runs to a hole pulls the next after it.
 * Draw makes a board and replaces its red, blue and yellow groups with connected ones that refer
 * to each other by Id; Roped starts the level from it, and Group finds a group by its colour
 * letter. The tests then advance the clock in small steps, because what matters is the moment at
 * which each group starts and which hole it runs to.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class RopedGroupTests
{
    /// Whether one names the other or both do, and whether they stand free or behind others, they go one after the other.
    [Theory]
    [InlineData("Rr.b/...y", "r>b b>y")]
    [InlineData("Rr.b/...y", "r>b b>r y>b b>y")]
    [InlineData("Rrgb/..gy", "r>b y>b")]
    public void EachPullsTheNextIntoItsHole(string board, string ropes)
    {
        using var level = Roped(board, ropes);
        var (red, blue, yellow) = (Group(level, 'r'), Group(level, 'b'), Group(level, 'y'));
        // Partners counts both directions and each partner once: blue has two, whoever names whom.
        Assert.Equal((1, 2, 1), (red.Partners.Count(), blue.Partners.Count(), yellow.Partners.Count()));

        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(0.25f);
        // Blue still stands, but has stopped blocking the way, since it is sure to leave.
        Assert.Equal((StickmanState.Idle, false), (blue.Stickmen[0].State, blue.Stickmen[0].IsBlocking()));

        level.Wait(0.1f);
        // Each group starts roughly 0.3 seconds after the one before: blue between 0.25 and 0.35,
        // yellow between 0.35 and 0.65.
        Assert.Equal((StickmanState.GoingToHole, StickmanState.Idle), (blue.Stickmen[0].State, yellow.Stickmen[0].State));

        level.Wait(0.3f);
        Assert.Equal(StickmanState.GoingToHole, yellow.Stickmen[0].State);
        Assert.All(blue.Stickmen.Concat(yellow.Stickmen), stickman => Assert.Same(level.Hole('R'), stickman.TargetPortal));

        level.Settle();
        Assert.All(red.Stickmen.Concat(blue.Stickmen).Concat(yellow.Stickmen), static stickman => Assert.Equal(StickmanState.Finished, stickman.State));
        // Those who are pulled along cost no moves of their own.
        Assert.Equal(1, level.Game.LevelStateQuery.MoveCount);
    }

    [Fact]
    public void WhoeverIsCalledInTheMeantimeGoesThere()
    {
        using var level = Roped("Rr.b/..B.", "r>b");

        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Game.HandleHoleClicked(level.Hole('B'));
        level.Wait(0.35f);

        // Blue would have been pulled at this time. Its own call came first and wins over the
        // rope.
        Assert.All(Group(level, 'b').Stickmen, stickman => Assert.Same(level.Hole('B'), stickman.TargetPortal));
    }

    [Fact]
    public void TheUfoCutsItsPassengersLoose()
    {
        using var level = Roped("Rr.b/...y", "r>b b>y");

        new UfoPickupService(level.Game).PickupStickmen(Group(level, 'b').Stickmen[0], static () => { });
        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(6);

        Assert.Empty(Group(level, 'r').Partners);
        // With blue gone nothing links red to yellow, so yellow neither runs nor stops blocking,
        // even after six seconds.
        Assert.All(Group(level, 'y').Stickmen, static stickman => Assert.Equal((StickmanState.Idle, true), (stickman.State, stickman.IsBlocking())));
    }

    [Fact]
    public void AClosingHoleIsSeenUntilTheLastOfThemHasLeaptIn()
    {
        var board = Draw("Rr.b/...y", "r>b b>y");
        int hole = board.Objects.FindIndex(static data => data is SimplePortalData);
        // The red group alone fills the count of 4, while eight more people are still on their way
        // into the hole.
        board.Objects[hole] = new ClosedPortalData { GridPosition = board.Objects[hole]!.GridPosition, Size = 2, Count = 4 };
        using var level = new PlayedLevel(board);
        var (portal, last) = ((ClosedPortal)level.Hole('R'), Group(level, 'y').Stickmen);
        level.Game.HandleHoleClicked(portal);
        // Runs frame by frame for ten seconds at most, until no yellow person is idle or running.
        // Until then the hole has to keep its full size, give or take 0.2.
        for (int i = 0; i < 600 && last.Any(static stickman => stickman.State is StickmanState.Idle or StickmanState.GoingToHole); i++)
        {
            Assert.Equal(1, portal.Look.LocalScale.X, 0.2f);
            level.Wait(1 / 60f);
        }

        Assert.False(portal.IsCountedPortalActive);
        level.Wait(0.5f);
        Assert.False(portal.Active);
    }

    private static PlayedLevel Roped(string board, string ropes) => new(Draw(board, ropes));

    /// "r>b" means that the red group names the blue one.
    private static LevelConfig Draw(string board, string ropes)
    {
        var level = PlayedLevel.Draw(board, "r b y");
        for (int i = 0; i < level.Objects.Count; i++)
        {
            if (level.Objects[i] is not StickmanGroupData { Color: not ColorType.Green } data)
                continue;

            // For "r>b b>y" the red group gets the Id "Red" and refers to "Blue". Yellow names
            // nobody and gets an empty list, but still becomes a connected group, so that others
            // can name it.
            string[] named = [.. ropes.Split(' ').Where(rope => PlayedLevel.ColorOf(rope[0]) == data.Color).Select(static rope => $"{PlayedLevel.ColorOf(rope[2])}")];
            level.Objects[i] = new ConnectedStickmanGroupData { GridPosition = data.GridPosition, Color = data.Color, Id = $"{data.Color}", ReferenceIds = named };
        }

        return level;
    }

    private static ConnectedStickmanGroup Group(PlayedLevel level, char color) => level.Game.LevelStateQuery.AllStickmanGroups
        .OfType<ConnectedStickmanGroup>().Single(group => group.Stickmen[0].ColorProperty.IsColor(PlayedLevel.ColorOf(color)));
}
