/*
 * Checks when a hole with two colours switches between them: after every second move, when one
 * colour has run out, or when the player goes on from a dead end. The helpers draw a board with
 * the duo hole in a fixed place and tap it by the letter D, as its own colour changes during play.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// A hole for red people, then for blue ones, changing every second move.
public sealed class DuoPortalTests
{
    [Theory]
    [InlineData("rb", "G", ColorType.Red)]
    [InlineData("rb", "GY", ColorType.Blue)]
    [InlineData("rb", "GYO", ColorType.Blue)]
    [InlineData("rb", "GYOP", ColorType.Red)]
    [InlineData("r.", "GY", ColorType.Red)]
    [InlineData("r.", "GYOP", ColorType.Red)]
    [InlineData("rb", "D", ColorType.Blue)]
    [InlineData("rb", "DG", ColorType.Blue)]
    [InlineData("rb", "DGY", ColorType.Blue)]
    public void ColorsChangePlacesAfterSoManyMovesOrWhenOneIsUsedUp(string people, string taps, ColorType color)
    {
        using var level = new PlayedLevel(Board($"G.Y.O.P/......./g.y.o.p/......./{people}"));
        // With both colours waiting, "GY" turns it to blue and "GYOP" back to red. Without blue
        // people it stays red through four moves. "D" uses up red, so blue comes after a single
        // move and then stays, even when two more follow.
        Tap(level, taps);

        Assert.Equal(color, Duo(level).ColorProperty.GetColor());
    }

    /// Blue people stand around the red ones, whose turn it is.
    [Fact]
    public void ItChangesWhenThePlayerGoesOnWithoutAPossibleMove()
    {
        using var level = new PlayedLevel(Board("G.g/.../b../rb."));
        Tap(level, "G");
        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);

        level.Game.KeepPlaying();
        // Going on has turned the hole to blue, so the first tap clears the ring and the second
        // fetches the red people.
        Tap(level, "DD");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// The dial still turns over when the next move is made.
    [Fact]
    public void ItsNumberKeepsUpWithHastyTaps()
    {
        using var level = new PlayedLevel(Board("G.Y.O.P/......./g.y.o.p/......./rb"));
        foreach (char hole in "GYO")
        {
            level.Game.HandleHoleClicked(level.Hole(hole));
            level.Wait(0.1f);
        }

        level.Wait(1);
        // Three moves count 2, 1, then 2 again with the new colour, then 1.
        Assert.Equal("1", Duo(level).Object.InChildren<WorldText>()!.Text);
    }

    /// D is the duo hole.
    private static void Tap(PlayedLevel level, string holes)
    {
        foreach (char hole in holes)
        {
            level.Game.HandleHoleClicked(hole == 'D' ? Duo(level) : level.Hole(hole));
            level.Settle();
        }
    }

    private static DuoPortal Duo(PlayedLevel level) => level.Game.LevelStateQuery.AllPortals.OfType<DuoPortal>().Single();

    private static LevelConfig Board(string board)
    {
        // One box for each group of people, in reading order. The dots are skipped because they
        // are not lower case letters.
        var level = PlayedLevel.Draw(board, string.Join(' ', board.Where(char.IsLower)));
        // Lies on the second letter of the second row, so each board must have a dot there.
        level.Objects.Add(new DuoPortalData { GridPosition = new(2, 2), Size = 2, MoveCount = 2 });
        return level;
    }
}
