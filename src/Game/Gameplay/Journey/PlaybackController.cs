using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Screens;

namespace Scurry.Game.Gameplay.Journey;

/// Plays a recording in the real level, at its own pace. All of it happens to a copy of the player's record, which is
/// never saved: however the replay ends, the player has what they had.
public sealed class PlaybackController : Component
{
    private const string LogTag = "[JourneyPlayback]";

    /// How long a level may take to come to what the recording says has happened.
    private const float Patience = 15;

    private static readonly PerGame<PlaybackController?> _current = new(static () => null);

    private readonly IJourneyInputSource _source;
    private readonly bool _isReplay;
    private IDisposable? _loading;
    private RarodoSaveData? _ownRecord;
    private InputHandler? _input;
    private GameplayController? _game;
    private ReplayBar? _bar;
    private double _start;
    private float _waited;
    private LevelResult _recorded;

    private PlaybackController(IJourneyInputSource source)
    {
        _source = source;
        _isReplay = source.HasNext;
    }

    /// How the replayed level ended, and after how many moves; unknown until then, and where it went another way.
    public LevelResult Result { get; private set; }

    public int MoveCount { get; private set; }

    private static DataManager Data => ServiceLocator.DataManager;

    private static RainbowOrbButtonView? Orb => GameLoop.Current.Scenes.First<RainbowOrbButtonView>();

    private bool IsLevelReady => _game != null;

    private long ElapsedMs => (long)Math.Round((Time.Now - _start) * 1000);

    /// Without the recorded state the level is played with what the player has now.
    public static PlaybackController Play(IJourneyInputSource source, bool restoreState = true)
    {
        _current.Value?.Object.Destroy();
        var controller = new PlaybackController(source) { Name = "JourneyPlaybackController" };
        _current.Value = controller;
        controller.Object.Parent = GameLoop.Current.Scenes.Kept;
        controller.Begin(restoreState).Forget();
        return controller;
    }

    /// Null when the file is no recording.
    public static PlaybackController? Play(string file) =>
        JourneyStorage.Load(file) is { } session ? Play(new RecordedJourneyInputSource(session)) : null;

    /// Each level that is launched asks whether it is the recorded one. Any other ends the replay.
    internal static bool IsLaunchingReplay()
    {
        if (_current.Value is { _loading: not null, IsLevelReady: false } launching)
            return launching._isReplay;

        _current.Value?.Object.Destroy();
        return false;
    }

    protected override void OnCreated() => GameLoop.Current.HandlingInput += Feed;

    protected override void OnDestroyed()
    {
        GameLoop.Current.HandlingInput -= Feed;
        _loading?.Dispose();
        RestoreLiveState();
    }

    private async Task Begin(bool restoreState)
    {
        if (_source.GetSnapshot() is not { } snapshot)
        {
            Log.Error($"{LogTag} No snapshot — aborting.");
            Object.Destroy();
            return;
        }

        // Another level may be on its way, or the menu.
        var launcher = ServiceLocator.GameLauncher;
        if (launcher.IsLaunching || Home.IsOpening)
            await Wait.Until(() => !launcher.IsLaunching && !Home.IsOpening, Lifetime);

        if (JourneyRecorderService.Instance.IsRecording)
        {
            Log.Info($"{LogTag} Discarding a live recorder session before replay.");
            JourneyRecorderService.Instance.DiscardSession();
        }

        LeaveLiveState();
        if (restoreState)
            SnapshotBuilder.ApplySnapshotForReplay(snapshot);

        launcher.LevelLoader.SetLevelTimer(-1);
        if (launcher.LevelLoader.GetCurrentLevelId() == snapshot.LevelId)
            launcher.LevelLoader.SetTimer();

        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        _loading = GameEvents.OnLevelLoaded.Listen(HandleLevelLoaded);
        Log.Info($"{LogTag} Launching level {snapshot.LevelId} for replay.");
        try
        {
            await launcher.LaunchGame(snapshot.LevelId);
        }
        finally
        {
            if (Exists && !IsLevelReady)
                Object.Destroy();
        }
    }

    /// From here on whatever the level does to the player's record happens to a copy, and nobody is told.
    private void LeaveLiveState()
    {
        // Whoever leaves a level of their own for a replay hasn't given it up.
        Data.PlayerSaveDataStorage.IsLevelBeingPlayed = false;
        Data.SaveStorage();

        _ownRecord = Data.PlayerSaveDataStorage;
        var copy = RecordText.Read(JsonConvert.SerializeObject(_ownRecord))!;
        copy.RainbowOrbInGameTutorial = true;
        copy.Record<BoosterRecord>("boosters").Presented = [.. Enum.GetValues<BoosterType>()];
        Data.PlayerSaveDataStorage = copy;
        JourneyRecorderService.IsPlaybackActive = Rarodo.IsSilent = true;
    }

    private void RestoreLiveState()
    {
        if (_current.Value == this)
            _current.Value = null;

        if (_ownRecord == null)
            return;

        InputHandler.IsBlocked = GameLoop.Current.HasEvenSteps = false;
        Data.PlayerSaveDataStorage = _ownRecord;
        _ownRecord = null;
        JourneyRecorderService.IsPlaybackActive = Rarodo.IsSilent = false;
        ServiceLocator.IAPManager.SetSystemsReady();
    }

    private void HandleLevelLoaded()
    {
        _loading!.Dispose();
        _input = GameLoop.Current.Scenes.First<InputHandler>();
        _game = GameLoop.Current.Scenes.First<GameplayController>();
        _game!.Destroyed += Finish;
        _start = Time.Now;
        if (!_isReplay)
            return;

        InputHandler.IsBlocked = GameLoop.Current.HasEvenSteps = true;
        _bar = new ReplayBar(Finish);
        new Canvas(ReplayBar.AboveAllScreens) { _bar }.Object.Parent = Object;
        Log.Info($"{LogTag} Playback timer started.");
    }

    /// Where the player's own taps come in, too.
    private void Feed()
    {
        if (!IsLevelReady)
            return;

        while (IsLevelReady && _source.Peek() is { } next && next.ElapsedMs <= ElapsedMs)
        {
            if (IsAhead(next))
                return;

            _waited = 0;
            _source.Consume();
            Dispatch(next);
        }

        if (IsLevelReady && !_source.HasNext && !IsAwaitingWin())
            Finish();
    }

    /// What the player answered to hasn't come here yet: people need a moment longer, or time had run out.
    private bool IsAhead(JourneyEvent next)
    {
        bool isDue = next switch
        {
            KeepPlayingAcceptedEvent or KeepPlayingRejectedEvent => _game!.State == GameState.GameOver,
            TapPortalEvent { ObjectName: TapPortalEvent.RainbowOrb } => Orb is { IsPressable: true },
            _ => true,
        };
        if (isDue || !HasPatience())
            return false;

        if (next is not TapPortalEvent && _game!.State == GameState.Playing && _game.IsSettled)
            GameEvents.OnTimerExpired.Raise();

        _start += Time.Delta;
        return true;
    }

    private bool IsAwaitingWin() => _recorded == LevelResult.Win && _game!.State != GameState.GameOver && HasPatience();

    private bool HasPatience() => (_waited += Time.Delta) < Patience;

    private void Dispatch(JourneyEvent journeyEvent)
    {
        switch (journeyEvent)
        {
            case TapEmptyEvent:
                _input!.Click(null);
                break;
            case TapPortalEvent { ObjectName: TapPortalEvent.RainbowOrb }:
                Orb?.Press();
                break;
            case TapPortalEvent tap:
                Tap("Portal", FindAt(_game!.LevelStateQuery.AllPortals, tap.GridPos), tap.GridPos);
                break;
            case TapStickmanEvent tap:
                Tap("Stickman", FindAt(_game!.LevelStateQuery.AllStickmen, tap.GridPos), tap.GridPos);
                break;
            case BoosterActivatedEvent booster:
                UseBooster(booster.BoosterType);
                break;
            case BoosterCompletedEvent when !IsUsedByNextTap(journeyEvent):
                _game!.Boosters!.CancelActiveBooster();
                break;
            case KeepPlayingAcceptedEvent:
                _game!.KeepPlaying();
                break;
            case KeepPlayingRejectedEvent:
                Log.Info($"{LogTag} Rejection reached; finishing replay.");
                Finish();
                break;
            case LevelEndEvent end:
                _recorded = end.Result;
                break;
        }
    }

    private static GridItem? FindAt(IEnumerable<GridItem> items, Vector2Int cell) => items.FirstOrDefault(item => item.Exists && item.GridPosition == cell);

    private void Tap(string kind, GridItem? hit, Vector2Int cell)
    {
        if (hit == null)
        {
            Log.Warning($"{LogTag} {kind} not found at {cell}");
            return;
        }

        _bar!.PointAt(hit is Portal hole ? hole.Look.Position : hit.Position);
        _input!.Click(hit);
    }

    /// The player may have bought it in the middle of the level.
    private void UseBooster(BoosterType type)
    {
        if (!Enum.IsDefined(type))
            return;

        var record = Data.PlayerSaveDataStorage;
        record.UfoBooster = Math.Max(1, record.UfoBooster);
        record.RainbowBooster = Math.Max(1, record.RainbowBooster);
        record.ExtraSlotBooster = Math.Max(1, record.ExtraSlotBooster);
        if (_game!.Boosters!.RequestUseBooster(type) is var answer and not BoosterRequestResult.Success)
            Log.Warning($"{LogTag} {type} could not be used: {answer}");
    }

    /// A tap that uses a booster up is recorded right after that; without one, the booster was put away by its button.
    private bool IsUsedByNextTap(JourneyEvent completed) =>
        _source.Peek() is TapPortalEvent or TapStickmanEvent or TapEmptyEvent && _source.Peek()!.ElapsedMs == completed.ElapsedMs;

    /// Also when somebody leaves the level in the middle of it.
    private void Finish()
    {
        if (_game is not { } game)
            return;

        if (game.Result is { } result)
            (Result, MoveCount) = (result.IsSuccess ? LevelResult.Win : LevelResult.Fail, result.MoveCount);

        _game = null;
        _bar?.Object.Destroy();
        RestoreLiveState();
        Log.Info($"{LogTag} Playback finished.");
        if (_isReplay && game.Exists)
            GoHome().Forget();
        else
            Object.Destroy();
    }

    private async Task GoHome()
    {
        if (_recorded == LevelResult.Win && Result != LevelResult.Win)
            Log.Warning($"{LogTag} The recorded level was won, and this one was not.");

        Notice.Show(Result switch
        {
            LevelResult.Win => $"The replay is over:\nwon after {MoveCount} moves.",
            LevelResult.Fail => $"The replay is over:\nlost after {MoveCount} moves.",
            _ => "The replay ended\nbefore the level did.",
        });
        await Home.Open();
        Object.Destroy();
    }
}
