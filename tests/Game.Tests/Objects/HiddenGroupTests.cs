/*
 * Checks when a group that hides its colour reveals itself: when a neighbour sets off, when the
 * UFO takes its own colour from beside it, or when a booster takes the group itself. Hidden turns
 * the question mark of a board into a green hidden group, and HiddenOf finds it in the running
 * level. Neighbours are those the group had at the start, so a test that moves people beside it
 * later gets a different answer from one that draws them there.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Gameplay;

namespace Scurry.Game.Tests.Objects;

public sealed class HiddenGroupTests
{
    /// A hidden green group stands at the question mark.
    [Theory]
    [InlineData("R.r?/...G", 'R', true)]
    [InlineData("Rr.?/...G", 'R', false)]
    [InlineData("Rrb?/B..G", 'R', false)]
    [InlineData("R.r./...?/...G", 'R', false)]
    [InlineData("R..?/r..G", 'G', false)]
    public void ShowsItselfAsSoonAsANeighbourSetsOff(string board, char hole, bool shows)
    {
        using var level = Hidden(board);

        // There is no wait after the click: the group shows itself when the neighbour starts to
        // run, not when he arrives.
        level.Game.HandleHoleClicked(level.Hole(hole));

        Assert.Equal(shows, HiddenOf(level).IsRevealed);
        Assert.All(HiddenOf(level).Stickmen, stickman => Assert.Equal(shows, stickman.IsAvailable()));
    }

    /// Its green friends came later, so their leaving alone says nothing. Red ones have no word in it.
    [Theory]
    [InlineData('g', true)]
    [InlineData('r', false)]
    public void ShowsItselfWhenTheUfoTakesItsColourFromBesideIt(char color, bool shows)
    {
        using var level = Hidden($"R..?/{color}..G");
        var friends = level.Game.LevelStateQuery.AllStickmanGroups[0];
        // The old cells are emptied first, while the people still know them; afterwards they would
        // go on holding the group at its former place. The new place (4, 0) touches the hidden
        // group at (6, 0).
        foreach (var stickman in friends.Stickmen)
            level.Game.Grid.RemoveItem(stickman);

        friends.StandAt(new(4, 0));
        friends.TakePlace();

        Assert.True(new UfoPickupService(level.Game).PickupStickmen(friends.Stickmen[0], static () => { }));

        Assert.Equal(shows, HiddenOf(level).IsRevealed);
    }

    /// Red people open the zone by leaving; the blue ones come out of it with the hidden ones.
    [Fact]
    public void RemembersWhomItIsLockedUpWith()
    {
        var draft = PlayedLevel.Draw("Rr.b./B....", "r b g");
        draft.Objects.Add(new HiddenStickmanGroupData { GridPosition = new(8, 0), Color = ColorType.Green });
        // The zone spans x = 6 to 9 and so locks up the blue and the hidden group together. They
        // have to count as neighbours although neither can move at the start.
        draft.Objects.Add(new ForbiddenZoneData { GridPosition = new(6, 0), Size = new(4, 2), RequiredCount = 4 });
        using var level = new PlayedLevel(draft);

        level.Tap("R");
        Assert.False(HiddenOf(level).IsRevealed);

        level.Tap("B");
        Assert.True(HiddenOf(level).IsRevealed);
    }

    [Theory]
    [InlineData("rainbow")]
    [InlineData("ufo")]
    public void BoostersTakeHiddenPeopleWhoThenShowTheirColour(string booster)
    {
        // No green hole is drawn, so a booster is the only way out for these people.
        using var level = Hidden("R..?");
        var people = HiddenOf(level).Stickmen;
        if (booster == "ufo")
        {
            new UfoPickupService(level.Game).PickupStickmen(people[0], static () => { });
        }
        else
        {
            level.Hole('R').SetRainbowMode(true, fromBooster: false);
            level.Game.HandleHoleClicked(level.Hole('R'));
        }

        Assert.All(people, static stickman => Assert.False(((HiddenStickman)stickman).IsHidden));
        level.Wait(6);
        Assert.Equal(AdjudicationResultType.Success, level.Result);
        Assert.All(people, static stickman => Assert.Equal(Palette.Of(ColorType.Green), stickman.Figure!.Colour));
    }

    private static PlayedLevel Hidden(string board)
    {
        string[] rows = board.Split('/');
        // For "R.r./...?/...G" the mark is in row 1 at index 3, which puts the group at (6, 2). It
        // is added last and therefore follows the drawn groups in AllStickmanGroups.
        int row = Array.FindIndex(rows, static row => row.Contains('?'));
        var level = PlayedLevel.Draw(board.Replace('?', '.'), "g");
        level.Objects.Add(new HiddenStickmanGroupData { GridPosition = new(2 * rows[row].IndexOf('?'), 2 * row), Color = ColorType.Green });
        return new PlayedLevel(level);
    }

    private static HiddenStickmanGroup HiddenOf(PlayedLevel level) => level.Game.LevelStateQuery.AllStickmanGroups.OfType<HiddenStickmanGroup>().Single();
}
