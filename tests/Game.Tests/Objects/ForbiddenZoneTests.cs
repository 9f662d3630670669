/*
 * Checks that a zone keeps people and holes out of play until enough others have gone, and what
 * becomes of groups, dynamite and the result meanwhile. Each test draws a board, lays a
 * ForbiddenZoneData over its top left corner and plays through PlayedLevel, whose Callable tells
 * which colours can be fetched at that moment. Because the count falls before the walls are gone,
 * the tests watch RemainingCount and Callable separately.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class ForbiddenZoneTests
{
    /// Red and blue people and the yellow hole are locked up until four green ones have jumped.
    [Fact]
    public void ItOpensWithTheLastOneThatItWaitsFor()
    {
        using var level = PlayedLevel.With("rb.G/Y..g/y.Rr/...B", "rr b g y", new ForbiddenZoneData { Color = ColorType.Green, RequiredCount = 4 });
        Assert.Equal("gr", level.Callable);
        // The yellow hole is shut in, so its tap fetches nobody. Four red people do leave, but
        // this zone counts green ones, and RemainingCount stays at 4.
        level.Tap("RY");
        Assert.Equal("g", level.Callable);
        Assert.Equal(4, level.Obstacle<ForbiddenZone>().RemainingCount);

        // Nobody runs through the walls while they sink.
        level.Game.HandleHoleClicked(level.Hole('G'));
        while (level.Obstacle<ForbiddenZone>().RemainingCount > 0)
            level.Wait(0.02f);

        level.Wait(0.5f);
        Assert.Equal("", level.Callable);
        level.Settle();
        Assert.Equal("by", level.Callable);
        level.Tap("BRY");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// Half of the red group is locked up. The UFO takes them all, which counts at once, and nobody comes back.
    [Fact]
    public void WhomTheUfoTakesIsGone()
    {
        // The extra group covers x = 3 and 4 and the zone ends at x = 3. Two locked members are
        // enough to hold back the whole group.
        using var level = PlayedLevel.With("b../..R/..B", "r b",
            new StickmanGroupData { GridPosition = new(3, 0) }, new ForbiddenZoneData { RequiredCount = 4 });
        Assert.Equal("", level.Callable);
        new UfoPickupService(level.Game).PickupStickmen((Stickman)level.Game.Grid.GetItemAt(new(4, 0))!, static () => { });
        level.Wait(1);
        Assert.Equal("b", level.Callable);
        Assert.Null(level.Game.Grid.GetItemAt(new(3, 0)));
    }

    [Fact]
    public void DynamiteInsideBurnsOnOnceItIsOpen()
    {
        using var level = PlayedLevel.With("..rR/..bB/..yY/...P", "r b y p", new DynamiteStickmanGroupData { Color = ColorType.Purple }, new ForbiddenZoneData { RequiredCount = 4 });
        var dynamite = level.Game.LevelStateQuery.AllStickmanGroups.OfType<DynamiteStickmanGroup>().Single();
        level.Tap("BR");
        // Moves made while the dynamite is shut in leave its counter alone. The next one, Y, is
        // the first to count: 8 becomes 7.
        Assert.Equal(8, dynamite.RemainingCounter);
        level.Tap("Y");
        Assert.Equal(7, dynamite.RemainingCounter);
    }

    [Fact]
    public void ALevelWhoseZoneCanNeverOpenIsLost()
    {
        using var level = PlayedLevel.With("b../..R/..r", "r b", new ForbiddenZoneData { Size = new(2, 2) });
        level.Tap("R");
        Assert.Equal((AdjudicationResultType.NoPossibleMoveFail, false), (level.Result, level.Game.Result!.CanGoOn));
    }
}
