namespace Scurry.Game.Gameplay;

public enum GameState
{
    NotStarted,
    Playing,

    /// A move is under way that will lose the level; the board takes no more taps.
    StopInput,

    /// Won or lost: the last runners are still on their way.
    AwaitingCompletion,
    GameOver,
}

public enum StickmanState
{
    /// Standing on the board.
    Idle,
    GoingToHole,

    /// In the hole, or lifted off the board, with no destination yet.
    AwaitingTargeting,
    GoingToDeath,
    GoingToTarget,
    GoingToSlot,
    OnSlot,
    Dead,
    Finished,

    /// In the hole, until the rest of the group has come.
    AwaitingGroup,
    InContainer,
}
