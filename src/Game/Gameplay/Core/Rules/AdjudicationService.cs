namespace Scurry.Game.Gameplay;

public interface IAdjudicationService
{
    /// Null while the level goes on.
    AdjudicationResult? Adjudicate(bool boardSettled, bool hasGoingToDeath);
}

/// Says each frame whether the level is won or lost. Whether anybody can still move is costly to find out, so it
/// is looked up again only after the board has changed.
public sealed class AdjudicationService : IAdjudicationService, IDisposable
{
    private readonly ILevelStateQuery _levelState;
    private readonly ObstacleServiceRegistry? _obstacles;
    private readonly IDisposable[] _listening;
    private bool _bombExploded;
    private bool _timerExpired;
    private bool _isDirty = true;
    private bool _hasPossibleMove = true;

    public AdjudicationService(ILevelStateQuery levelState, ObstacleServiceRegistry? obstacles)
    {
        _levelState = levelState;
        _obstacles = obstacles;
        _listening =
        [
            GameEvents.OnBombExpired.Listen(() => _bombExploded = true),
            GameEvents.OnTimerExpired.Listen(() => _timerExpired = true),
            GameEvents.OnKeepPlaying.Listen(OnKeepPlaying),
            GameEvents.OnPortalAcceptStickmen.Listen(MarkDirty),
            GameEvents.OnStickmanJumpedIntoPortal.Listen(MarkDirty),
            GameEvents.OnBoardChanged.Listen(MarkDirty),
            GameEvents.OnStickmanPickedByUfo.Listen(MarkDirty),
        ];
    }

    public void Dispose()
    {
        foreach (var listening in _listening)
            listening.Dispose();
    }

    public void MarkDirty() => _isDirty = true;

    public AdjudicationResult? Adjudicate(bool boardSettled, bool hasGoingToDeath)
    {
        if (_levelState.AreAllTargetsFilled)
            return MakeResult(AdjudicationResultType.Success);

        if (hasGoingToDeath)
            return MakeResult(AdjudicationResultType.OutOfSpaceFail);

        if (_obstacles?.CheckForFails() is { } fail)
            return fail;

        if (_bombExploded)
            return MakeResult(AdjudicationResultType.BombExpiredFail);

        if (_timerExpired)
            return MakeResult(AdjudicationResultType.TimerExpiredFail);

        if (boardSettled && !IsAnybodyInTransit && !HasPossibleMove())
            return MakeResult(AdjudicationResultType.NoPossibleMoveFail);

        return null;
    }

    /// People in a hole or in the UFO neither stand on the board nor move, yet they still have a place to go to.
    private bool IsAnybodyInTransit => _levelState.GetStickmanCountByState(StickmanState.AwaitingTargeting) > 0;

    private bool HasPossibleMove()
    {
        if (!_isDirty)
            return _hasPossibleMove;

        bool before = _hasPossibleMove;
        _hasPossibleMove = _levelState.HasPossibleMove() || _levelState.GetStickmanCountByState(StickmanState.Idle) == 0;
        _isDirty = false;
        if (_hasPossibleMove != before)
            GameEvents.OnNoPossibleMoveStateChanged.Raise(!_hasPossibleMove);

        return _hasPossibleMove;
    }

    private AdjudicationResult MakeResult(AdjudicationResultType type) => new(type)
    {
        MoveCount = _levelState.MoveCount,
        RemainingStickmanCount = _levelState.GetStickmanCountByState(StickmanState.Idle),
    };

    private void OnKeepPlaying()
    {
        _bombExploded = false;
        _timerExpired = false;
        MarkDirty();
    }
}
