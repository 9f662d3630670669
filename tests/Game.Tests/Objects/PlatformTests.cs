/*
 * Checks platforms, which carry groups on top and others hanging below that come up once the top
 * is empty. The tests lay a PlatformData over a drawn board and tell the two sides apart by state:
 * Idle above, InContainer below. They cover how places and colours are dealt out, the flip after a
 * tap or a UFO, and the rescue of a blocked board.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class PlatformTests
{
    private static readonly ColorType[] _colors = [ColorType.Red, ColorType.Green, ColorType.Blue];

    /// What stands above and hangs below, place by place.
    [Theory]
    [InlineData(2, 2, null, "r", "b")]
    [InlineData(3, 3, null, "r", "b")]
    [InlineData(1, 8, null, "", "")]
    [InlineData(4, 4, "+++++", "rgby", "bgro")]
    [InlineData(6, 2, "+-+", "rb", "br")]
    [InlineData(4, 4, "+", "r", "b")]
    public void EachPlaceHasItsGroups(int width, int height, string? used, string above, string below)
    {
        // A place takes two by two cells, so 3 by 3 holds one group and 1 by 8 none. Colours go by
        // place: "+-+" skips the green one in the middle and yields "rb". A fourth place is past
        // the end of the three colours and falls back to TopColor or BottomColor. Marks beyond the
        // last place are ignored, and places without a mark stay empty once marks are given.
        using var level = PlayedLevel.With("R.../..../..../....", "r", new PlatformData
        {
            GridPosition = new(2, 2),
            Size = new(width, height),
            TopColor = used == null ? ColorType.Red : ColorType.Yellow,
            BottomColor = used == null ? ColorType.Blue : ColorType.Orange,
            TopColors = used == null ? null : _colors,
            BottomColors = used == null ? null : [.. _colors.Reverse()],
            ValidGroups = used?.Select(static place => place == '+').ToArray(),
        });

        var groups = level.Game.LevelStateQuery.AllStickmanGroups;
        Assert.Equal(above, Colors(StickmanState.Idle));
        Assert.Equal(below, Colors(StickmanState.InContainer));

        // A group counts only if all of its people are in the given state.
        string Colors(StickmanState state) => string.Concat(groups
            .Where(group => group.Stickmen.All(stickman => stickman.State == state))
            .Select(static group => PlayedLevel.LetterOf(group.Stickmen[0].ColorProperty.GetColor())));
    }

    /// Until the tiles are gone nobody can be called, and nobody is told so.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ItFlipsOnceEverybodyOnItHasLeft(bool byUfo)
    {
        using var level = PlayedLevel.With("R.../B...", "rr b", new PlatformData { GridPosition = new(2, 0), Size = new(4, 2), BottomColors = [ColorType.Blue, ColorType.Red], TopColors = [ColorType.Red, ColorType.Red] });
        var platform = level.Obstacle<PlatformObstacle>();
        if (byUfo)
        {
            new UfoPickupService(level.Game).PickupStickmen(level.Game.LevelStateQuery.AllStickmen[0], static () => { });
            // The UFO has only just begun to take them, so the platform still waits. That it flips
            // later shows in the win at the end.
            Assert.False(platform.IsFlipped);
        }
        else
        {
            level.Game.HandleHoleClicked(level.Hole('R'));
            // After a tap it flips as soon as the people set off, but those from below can be
            // called only when the tiles are gone.
            Assert.True(platform.IsFlipped);
            Assert.Equal("", level.Callable);
            level.Wait(0.65f);
            Assert.Equal("b", level.Callable);
        }

        level.Settle();
        // Blue has to go first. The red hole in the corner has the blue hole below it and the blue
        // group beside it, which bars the way for the red group at (4, 0).
        level.Tap("BR");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// The rescue of a blocked board takes the smallest crowd away, which is the one on the platform.
    [Fact]
    public void ARescueWaitsForThoseBelow()
    {
        using var level = PlayedLevel.With("B.../.GG./....", "r bg b", new PlatformData { GridPosition = new(4, 0) });
        // The handler is called directly, without a lost level before it, so the flip can only
        // come from the people it removes.
        new NoPossibleMoveHandler(level.Game.LevelStateQuery, level.Game.Grid, level.Game.BoardPickup).Handle();
        Assert.True(level.Obstacle<PlatformObstacle>().IsFlipped);
    }

    /// Nobody has a hole here, neither above nor below. Whoever has paid to go on doesn't lose again before the next move.
    [Fact]
    public void ARescueGoesOnWithThoseBelow()
    {
        using var level = PlayedLevel.With("Rr../....", "r y b", new PlatformData { GridPosition = new(6, 0), TopColor = ColorType.Yellow });
        level.Tap("R");
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);

        level.Game.KeepPlaying();
        // No tap follows: going on has to clear the yellow group and then those who come up from
        // below.
        level.Settle();
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }
}
