/*
 * Checks tunnels, which hold a queue of groups and let them out one at a time through an exit of
 * two by two cells. Each test lays a TunnelData over a board and looks at Callable to see who
 * stands outside and can be fetched. The next group needs a free exit: after a tap it comes out
 * within the same click, but after a UFO only when everybody is aboard. Several tests therefore
 * check right after HandleHoleClicked, without waiting.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class TunnelTests
{
    /// The record stands at (2, 2).
    [Theory]
    [InlineData(FacingDirection.Up, 2, 4, 2, 2)]
    [InlineData(FacingDirection.Down, 2, 2, 2, 4)]
    [InlineData(FacingDirection.Left, 2, 2, 4, 2)]
    [InlineData(FacingDirection.Right, 4, 2, 2, 2)]
    public void PeopleComeOutBeforeIt(FacingDirection facing, int tunnelX, int tunnelY, int exitX, int exitY)
    {
        // The record's position is the top left corner of tunnel and exit together, whichever way
        // it faces. Mind the directions: Up puts the exit above the tunnel, but Left puts it on
        // the right, at (4, 2), with the tunnel at (2, 2).
        using var level = PlayedLevel.With("..../..../..../...R", "r", new TunnelData { GridPosition = new(2, 2), Facing = facing, GroupColors = [ColorType.Red] });

        var tunnel = level.Obstacle<Tunnel>();
        // The far corner of the tunnel's two by two cells is asked for, to show that it fills more
        // than its first cell.
        Assert.Equal(tunnel, level.Game.Grid.GetItemAt(new(tunnelX + 1, tunnelY + 1)));
        Assert.Equal(new Vector2Int(exitX, exitY), tunnel.ReleaseAreaAnchor);
        Assert.Equal([new(exitX, exitY), new(exitX + 1, exitY), new(exitX, exitY + 1), new(exitX + 1, exitY + 1)],
            level.Game.LevelStateQuery.AllStickmen.Select(static stickman => stickman.GridPosition));
        level.Tap("R");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    [Fact]
    public void EachGroupComesOnTheMoveThatTakesTheOneBefore()
    {
        using var level = PlayedLevel.With("..R./....", "rr b", new TunnelData { Facing = FacingDirection.Left, GroupColors = [ColorType.Red, ColorType.Blue, ColorType.Red] },
            new SimplePortalData { GridPosition = new(6, 2), Size = 2, Color = ColorType.Blue });
        int emptied = 0;
        level.Obstacle<Tunnel>().OnEmpty.Listen(() => emptied++);
        foreach (var (hole, outside) in new[] { ('R', "b"), ('B', "r"), ('R', "") })
        {
            // Before the third tap the last group is already outside, yet OnEmpty has not been
            // raised. It comes when that group leaves, and only once.
            Assert.Equal(0, emptied);
            level.Game.HandleHoleClicked(level.Hole(hole));
            Assert.Equal(outside, level.Callable);
        }

        Assert.Equal(1, emptied);
        level.Settle();
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// The exit is no short cut for those behind it as long as more are to come.
    [Fact]
    public void NobodyPassesTheExitBeforeTheTunnelIsEmpty()
    {
        using var level = PlayedLevel.With("..Rb/..bb", "rr b", new TunnelData { Facing = FacingDirection.Left, GroupColors = [ColorType.Blue, ColorType.Red] });
        // Red is second in the queue, behind the blue group at the exit, so the red hole has
        // nobody to fetch.
        Assert.Equal("", level.Callable);
    }

    [Fact]
    public void TheNextGroupStaysInsideUntilTheExitIsFree()
    {
        // The yellow group is drawn right on the exit at (2, 0) and keeps the red one inside.
        using var level = PlayedLevel.With(".yR/..Y", "r y", new TunnelData { Facing = FacingDirection.Left, GroupColors = [ColorType.Red] });
        Assert.Equal("y", level.Callable);

        level.Game.HandleHoleClicked(level.Hole('Y'));
        Assert.Equal("r", level.Callable);
    }

    [Fact]
    public void AfterAUfoTheNextGroupComesOnceItHasThemAll()
    {
        using var level = PlayedLevel.With("..R", "rr", new TunnelData { Facing = FacingDirection.Left, GroupColors = [ColorType.Red, ColorType.Red] });
        new UfoPickupService(level.Game).PickupStickmen(level.Game.LevelStateQuery.AllStickmen[0], static () => { });
        level.Wait(0.5f);
        // The first group is off the board but not yet aboard, and the exit stays empty for that
        // time.
        Assert.Equal("", level.Callable);

        level.Settle();
        Assert.Equal("r", level.Callable);
    }

    /// Lights before the exit turn green on the last move that is left.
    [Fact]
    public void WhatOpensDuringAMoveLetsPeopleOut()
    {
        using var level = PlayedLevel.With("..bB/...R", "r b", new TunnelData { Facing = FacingDirection.Left, GroupColors = [ColorType.Red] }, new RedLightsData { GridPosition = new(2, 0) });
        // The lights lie on the exit itself at (2, 0). Blue's leaving turns them green, and the
        // red group has to come out within that move; otherwise nobody could be called and the
        // level would be lost before R.
        level.Tap("BR");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }
}
