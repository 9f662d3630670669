/*
 * Checks the countdown that groups of yellow people carry: which moves lower it, what happens at
 * zero, and how the UFO or going on gets rid of it. Dynamite builds one board with a load for each
 * number given and returns a running level, which the test disposes. Tap plays its holes by
 * letter, and Loads reads the groups back in the order of the numbers.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class DynamiteTests
{
    /// Yellow people carry it. Every move counts, except for the one that brings them in and that of a rainbow hole (small letter).
    [Theory]
    [InlineData(2, "R", 1, null)]
    [InlineData(2, "RB", 0, AdjudicationResultType.DynamiteExpiredFail)]
    [InlineData(2, "RY", 1, null)]
    [InlineData(2, "RYB", 1, null)]
    [InlineData(2, "rB", 1, null)]
    [InlineData(0, "R", 0, AdjudicationResultType.DynamiteExpiredFail)]
    public void GoesOffOnItsLastMove(int moves, string taps, int left, AdjudicationResultType? result)
    {
        using var level = Dynamite(moves);

        Tap(level, taps);

        // From two moves, "RB" counts 2, 1, 0 and loses. In "RYB" the yellow hole fetches the
        // carriers at 1, so B has nothing left to count down.
        Assert.Equal((left, result), (Loads(level)[0].RemainingCounter, level.Result));
    }

    [Fact]
    public void GoingOnPutsEverybodyBackAndTakesAwayAllThatHasBurnedDown()
    {
        using var level = Dynamite(1, 1, 3);
        var places = level.Game.LevelStateQuery.AllStickmen.ToDictionary(static stickman => stickman, static stickman => stickman.Position);
        level.Tap("R");
        // The first two loads had one move each, yet the loss clears just the first; the second
        // goes when play goes on. The third has dropped from 3 to 2, so B brings it to 1 and G to
        // 0.
        Assert.Equal([true, false, false], Loads(level).Select(static load => load.IsCleared));

        level.Game.KeepPlaying();
        level.Wait(1);

        Assert.Equal([true, true, false], Loads(level).Select(static load => load.IsCleared));
        Assert.All(level.Game.LevelStateQuery.GetStickmenByState(StickmanState.Idle), stickman => Assert.Equal(places[stickman], stickman.Position));

        Tap(level, "B");
        Assert.Null(level.Result);
        Tap(level, "G");
        Assert.Equal(AdjudicationResultType.DynamiteExpiredFail, level.Result);
    }

    [Fact]
    public void TheUfoPutsItOut()
    {
        using var level = Dynamite(1);

        new UfoPickupService(level.Game).PickupStickmen(Loads(level)[0].Stickmen[2], static () => { });
        level.Tap("R");

        Assert.Equal((true, null), (Loads(level)[0].IsCleared, level.Result));
    }

    private static void Tap(PlayedLevel level, string taps)
    {
        foreach (char hole in taps)
        {
            if (char.IsLower(hole))
                level.Hole(hole).SetRainbowMode(true, fromBooster: false);

            level.Tap($"{hole}");
        }
    }

    /// One load for each number of moves. Ice keeps the red hole's rainbow from reaching anybody but the red ones.
    private static PlayedLevel Dynamite(params int[] moves)
    {
        // A letter covers two by two cells. Three numbers make the first row nine letters, or 18
        // cells, wide, which leaves room for loads at x = 4, 8 and 12.
        var level = PlayedLevel.Draw($"Rr.{new string('.', 2 * moves.Length)}/......./BbG.g../Y......", "r b g yyyyy");
        foreach (var place in (Vector2Int[])[new(4, 0), new(0, 2), new(2, 2)])
            level.Objects.Add(new FrozenStickmanGroupData { GridPosition = place, IceCount = 100 });

        for (int i = 0; i < moves.Length; i++)
            level.Objects.Add(new DynamiteStickmanGroupData { GridPosition = new(4 + 4 * i, 6), Color = ColorType.Yellow, InitialCounter = moves[i] });

        return new PlayedLevel(level);
    }

    private static DynamiteStickmanGroup[] Loads(PlayedLevel level) => [.. level.Game.LevelStateQuery.AllStickmanGroups.OfType<DynamiteStickmanGroup>()];
}
