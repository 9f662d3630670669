/*
 * Checks where people go once they have left the board: into a target, onto a slot seat, or to
 * their death when there is neither. The tests play small drawn levels, send people off through
 * the helpers at the end, by a tap or straight through the services, let game time pass, and then
 * count people by state and seats by occupancy. The drawn colours set the case: four red people
 * with a red target get in, with a blue one they need a seat.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class TargetingTests
{
    [Fact]
    public void WhoHasJustSetOffKeepsTheSeatWhenOthersMoveUp()
    {
        using var level = new PlayedLevel("r", "b", slots: 1);
        var slot = level.Game.SlotSystem.GetSlot(0)!;
        SendAllOffTheBoard(level);

        // A single frame, so that the four are still walking when the seats are compacted. After a
        // longer wait they would be seated and the case would not arise.
        level.Wait(1 / 60f);
        slot.CompactSlotPoints();
        level.Wait(1);

        Assert.Equal((4, 4, false), (slot.OccupiedCount, slot.ReadyStickmanCount, slot.HasPendingMovements));
    }

    [Fact]
    public void PeopleDropIntoOneTargetOneByOne()
    {
        using var level = new PlayedLevel("r", "r");
        SendAllOffTheBoard(level);

        var started = new HashSet<int>();
        for (int frame = 0; frame < 30; frame++)
        {
            level.Wait(1 / 60f);
            // Finished is added so that whoever has already landed stays in the sum. If two set
            // off within one frame, the sum would jump, say from 1 to 3, and 2 would be missing
            // from the set.
            started.Add(level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToTarget)
                + level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Finished));
        }

        Assert.Equal([0, 1, 2, 3, 4], started);
    }

    [Fact]
    public void WhoIsInTheAirGoesWithTheLevel()
    {
        using var level = new PlayedLevel("r", "r");
        People(level).ForEach(level.Game.BoardPickup.PickupAndJumpToTarget);
        level.Wait(0.1f);
        level.Generator.Object.Destroy();
        level.Wait(1);

        Assert.All(People(level), static person => Assert.False(person.Exists));
    }

    [Fact]
    public void UfoPassengersWithoutATargetTakeASeat()
    {
        using var level = new PlayedLevel("rb", "r");
        var people = People(level);
        people.ForEach(level.Game.BoardPickup.DetachFromBoard);
        int landings = 0;

        // The callback belongs to the group, not to the person: eight people find a place, yet it
        // runs once, and not before this call has returned.
        level.Game.TargetingService.DropStickmenFromUfo(people, () => landings++);
        Assert.Equal(0, landings);
        level.Wait(2);

        Assert.Equal(1, landings);
        Assert.Equal("Finished 4, OnSlot 4", string.Join(", ", people.CountBy(static person => person.State).Select(static count => $"{count.Key} {count.Value}")));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 4)]
    public void OnlyWithTheSwitchDoWalkersTurnRoundWhenATargetOpens(bool rerouteWalkers, int rerouted)
    {
        using var level = new PlayedLevel("r", "r");
        var slot = level.Game.SlotSystem.GetSlot(0)!;
        foreach (var (person, seat) in People(level).Zip(slot.Points))
        {
            // These three steps together make a walker by hand: the state, the taken seat and the
            // slot's count of movements. The dispatch below then finds nobody to send, as they are
            // not seated yet.
            person.SetState(StickmanState.GoingToSlot);
            seat.SetOccupyingStickman(person);
            slot.OnMovementStarted();
        }

        using var targeting = new TargetingService(level.Game.TargetSystem, level.Game.SlotSystem, rerouteWalkers);
        Assert.Equal(0, targeting.DispatchSlotWithUfoDrop(slot));
        targeting.RerouteSlotStickmen();

        Assert.Equal(rerouted, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToTarget));
        Assert.Equal(4 - rerouted, slot.OccupiedCount);
    }

    /// The last of the yellow people breaks the ice of the red ones' box, and they all fall through the rainbow while it opens.
    [Fact]
    public void WhoSitsInARainbowSlotGoesOnAsSoonAsTheBoxIsOpen()
    {
        var board = PlayedLevel.Draw("RYB/ryb", "r by");
        board.Targets[0] = [new IceTargetData { Color = ColorType.Red, Capacity = 4, IceCount = 8 }];
        board.Targets[1]![1]!.Capacity = 8;
        using var level = new PlayedLevel(board);
        level.Tap("R");
        var slot = level.Game.SlotSystem.GetSlot(0)!;
        Assert.Equal(4, slot.ReadyStickmanCount);

        slot.SetRainbowMode(16);
        level.Tap("Y");
        Assert.Equal(0, slot.OccupiedCount);
    }

    [Fact]
    public void TheDeadFallOneAfterAnother()
    {
        using var level = new PlayedLevel("r", "b", slots: 0);
        SendAllOffTheBoard(level);
        level.Wait(0.1f);
        Assert.True(level.Game.SlotSystem.IsDeathUfoActive);

        level.Wait(2);
        Assert.Equal(4, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Dead));
        Assert.False(level.Game.SlotSystem.IsDeathUfoActive);
        Assert.Equal(AdjudicationResultType.OutOfSpaceFail, level.Result);
    }

    private static void SendAllOffTheBoard(PlayedLevel level)
    {
        // Two passes, so that the whole group is off the board before the first person is queued.
        People(level).ForEach(level.Game.BoardPickup.DetachFromBoard);
        People(level).ForEach(level.Game.TargetingService.EnqueueForTargeting);
    }

    private static List<Stickman> People(PlayedLevel level) => [.. level.Game.LevelStateQuery.AllStickmen];
}
