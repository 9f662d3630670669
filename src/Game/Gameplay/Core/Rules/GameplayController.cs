/*
 * Runs one level from setup to result. Initialize builds the services, and OnFrame then ticks
 * clock, movement, targeting and Homecoming before it asks for a verdict. A verdict is kept in
 * _pendingResult while the state is AwaitingCompletion, and Finish announces it once nobody moves,
 * or starts another rescue instead. State changes go through SetState, which is how the timer
 * learns to start and stop; only the reset in Initialize sets the state directly. KeepPlaying
 * leads from GameOver back to Playing.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One level from the first tap to its result.
public sealed partial class GameplayController : Component, IGroupSelectionProvider
{
    /// More than any board needs, unless its obstacles undo each rescue for ever.
    private const int MostRescues = 20;

    private Homecoming? _homecoming;
    private AdjudicationService? _adjudication;
    private KeepPlayingService _keepPlaying = null!;
    private FailPrediction _prediction = null!;
    private InputHandler _input = null!;
    private LevelHost _host = null!;
    /// <summary>
    /// Set as soon as the verdict falls, but shown through Result only in GameOver, when the last
    /// runners are in.
    /// </summary>
    private AdjudicationResult? _pendingResult;
    private int _initialTotalCapacity;
    private int _totalArrivedCount;
    /// <summary>
    /// The move count when the player last chose to go on. While null it equals no count, so no
    /// rescue follows by itself.
    /// </summary>
    private int? _rescuedAtMove;
    /// <summary>
    /// Filled up by KeepPlaying; each rescue that Finish starts by itself takes one.
    /// </summary>
    private int _rescuesLeft;

    public event Action<GameState, GameState>? OnGameStateChanged;

    public GameState State { get; private set; }

    public GridSystem Grid { get; private set; } = null!;

    public TargetSystem TargetSystem { get; private set; } = null!;

    public SlotSystem SlotSystem { get; private set; } = null!;

    public LevelStateQuery LevelStateQuery { get; private set; } = null!;

    public IPathfindingService Pathfinding { get; private set; } = null!;

    public ITargetingService TargetingService { get; private set; } = null!;

    public MovementService Movement { get; private set; } = null!;

    public BoardPickupService BoardPickup { get; private set; } = null!;

    public GameplayTimerManager TimerManager { get; private set; } = null!;

    /// Null where only a board is played, without the rest of the game.
    public BoosterManager? Boosters => _host.Boosters;

    /// How the level ended, once it has.
    public AdjudicationResult? Result => State == GameState.GameOver ? _pendingResult : null;

    /// Everybody stands, sits or is gone, and nothing is left to be decided.
    public bool IsSettled
    {
        get
        {
            if (State == GameState.AwaitingCompletion || TargetSystem.DebugIsSliding || LevelStateQuery.IsBoardBusy)
                return false;

            foreach (var stickman in LevelStateQuery.AllStickmen)
            {
                // Somebody waiting in a hole, as AwaitingGroup or AwaitingTargeting, keeps the
                // level unsettled, although they do not count as moving.
                if (stickman.State is not (StickmanState.Idle or StickmanState.InContainer or StickmanState.OnSlot or StickmanState.Finished or StickmanState.Dead))
                    return false;
            }

            return true;
        }
    }

    /// Lost so far; playing on does not forget it.
    public int FailCount { get; private set; }

    /// How much of all targets is still empty, in percent.
    public double FailRemainingPercentage =>
        _initialTotalCapacity == 0 ? 0 : 100.0 * (_initialTotalCapacity - _totalArrivedCount) / _initialTotalCapacity;

    /// Board, targets and slots stand; the objects are not registered yet.
    public void Initialize(GridSystem grid, TargetSystem targetSystem, SlotSystem slotSystem, InputHandler input, LevelHost host)
    {
        // Has to come before the fields are replaced, since it takes the handlers off the old
        // input and timer.
        Cleanup();
        (Grid, TargetSystem, SlotSystem, _input, _host) = (grid, targetSystem, slotSystem, input, host);
        _pendingResult = null;
        _rescuedAtMove = null;
        State = GameState.NotStarted;
        FailCount = 0;
        // Summed once, as the measure for FailRemainingPercentage. With room for 9 and 6 arrived,
        // that gives 100 * (9 - 6) / 9, about 33.3.
        _initialTotalCapacity = targetSystem.Columns.Sum(static column => column.Sum(static target => target.Capacity));
        _totalArrivedCount = 0;

        // The order follows what each service is given: the query takes Pathfinding, BoardPickup
        // takes TargetingService, and KeepPlayingService takes most of the others.
        Pathfinding = new PathfindingService(grid);
        LevelStateQuery = new LevelStateQuery(targetSystem, slotSystem, Pathfinding);
        Movement = new MovementService(grid);
        TargetingService = new TargetingService(targetSystem, slotSystem, host.ReroutesWalkers);
        BoardPickup = new BoardPickupService(grid, TargetingService);
        TimerManager = new GameplayTimerManager(host.Clock, host.TimeLimit);
        OnGameStateChanged += TimerManager.HandleGameStateChanged;
        _adjudication = new AdjudicationService(LevelStateQuery, grid);
        _prediction = new FailPrediction(LevelStateQuery, targetSystem, slotSystem);
        // Gets the controller itself, so it is made after the services that it can reach through
        // it.
        _homecoming = new Homecoming(this);
        _homecoming.Begin();
        _keepPlaying = new KeepPlayingService(LevelStateQuery, TargetingService, TimerManager,
            new NoPossibleMoveHandler(LevelStateQuery, grid, BoardPickup));
        _keepPlaying.OnReviveStickmanToTarget += _homecoming.OnRevivedToTarget;
        host.OnBegun();
        LevelStateQuery.MoveCounted += host.OnMoved;

        input.OnHoleClicked += HandleHoleClicked;
        input.OnStickmanClicked += HandleStickmanClicked;
        input.OnEmptyClicked += HandleEmptyClicked;
    }

    /// Goes on after a lost level, with so many seconds more if the time had run out.
    public void KeepPlaying(float? timerSeconds = null)
    {
        if (State != GameState.GameOver)
        {
            Log.Warning("[GameplayController] Keep playing only works when the game is over");
            return;
        }

        Log.Info("[GameplayController] Keep playing");
        (_rescuedAtMove, _rescuesLeft) = (LevelStateQuery.MoveCount, MostRescues);
        Rescue(timerSeconds);
    }

    public void DebugWin() => DebugEnd(AdjudicationResultType.Success);

    public void DebugFail(AdjudicationResultType failType) => DebugEnd(failType);

    /// The doomed ones found a place after all.
    public void ResumeInput()
    {
        // Lifts only the block of a predicted loss. In any other state the call does nothing, so
        // it cannot reopen a level that is already decided.
        if (State == GameState.StopInput)
            SetState(GameState.Playing);
    }

    private void Rescue(float? timerSeconds = null)
    {
        // The order counts. The death queue is emptied before anybody is revived, and
        // HandleKeepPlaying reads IsTimerExpired, which the change to Playing then clears. That
        // change also restarts the clock, so an empty board has to stop it again at the end.
        _homecoming!.ClearDeathQueue();
        _keepPlaying.HandleKeepPlaying(timerSeconds ?? _host.ExtraSeconds);
        GameEvents.OnKeepPlaying.Raise();
        SetState(GameState.Playing);
        StopTimerOnEmptyBoard();
    }

    /// The rescue may bring up others who are stuck as well. Until the next move that is not the player's doing.
    private bool IsRescueUnfinished(AdjudicationResult result) => LevelStateQuery.MoveCount == _rescuedAtMove
        && result.ResultType is AdjudicationResultType.NoPossibleMoveFail or AdjudicationResultType.OutOfSpaceFail;

    protected override void OnCreated()
    {
        Listen(GameEvents.OnStickmanCollected, () => _totalArrivedCount++);
        Listen(GameEvents.OnStickmanPickedByUfo, OnStickmanPickedUp);
    }

    protected override void OnFrame()
    {
        // No adjudication means that no level is set up, or that it has been cleaned up.
        if (_adjudication == null || State == GameState.GameOver)
            return;

        float delta = Time.Delta;
        TimerManager.Tick(delta);
        Movement.Tick(delta);
        TargetingService.ProcessQueue(delta);
        _homecoming!.Tick(delta);
        if (State is GameState.Playing or GameState.StopInput)
            Adjudicate(_adjudication);

        // Not an else: a verdict reached just above can finish in the same frame if nobody is
        // moving.
        if (State == GameState.AwaitingCompletion && !LevelStateQuery.GetMovementStatus().Moving)
            Finish();
    }

    protected override void OnDestroyed() => Cleanup();

    private void Adjudicate(AdjudicationService adjudication)
    {
        // Done before the status is read, so that anybody who now leaves a slot counts as moving
        // and the board is not judged as settled.
        TargetingService.RerouteSlotStickmen();
        var (moving, goingToDeath) = LevelStateQuery.GetMovementStatus();
        if (adjudication.Adjudicate(boardSettled: !moving && !TargetSystem.DebugIsSliding, goingToDeath) is not { } result)
            return;

        Log.Info($"[GameplayController] Adjudication result: {result.ResultType}. Stopping input");
        // Stored before the state changes. From then on OnFrame no longer adjudicates, so a later
        // verdict cannot replace this one.
        _pendingResult = result;
        SetState(GameState.AwaitingCompletion);
    }

    private void Finish()
    {
        var result = _pendingResult!;
        Boosters?.CancelActiveBooster();
        // Set even if a rescue follows, because the timer resets itself only on the way from
        // GameOver to Playing.
        SetState(GameState.GameOver);
        bool isUnfinished = IsRescueUnfinished(result), canHelp = _keepPlaying.CanHelp(result.ResultType);
        // The count goes down only when the first two conditions hold. From 20 it allows twenty
        // rescues; the next check sees 0 and the loss is announced. A rescue started here raises
        // no OnGameOver and does not add to FailCount.
        if (isUnfinished && canHelp && _rescuesLeft-- > 0)
        {
            Log.Info($"[GameplayController] {result.ResultType} without a move: the rescue goes on");
            Rescue();
            return;
        }

        Log.Info($"[GameplayController] All movements complete. Final result: {result.ResultType}");
        if (!result.IsSuccess)
        {
            FailCount++;
            // Stored back as well, so that Result and the listeners get the same answer. Somebody
            // still stuck after all the rescues is not offered another.
            _pendingResult = result = result with { CanGoOn = canHelp && !isUnfinished };
        }

        GameEvents.OnGameOver.Raise(result);
        if (result.IsSuccess)
        {
            GameEvents.OnGameSuccess.Raise(result);
            _host.OnWon(this, result);
        }
        else
        {
            GameEvents.OnGameFail.Raise(result);
            _host.OnLost(this, result);
        }
    }

    private void DebugEnd(AdjudicationResultType type)
    {
        // A win stays a win, but a level that is lost or still running can be ended this way.
        if (Result is { IsSuccess: true })
            return;

        // Without this, Finish might start a rescue instead of ending the level.
        _rescuedAtMove = null;
        _pendingResult = new AdjudicationResult(type);
        Finish();
    }

    private void Cleanup()
    {
        // The adjudication doubles as the mark of a level that is set up, so a second call, or one
        // before any Initialize, does nothing.
        if (_adjudication == null)
            return;

        _adjudication.Dispose();
        _adjudication = null;
        OnGameStateChanged -= TimerManager.HandleGameStateChanged;
        TimerManager.Dispose();
        _homecoming!.End();
        TargetingService.Dispose();
        _input.OnHoleClicked -= HandleHoleClicked;
        _input.OnStickmanClicked -= HandleStickmanClicked;
        _input.OnEmptyClicked -= HandleEmptyClicked;
    }

    /// A UFO may come before the first tap, and win the level by itself.
    private void OnStickmanPickedUp()
    {
        if (State == GameState.NotStarted)
            SetState(GameState.Playing);

        StopTimerOnEmptyBoard();
    }

    private void SetState(GameState state)
    {
        // Setting the same state again tells nobody, so the timer is not started twice.
        if (State == state)
            return;

        var old = State;
        // Changed before the event, so listeners who read State see the new one; the old one comes
        // as an argument.
        State = state;
        OnGameStateChanged?.Invoke(old, state);
    }
}
