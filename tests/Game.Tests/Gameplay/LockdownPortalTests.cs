/*
 * Checks when the lockdown hole shuts and opens again, by counting moves made at another hole.
 * Board puts the hole and a tunnel with a given number of purple groups on a drawn board, and Tap
 * plays a string of moves, each of which settles before the next so that it is counted by then.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Purple people come out of a tunnel, one group a move. L is the lockdown hole, where the red ones go, and U a UFO
/// that takes a purple group. Nobody else can move.
public sealed class LockdownPortalTests
{
    /// <summary>
    /// In "PPPLP" the move into the hole itself starts the count again, so four more are needed to
    /// shut it. A UFO does not count towards shutting, as "UPPP" stays open, but it does towards
    /// opening: "PPPPUPP" makes three after the fourth move. With only four groups, the fourth move
    /// leaves nobody but red people, and the hole stays open.
    /// </summary>
    [Theory]
    [InlineData(9, "PPP", false)]
    [InlineData(9, "PPPP", true)]
    [InlineData(9, "PPPLP", false)]
    [InlineData(9, "PPPLPPPP", true)]
    [InlineData(9, "PPPPPP", true)]
    [InlineData(9, "PPPPPPP", false)]
    [InlineData(9, "PPPPUP", true)]
    [InlineData(9, "PPPPUPP", false)]
    [InlineData(9, "UPPP", false)]
    [InlineData(4, "PPPP", false)]
    public void ItShutsAfterFourMovesElsewhereAndOpensAfterThree(int groups, string taps, bool isClosed)
    {
        using var level = Board("..P.L/...../..r.r", groups);
        Tap(level, taps);

        Assert.Equal((isClosed, !isClosed), (Lockdown(level).IsClosed, Lockdown(level).CanBeSelectedByRainbow()));
    }

    [Fact]
    public void ItsDoorOpensWhenThePlayerGoesOnWithoutAPossibleMove()
    {
        // Yellow people without a hole remain here, so the hole does shut after the last purple
        // group and no move is left.
        using var level = Board("..P.L/...../..r.y", groups: 4);
        Tap(level, "PPPP");
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);

        level.Game.KeepPlaying();
        Tap(level, "L");
        Assert.Equal(ColorType.Yellow, Assert.Single(level.Game.LevelStateQuery.GetStickmenByState(StickmanState.Idle).Select(static stickman => stickman.ColorProperty.GetColor()).Distinct()));
    }

    private static LockdownPortal Lockdown(PlayedLevel level) => (LockdownPortal)level.Hole('R');

    /// <summary>
    /// The L has to be in the first row, because its index gives the column and y is fixed at 0.
    /// Each letter is two cells wide, so index 4 becomes x 8.
    /// </summary>
    private static PlayedLevel Board(string board, int groups)
    {
        return PlayedLevel.With(
            board.Replace('L', '.'),
            "ppppppppp rr y",
            new LockdownPortalData { GridPosition = new(2 * board.IndexOf('L'), 0), Size = 2 },
            new TunnelData { Facing = FacingDirection.Down, GroupColors = [.. Enumerable.Repeat(ColorType.Purple, groups)] });
    }

    private static void Tap(PlayedLevel level, string taps)
    {
        foreach (char tap in taps)
        {
            if (tap == 'U')
                new UfoPickupService(level.Game).PickupStickmen(level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Purple).First(static stickman => stickman.State == StickmanState.Idle), static () => { });
            else
                level.Game.HandleHoleClicked(level.Hole(tap == 'L' ? 'R' : tap));

            level.Settle();
        }
    }
}
