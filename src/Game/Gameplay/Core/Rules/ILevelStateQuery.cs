namespace Scurry.Game.Gameplay;

/// Everything that can be asked about the level being played. Lists named Get... are fresh ones: states may
/// change while they are walked.
public interface ILevelStateQuery
{
    IReadOnlyList<Stickman> AllStickmen { get; }

    List<Stickman> GetStickmenByState(StickmanState state);

    List<Stickman> GetStickmenByColor(ColorType color);

    List<Stickman> GetAvailableStickmen();

    int GetStickmanCountByState(StickmanState state);

    /// People inside a hole do not count as moving.
    (bool Moving, bool GoingToDeath) GetMovementStatus();

    IReadOnlyList<Obstacle> AllObstacles { get; }

    /// Something is about to change the board or to let others move, a rope to pull somebody along, or people still
    /// fly from a blast.
    bool IsBoardBusy { get; }

    IReadOnlyList<Portal> AllPortals { get; }

    List<Portal> GetAcceptingPortals();

    IReadOnlyList<IReadOnlyList<Target>> TargetColumns { get; }

    int GetTotalRemainingTargetCapacity();

    bool AreAllTargetsFilled { get; }

    List<Slot> AllSlots { get; }

    List<Slot> GetAvailableSlots();

    List<Slot> GetSlotsByColor(ColorType color);

    int GetTotalAvailableSlotPoints();

    IReadOnlyList<StickmanGroup> AllStickmanGroups { get; }

    /// Searches the board, so ask only after it has changed.
    bool HasPossibleMove();

    bool HasReachableSuitableStickmen(Portal portal);

    int MoveCount { get; }

    /// The last move was one of a rainbow hole: countdowns stand still.
    bool IsRainbowMove { get; }
}
