namespace Scurry.Game.Gameplay;

public interface IAdjudicationService
{
    /// Null while the level goes on.
    AdjudicationResult? Adjudicate(bool boardSettled, bool hasGoingToDeath);
}

/// Says each frame whether the level is won or lost. Whether anybody can still move is costly to find out, so it
/// is looked up again only when everybody has come to rest or the board has changed.
public sealed class AdjudicationService : IAdjudicationService, IDisposable
{
    private const int Never = -1;

    private readonly ILevelStateQuery _levelState;
    private readonly GridSystem _grid;
    private readonly IDisposable[] _listening;
    private bool _dynamiteExploded;
    private bool _bombExploded;
    private bool _timerExpired;
    private int _lookedUpAt = Never;
    private bool _hasPossibleMove = true;

    public AdjudicationService(ILevelStateQuery levelState, GridSystem grid)
    {
        _levelState = levelState;
        _grid = grid;
        _listening =
        [
            GameEvents.OnDynamiteExpired.Listen(() => _dynamiteExploded = true),
            GameEvents.OnBombExpired.Listen(() => _bombExploded = true),
            GameEvents.OnTimerExpired.Listen(() => _timerExpired = true),
            GameEvents.OnKeepPlaying.Listen(OnKeepPlaying),
        ];
    }

    public void Dispose()
    {
        foreach (var listening in _listening)
            listening.Dispose();
    }

    public AdjudicationResult? Adjudicate(bool boardSettled, bool hasGoingToDeath)
    {
        if (_levelState.AreAllTargetsFilled)
            return MakeResult(AdjudicationResultType.Success);

        if (hasGoingToDeath)
            return MakeResult(AdjudicationResultType.OutOfSpaceFail);

        if (_dynamiteExploded)
            return MakeResult(AdjudicationResultType.DynamiteExpiredFail);

        if (_bombExploded)
            return MakeResult(AdjudicationResultType.BombExpiredFail);

        if (_timerExpired)
            return MakeResult(AdjudicationResultType.TimerExpiredFail);

        if (!boardSettled || IsAnybodyInTransit)
            _lookedUpAt = Never;
        else if (!HasPossibleMove())
            return MakeResult(AdjudicationResultType.NoPossibleMoveFail);

        return null;
    }

    /// People in a hole or in the UFO neither stand on the board nor move, yet they still have a place to go to.
    private bool IsAnybodyInTransit => _levelState.GetStickmanCountByState(StickmanState.AwaitingTargeting) > 0;

    private bool HasPossibleMove()
    {
        if (_lookedUpAt == _grid.Changes)
            return _hasPossibleMove;

        bool before = _hasPossibleMove;
        _hasPossibleMove = _levelState.HasPossibleMove() || _levelState.AllStickmen.All(static stickman => stickman.HasLeft);
        _lookedUpAt = _grid.Changes;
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
        _dynamiteExploded = false;
        _bombExploded = false;
        _timerExpired = false;
        _lookedUpAt = Never;
    }
}
