namespace Scurry.Game.Gameplay;

public enum AdjudicationResultType
{
    Success,
    OutOfSpaceFail,
    NoPossibleMoveFail,
    DynamiteExpiredFail,
    BombExpiredFail,
    TimerExpiredFail,
}

/// How a level ended.
public sealed record AdjudicationResult(AdjudicationResultType ResultType)
{
    public int MoveCount { get; init; }

    /// People still standing on the board.
    public int RemainingStickmanCount { get; init; }

    /// False when nothing that the player could pay for would help.
    public bool CanGoOn { get; init; } = true;

    public bool IsSuccess => ResultType == AdjudicationResultType.Success;
}
