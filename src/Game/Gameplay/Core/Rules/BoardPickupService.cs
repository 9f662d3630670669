/*
 * Both pickups detach the person first, then let targeting choose the target, and raise their
 * events last.
 */
namespace Scurry.Game.Gameplay;

/// Takes people off the board without a hole.
public sealed class BoardPickupService(GridSystem grid, ITargetingService targeting)
{
    public void DetachFromBoard(Stickman stickman)
    {
        // The group and the listeners are told after the grid and the state have changed. While
        // the state is AwaitingTargeting, AdjudicationService does not look for possible moves.
        grid.RemoveItem(stickman);
        stickman.SetState(StickmanState.AwaitingTargeting);
        stickman.LetTapsThrough();
        stickman.Group?.OnStickmanPickedByUfo(stickman);
        GameEvents.OnStickmanPickedByUfo.Raise(stickman);
    }

    /// Makes them drop in from above their target.
    public void PickupAndSend(Stickman stickman)
    {
        DetachFromBoard(stickman);
        targeting.AssignToClosestTarget(stickman);
        GameEvents.OnBoardPickupCompleted.Raise();
        GameEvents.OnPeopleLeft.Raise();
    }

    public void PickupAndJumpToTarget(Stickman stickman)
    {
        DetachFromBoard(stickman);
        targeting.JumpToClosestTarget(stickman);
        GameEvents.OnBoardPickupCompleted.Raise();
        GameEvents.OnPeopleLeft.Raise();
    }
}
