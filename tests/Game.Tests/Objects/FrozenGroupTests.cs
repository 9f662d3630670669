/*
 * Checks a green group in ice, which thins by one for each other person who leaves and holds the
 * group back until it reaches zero. Frozen adds that group to a drawn board and starts the level;
 * FrozenOf finds it again and fails unless there is exactly one. The tests then send others away
 * by tap or UFO and compare the remaining ice with the states of those inside.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class FrozenGroupTests
{
    [Theory]
    [InlineData(0, "", 0)]
    [InlineData(8, "R", 4)]
    [InlineData(8, "RB", 0)]
    [InlineData(5, "RB", 0)]
    public void IceBreaksWhenSoManyOthersHaveGone(int iceCount, string taps, int left)
    {
        using var level = Frozen("Rr/Bb/G.", "r b g", iceCount);
        var frozen = FrozenOf(level);

        level.Tap(taps);
        // Four red people take 8 down to 4. Eight leavers against 5 end at 0, not at -3.
        Assert.Equal((left, left > 0), (frozen.RemainingIceCount, frozen.IsFrozen));

        level.Tap("G");
        Assert.All(frozen.Stickmen, stickman => Assert.Equal(left > 0 ? StickmanState.Idle : StickmanState.Finished, stickman.State));
    }

    [Fact]
    public void NeitherUfoNorRainbowGetsThemOut()
    {
        using var level = Frozen("Rr/Bb/../G.", "r b g", iceCount: 8);
        var (frozen, ufo) = (FrozenOf(level), new UfoPickupService(level.Game));
        level.Hole('G').SetRainbowMode(true, fromBooster: false);

        Assert.False(ufo.PickupStickmen(frozen.Stickmen[0], static () => { }));
        Assert.True(ufo.PickupStickmen(level.Game.LevelStateQuery.AllStickmen[0], static () => { }));
        Assert.Equal(4, frozen.RemainingIceCount);

        // The rainbow fetches the four blue people, which breaks the last ice. Those inside were
        // still frozen when the hole was tapped, so this move leaves them standing.
        level.Tap("G");
        Assert.Equal(0, frozen.RemainingIceCount);
        Assert.All(frozen.Stickmen, static stickman => Assert.Equal(StickmanState.Idle, stickman.State));
    }

    /// Nobody is left to break the ice, so whoever plays on gets them out.
    [Fact]
    public void GoingOnTakesThemOutOfTheIce()
    {
        using var level = Frozen("Rr/G.", "r g", iceCount: 9);
        level.Tap("R");
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);

        level.Game.KeepPlaying();
        level.Settle();

        Assert.Equal((AdjudicationResultType.Success, false), (level.Result, FrozenOf(level).IsFrozen));
    }

    /// Beside the green hole in the last row.
    private static PlayedLevel Frozen(string board, string targets, int iceCount)
    {
        var level = PlayedLevel.Draw(board, targets);
        // GridHeight counts cells, two to a letter: the three rows of "Rr/Bb/G." give 6, so the
        // group stands at (2, 4).
        level.Objects.Add(new FrozenStickmanGroupData { GridPosition = new(2, level.GridHeight - 2), Color = ColorType.Green, IceCount = iceCount });
        return new PlayedLevel(level);
    }

    private static FrozenStickmanGroup FrozenOf(PlayedLevel level) => level.Game.LevelStateQuery.AllStickmanGroups.OfType<FrozenStickmanGroup>().Single();
}
