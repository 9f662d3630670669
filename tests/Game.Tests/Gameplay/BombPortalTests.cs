/*
 * Follows the fuse of a bomb hole from its first move to the blast or to its going out. Each test
 * plays the same board, on which every colour has one group of people and one hole. Tap plays
 * whole moves, while HandleHoleClicked with a short wait stops in the middle of one.
 */
using System.Numerics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Three ordinary holes, and one for the blue people with a bomb that burns for two moves.
public sealed class BombPortalTests
{
    [Theory]
    [InlineData("R", 1, null)]
    [InlineData("RG", 0, AdjudicationResultType.BombExpiredFail)]
    [InlineData("RBGY", 1, AdjudicationResultType.Success)]
    public void EveryMoveBurnsTheFuseUntilNobodyWaitsForTheHole(string taps, int left, AdjudicationResultType? result)
    {
        using var level = new PlayedLevel(Board());
        // The fuse starts at 2. In "RBGY" the red move burns it to 1, then blue is fetched and the
        // last two moves leave it at 1.
        level.Tap(taps);

        Assert.Equal((left, result), (Bomb(level).RemainingCounter, level.Result));
    }

    /// People who are shut in still wait for it.
    [Fact]
    public void ARainbowDoesNotBurnTheFuse()
    {
        using var level = new PlayedLevel(Board());
        // A rainbow hole would take the blue people too, and with nobody waiting the fuse would
        // rest anyway. Shut in, they stay, so the 2 below is owed to the rainbow alone.
        foreach (var stickman in level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Blue))
            stickman.EnterContainer(null!);

        level.Hole('R').SetRainbowMode(true, fromBooster: false);
        level.Tap("R");
        Assert.Equal(2, Bomb(level).RemainingCounter);
    }

    [Fact]
    public void GoingOnPutsEverybodyBackAndTheBombOut()
    {
        using var level = new PlayedLevel(Board());
        var people = level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Blue);
        // Copied into an array now, as a lazy query would read the positions after the blast.
        Vector3[] places = [.. people.Select(static stickman => stickman.Position)];
        level.Tap("RG");
        Assert.DoesNotContain(people, stickman => places.Contains(stickman.Position));

        level.Game.KeepPlaying();
        level.Wait(1);
        Assert.Equal(places, people.Select(static stickman => stickman.Position));

        // Yellow goes first while blue still waits. A bomb still burning at 0 would end the level
        // again here.
        level.Tap("YB");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    [Fact]
    public void TheBombGoesOutAtTheLastMomentWhenItsPeopleAreLiftedAway()
    {
        using var level = new PlayedLevel(Board());
        level.Tap("R");
        level.Game.HandleHoleClicked(level.Hole('G'));
        // The green move uses up the fuse, but the blue people are lifted off before it has played
        // out. A full Tap would end in the blast.
        level.Wait(0.2f);
        foreach (var stickman in level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Blue))
            level.Game.BoardPickup.PickupAndJumpToTarget(stickman);

        level.Tap("Y");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    private static BombPortal Bomb(PlayedLevel level) => (BombPortal)level.Hole('B');

    private static LevelConfig Board()
    {
        var level = PlayedLevel.Draw("RGY./..../rgyb", "r g y b");
        // Column 6 is the dot at the end of the first row, since each letter is two cells wide.
        level.Objects.Add(new BombPortalData { GridPosition = new(6, 0), Color = ColorType.Blue, InitialCounter = 2 });
        return level;
    }
}
