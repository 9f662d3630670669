/*
 * Changes a lost level so that play can go on. CanHelp says beforehand whether that would be of
 * use, and HandleKeepPlaying does it: places for the dead, then time, then a way out for a stuck
 * board. MakeSpace and Empty share FrontmostTargetFor, which sees each place given away just
 * before.
 */
namespace Scurry.Game.Gameplay;

/// Mends whatever has lost the level, so that the player can go on.
public sealed class KeepPlayingService(
    ILevelStateQuery levelState,
    ITargetingService targeting,
    GameplayTimerManager timer,
    NoPossibleMoveHandler noPossibleMove)
{
    private const int MaxSlotsToEmpty = 2;

    /// Somebody dead has got a place in a target after all.
    public event Action<Stickman, Target>? OnReviveStickmanToTarget;

    /// False when everybody left is shut in, or nobody in the way has anywhere to go.
    public bool CanHelp(AdjudicationResultType fail) => fail switch
    {
        AdjudicationResultType.NoPossibleMoveFail => levelState.GetStickmanCountByState(StickmanState.Idle) > 0,
        AdjudicationResultType.OutOfSpaceFail => levelState.GetStickmenByState(StickmanState.Dead) is var dead
            && (dead.Count == 0 || dead.Concat(levelState.GetStickmenByState(StickmanState.OnSlot)).Any(stickman => FrontmostTargetFor(stickman) != null)),
        _ => true,
    };

    /// Extra time counts only if the time has run out.
    public void HandleKeepPlaying(float extraSeconds)
    {
        if (levelState.GetStickmanCountByState(StickmanState.Dead) > 0)
            MakeSpace();

        if (timer.IsTimerExpired)
            timer.AddTime(extraSeconds);

        // Asked last, because the search has to see the board as the steps above leave it.
        if (!levelState.HasPossibleMove())
            noPossibleMove.Handle();
    }

    private void MakeSpace()
    {
        // With slots holding 5, 3 and 1 people, those with 5 and 3 are tried. They come before the
        // dead, so people in these slots have first choice of the free places.
        var fullest = levelState.AllSlots.Where(static slot => !slot.IsEmpty).OrderByDescending(static slot => slot.OccupiedCount);
        foreach (var slot in fullest.Take(MaxSlotsToEmpty).ToArray())
            Empty(slot);

        foreach (var stickman in levelState.GetStickmenByState(StickmanState.Dead))
        {
            // Whoever finds no place is left dead.
            if (FrontmostTargetFor(stickman) is not { } target)
                continue;

            stickman.Revive();
            stickman.SetState(StickmanState.GoingToTarget);
            target.AcceptStickman(stickman);
            OnReviveStickmanToTarget?.Invoke(stickman, target);
        }
    }

    private void Empty(Slot slot)
    {
        foreach (var point in slot.Points)
        {
            // Anybody not yet settled on the slot, or without an open target of their colour,
            // keeps their point.
            if (point.OccupyingStickman is not { State: StickmanState.OnSlot } stickman || FrontmostTargetFor(stickman) is not { } target)
                continue;

            point.ClearOccupyingStickman();
            stickman.SetState(StickmanState.AwaitingTargeting);
            targeting.AssignToTarget(stickman, target, immediate: true);
        }

        // Closes the gaps left by those who went. The colour goes only with the last person.
        slot.CompactSlotPoints();
        slot.UpdateCountText();
        if (slot.IsEmpty)
            slot.ClearColor();
    }

    private Target? FrontmostTargetFor(Stickman stickman)
    {
        var color = stickman.ColorProperty.GetColor();
        // The lowest row is the front; in a tie the earlier column wins, and without a match the
        // result is null.
        return levelState.TargetColumns
            .SelectMany(static column => column)
            .Where(target => target.IsColor(color) && !target.IsFullyAssigned)
            .MinBy(static target => target.Row);
    }
}
