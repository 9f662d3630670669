/*
 * Plays small drawn boards and checks when a level is won or lost and how it goes on after a loss.
 * In a drawing, capitals are holes, small letters are groups of four people and slashes part the
 * rows; in the targets, a space starts a new column and the first letter stands in front. Most
 * tests tap, let everything settle and read the result, while some act in between, because the
 * rule depends on people who are still on their way.
 */
using System.Numerics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class LevelRulesTests
{
    /// <summary>
    /// With "rb" and the taps "BR", the blue group waits in a slot until red is full, then moves on
    /// and wins. With "yrb" nobody fits the yellow front, so one slot is enough for red but not for
    /// blue, while two slots hold both and the game stays open. "Rbr" is lost because blue has no
    /// hole, but with a blue hole a move remains and there is no result.
    /// </summary>
    [Theory]
    [InlineData("R.r/B.b", "r b", 4, "RB", AdjudicationResultType.Success)]
    [InlineData("R.r/B.b", "rb", 4, "BR", AdjudicationResultType.Success)]
    [InlineData("R.r/B.b/Y.y", "yrb", 1, "RB", AdjudicationResultType.OutOfSpaceFail)]
    [InlineData("R.r/B.b/Y.y", "yrb", 2, "RB", null)]
    [InlineData("Rbr", "r b", 4, "R", AdjudicationResultType.NoPossibleMoveFail)]
    [InlineData("Rrbr", "r b", 4, "R", AdjudicationResultType.NoPossibleMoveFail)]
    [InlineData("Rbr/B..", "r b", 4, "R", null)]
    public void EndsAsItShould(string board, string targets, int slots, string taps, AdjudicationResultType? result)
    {
        using var level = new PlayedLevel(board, targets, slots);

        level.Tap(taps);

        Assert.Equal(result, level.Result);
    }

    [Fact]
    public void WhoWasJustCalledInVainRunsAtOnceToAHoleThatIsFree()
    {
        using var level = new PlayedLevel("RbrR", "r b");
        var (blocked, free) = (level.Game.LevelStateQuery.AllPortals[0], level.Game.LevelStateQuery.AllPortals[1]);
        var people = level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Red);
        // The positions are copied now, as the people themselves will have moved by the time they
        // are compared.
        var places = people.ConvertAll(static stickman => stickman.Position);
        level.Game.HandleHoleClicked(blocked);
        // Too short for the reaction to the vain call to end, so the second call has to break into
        // it.
        level.Wait(0.05f);
        level.Game.HandleHoleClicked(free);
        level.Wait(0.3f);
        Assert.All(people.Zip(places), static pair => Assert.True(Vector3.Distance(pair.First.Position, pair.Second) > 0.5f));
    }

    [Fact]
    public void AWrongMoveStartsTheLevelButDoesNotCount()
    {
        using var level = new PlayedLevel("Rbr/B..", "r b");

        level.Tap("R");

        Assert.Equal((GameState.Playing, 0), (level.Game.State, level.Game.LevelStateQuery.MoveCount));
    }

    [Fact]
    public void GoingOnAfterOutOfSpaceFindsAPlaceForTheDead()
    {
        using var level = new PlayedLevel("R.r/B.b/Y.y", "yrb", slots: 1);
        level.Tap("RB");

        level.Game.KeepPlaying();
        level.Settle();
        // Both groups, eight people, are finished although yellow is still in front of their
        // targets. Only the yellow four are left to play.
        Assert.Equal(8, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Finished));

        level.Tap("Y");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    [Fact]
    public void GoingOnWithABlockedBoardTakesAwayTheColourInTheWay()
    {
        using var level = new PlayedLevel("Rbrr", "rr b");
        level.Tap("R");

        level.Game.KeepPlaying();
        level.Settle();
        // Only the two red groups are still idle; the blue one between them and the hole is gone.
        // One tap then calls both red groups.
        Assert.Equal(8, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Idle));

        level.Tap("R");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// The blue ones are doomed when they set off, but their way is so long that the target in front is gone by then.
    [Fact]
    public void ADoomedMoveBlocksTapsUntilItTurnsOutWell()
    {
        // Without slots, blue has nowhere to go while the red target is in front. The 22 empty
        // rows give the red people time to fill it.
        using var level = new PlayedLevel($"Rr/.B{string.Concat(Enumerable.Repeat("/..", 22))}/.b", "rb", slots: 0);
        level.Game.HandleHoleClicked(level.Hole('R'));

        level.Game.HandleHoleClicked(level.Hole('B'));
        // Checked before anything settles, as the state holds only while the outcome is open.
        Assert.Equal(GameState.StopInput, level.Game.State);

        level.Settle();
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    [Fact]
    public void TheFirstReasonThatAppliesWins()
    {
        using var level = new PlayedLevel("R.r/B.b", "r b");
        level.Tap("R");

        // The timer is raised first and the bomb is still the result, so coming first does not
        // decide.
        GameEvents.OnTimerExpired.Raise();
        GameEvents.OnBombExpired.Raise();
        level.Settle();
        level.Wait(0.1f);
        Assert.Equal(AdjudicationResultType.BombExpiredFail, level.Result);

        level.Game.KeepPlaying();
        level.Wait(0.1f);
        // Going on clears both reasons; otherwise the timer would end the game again here.
        Assert.Null(level.Result);
    }

    [Fact]
    public void AUfoThatFillsEverythingBeforeTheFirstTapWins()
    {
        using var level = new PlayedLevel("R.r", "r");

        // A copy is walked through, so pickups may change the list of people meanwhile.
        foreach (var stickman in level.Game.LevelStateQuery.AllStickmen.ToArray())
            level.Game.BoardPickup.PickupAndSend(stickman);

        level.Wait(3);
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// Blue people are pulled into the red hole; yellow ones may shut them off.
    [Theory]
    [InlineData("R.b", false, StickmanState.Finished)]
    [InlineData("Ryb", true, StickmanState.Finished)]
    [InlineData("Ryb", false, StickmanState.Idle)]
    public void AGroupThatIsPulledAlongFindsItsWayOrFollows(string board, bool hasSomebodyToFollow, StickmanState end)
    {
        using var level = new PlayedLevel(board, "b y");
        var grid = level.Game.Grid;
        var blue = level.Game.LevelStateQuery.AllStickmanGroups[^1];

        // Each letter covers two cells, so the path leads from the yellow group's cell 2 into the
        // hole at cell 1. Without it, blue is shut off behind yellow and stays idle.
        level.Game.RequestGroupSelection(blue, level.Hole('R'), hasSomebodyToFollow ? [[grid.GridToWorld(new(2, 0)), grid.GridToWorld(new(1, 0))]] : []);
        level.Settle();

        Assert.All(blue.Stickmen, stickman => Assert.Equal(end, stickman.State));
        // Being pulled in is an exception for that one request; the hole still does not suit blue.
        Assert.False(level.Hole('R').CheckSuitability(blue.Stickmen[0]));
    }
}
