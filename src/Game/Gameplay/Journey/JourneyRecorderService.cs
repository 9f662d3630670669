/*
 * Keeps one live JourneySession and fills it from the game's own events. StartSession creates the
 * session and hooks the listeners; the handlers turn what happened into a JourneyEvent, which
 * RecordEvent stamps and appends. A win or a declined rescue leads to EndSession, which unhooks
 * everything and hands the session to JourneyStorage. A loss only updates the counts, because the
 * session stays open for a rescue. All of this rests on CurrentSession: while it is null,
 * RecordEvent and EndSession do nothing.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay.Journey;

public interface IJourneyRecorder
{
    bool IsRecording { get; }

    void StartSession(StartSnapshot snapshot);

    void RecordEvent(JourneyEvent journeyEvent);

    void EndSession(LevelResult result, int moveCount, int failCount);

    void DiscardSession();
}

/// Records each level that is played, while remote values ask for recordings.
public sealed class JourneyRecorderService : IJourneyRecorder
{
    private const string LogTag = "[JourneyRecorder]";

    private static readonly PerGame<JourneyRecorderService> _instance = new(static () => new JourneyRecorderService());
    private static readonly PerGame<bool> _isPlaybackActive = new(static () => false);

    private readonly List<IDisposable> _listening = [];
    /// <summary>
    /// Kept so that UnsubscribeAll lets go of the very objects that were hooked, whatever the scene
    /// or the locator holds by then.
    /// </summary>
    private InputHandler? _hookedInput;
    private BoosterManager? _hookedBooster;
    private double _start;

    /// Lost, and the player has not gone on since.
    private bool _isLost;

    private JourneyRecorderService()
    {
    }

    public static JourneyRecorderService Instance => _instance.Value;

    /// A recording is being played back.
    public static bool IsPlaybackActive
    {
        get => _isPlaybackActive.Value;
        set => _isPlaybackActive.Value = value;
    }

    /// <summary>
    /// StartSession doesn't ask this itself, so its caller has to. A keep count of 0 or less means
    /// no recording.
    /// </summary>
    public static bool IsRecordingEnabled => !IsPlaybackActive && GetKeepCount() > 0;

    public bool IsRecording => CurrentSession != null;

    public JourneySession? CurrentSession { get; private set; }

    /// In the game's time: a game that stood still for a moment, or runs faster, gives the same recording.
    public long CurrentElapsedMs => IsRecording ? (long)Math.Round((Time.Now - _start) * 1000) : 0;

    public static int GetKeepCount() => GameInstaller.HasStarted ? ServiceLocator.DataManager.JsonController.journeyRecorderKeepCount : 0;

    public void StartSession(StartSnapshot snapshot)
    {
        // The counts are those of the last loss, or 0. EndSession also turns even steps off, so it
        // has to run before they are turned on below.
        if (CurrentSession is { } live)
        {
            Log.Warning($"{LogTag} StartSession called while a session was live — flushing previous as Fail.");
            EndSession(LevelResult.Fail, live.MoveCount, live.FailCount);
        }

        CurrentSession = new JourneySession
        {
            SessionId = Guid.NewGuid().ToString("N"),
            CreatedAtUtc = SnapshotBuilder.Now,
            Snapshot = snapshot,
        };
        // Must be set before the first RecordEvent, which measures from it; the start event then
        // stands at about 0 ms.
        _start = Time.Now;
        _isLost = false;
        GameLoop.Current.HasEvenSteps = true;
        RecordEvent(new LevelStartEvent { Snapshot = snapshot });
        SubscribeAll();
        Log.Info($"{LogTag} Session started for level {snapshot.LevelId} (id={CurrentSession.SessionId[..8]}).");
    }

    public void RecordEvent(JourneyEvent journeyEvent)
    {
        if (CurrentSession == null)
            return;

        journeyEvent.ElapsedMs = CurrentElapsedMs;
        CurrentSession.Events.Add(journeyEvent);
    }

    public void EndSession(LevelResult result, int moveCount, int failCount)
    {
        if (CurrentSession is not { } session)
            return;

        (session.Result, session.MoveCount, session.FailCount) = (result, moveCount, failCount);
        // Read while the session is live, since CurrentElapsedMs is 0 without one. For the same
        // reason the end event has to be added before DiscardSession.
        session.DurationMs = CurrentElapsedMs;
        RecordEvent(new LevelEndEvent { Result = result, MoveCount = moveCount, FailCount = failCount });
        DiscardSession();

        JourneyStorage.Trim(session);
        JourneyStorage.Save(session);
        // Runs after Save, so the new file counts among those kept: with 5, it and four older ones
        // stay. A negative count falls back to DefaultKeepCount.
        JourneyStorage.EnforceRetention(GetKeepCount());
        Log.Info($"{LogTag} Session ended: {result} in {session.DurationMs}ms, {session.Events.Count} events.");
    }

    public void DiscardSession()
    {
        UnsubscribeAll();
        CurrentSession = null;
        GameLoop.Current.HasEvenSteps = false;
    }

    private void SubscribeAll()
    {
        _hookedInput = GameLoop.Current.Scenes.First<InputHandler>();
        if (_hookedInput == null)
        {
            Log.Warning($"{LogTag} InputHandler not found at StartSession — taps will not be recorded.");
        }
        else
        {
            _hookedInput.OnHoleClicked += HandleHoleClicked;
            _hookedInput.OnStickmanClicked += HandleStickmanClicked;
            _hookedInput.OnEmptyClicked += HandleEmptyClicked;
            _hookedInput.Destroyed += HandleLevelLeft;
        }

        _hookedBooster = ServiceLocator.BoosterManager;
        _hookedBooster.OnBoosterUsed += HandleBoosterUsed;
        _hookedBooster.OnBoosterCompleted += HandleBoosterCompleted;
        _listening.Add(ServiceLocator.RainbowOrbManager.OnCalled.Listen(HandleOrbCalled));
        _listening.Add(GameEvents.OnKeepPlaying.Listen(HandleKeepPlayingAccepted));
        _listening.Add(GameEvents.OnKeepPlayingRejected.Listen(HandleKeepPlayingRejected));
        _listening.Add(GameEvents.OnGameSuccess.Listen(HandleGameSuccess));
        _listening.Add(GameEvents.OnGameFail.Listen(HandleGameFail));
    }

    private void UnsubscribeAll()
    {
        if (_hookedInput != null)
        {
            _hookedInput.OnHoleClicked -= HandleHoleClicked;
            _hookedInput.OnStickmanClicked -= HandleStickmanClicked;
            _hookedInput.OnEmptyClicked -= HandleEmptyClicked;
            _hookedInput.Destroyed -= HandleLevelLeft;
        }

        if (_hookedBooster != null)
        {
            _hookedBooster.OnBoosterUsed -= HandleBoosterUsed;
            _hookedBooster.OnBoosterCompleted -= HandleBoosterCompleted;
        }

        (_hookedInput, _hookedBooster) = (null, null);
        _listening.ForEach(static listening => listening.Dispose());
        _listening.Clear();
    }

    /// The recording is kept until the next level starts, but the menu needs no even steps.
    private static void HandleLevelLeft() => GameLoop.Current.HasEvenSteps = false;

    /// <summary>
    /// Playback finds the hole again by its cell; the name matters there only for the orb.
    /// </summary>
    private void HandleHoleClicked(Portal hole) =>
        RecordEvent(new TapPortalEvent { GridPos = hole.GridPosition, ObjectName = hole.Name });

    private void HandleOrbCalled() =>
        RecordEvent(new TapPortalEvent { GridPos = new(-1, -1), ObjectName = TapPortalEvent.RainbowOrb });

    private void HandleStickmanClicked(Stickman stickman) => RecordEvent(new TapStickmanEvent
    {
        GridPos = stickman.GridPosition,
        Color = stickman.ColorProperty.GetColor(),
        ObjectName = stickman.Name,
    });

    private void HandleEmptyClicked() => RecordEvent(new TapEmptyEvent());

    private void HandleBoosterUsed(BoosterType type) => RecordEvent(new BoosterActivatedEvent { BoosterType = type });

    /// <summary>
    /// Its time matters to playback: when the next event is a tap with the same ElapsedMs, that tap
    /// is taken to have used the booster up; otherwise playback cancels the booster.
    /// </summary>
    private void HandleBoosterCompleted() => RecordEvent(new BoosterCompletedEvent());

    /// A rescue may go on by itself when it brings up others who are stuck. That is no decision of the player's.
    private void HandleKeepPlayingAccepted()
    {
        // A loss must have come first. The flag is cleared either way, so one loss gives at most
        // one accepted event.
        if (_isLost)
            RecordEvent(new KeepPlayingAcceptedEvent());

        _isLost = false;
    }

    private void HandleKeepPlayingRejected()
    {
        // Recorded first, because EndSession clears the session and later events would be dropped.
        // The handlers are hooked only after CurrentSession is set, and unhooked before it is
        // cleared, so it isn't null here.
        RecordEvent(new KeepPlayingRejectedEvent());
        EndSession(LevelResult.Fail, CurrentSession!.MoveCount, CurrentSession.FailCount);
    }

    /// <summary>
    /// FailCount holds the losses that came before: two losses with rescues and then a win are
    /// saved as Win with a FailCount of 2.
    /// </summary>
    private void HandleGameSuccess(AdjudicationResult result) =>
        EndSession(LevelResult.Win, result.MoveCount, CurrentSession!.FailCount);

    /// The player may still go on.
    private void HandleGameFail(AdjudicationResult result)
    {
        // The session stays open. The counts are stored now because a rejection, or a new
        // StartSession, passes them on to EndSession.
        _isLost = true;
        CurrentSession!.MoveCount = result.MoveCount;
        CurrentSession.FailCount++;
    }
}
