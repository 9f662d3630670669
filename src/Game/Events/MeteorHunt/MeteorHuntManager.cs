using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.MeteorHunt;

/// Begins a hunt every week, brings it the tokens that levels earn, and ends it.
public sealed class MeteorHuntManager : IManager, ILiveEvent
{
    private readonly MeteorHuntMediator _mediator = new();
    private MeteorHuntEventConfig _config = new();

    /// The place of a reward that the player has reached in the hunt.
    public Signal<int> OnRewardClaimed => _mediator.OnRewardThresholdReached;

    public bool IsReady => true;

    /// Leads the hunt that runs or waits to be ended.
    public MeteorHuntMediator? Mediator => IsFeatureEnabled && Hunt.CurrentEvent != null ? _mediator : null;

    public TimerMonitor TimerMonitor { get; } = new();

    public bool IsFeatureEnabled => _config.IsActive;

    public bool IsEventActive => Mediator != null && Hunt is { IsEventActive: true, IsCompleted: false };

    public bool IsActive => IsEventActive;

    public bool HasStreak => Hunt.ConsecutiveWins > 0;

    public Stake? AtStake => HasStreak ? new("Meteor Hunt multiplier", "comet", $"x{Math.Max(1, TokenMultiplier)}", IsMultiplier: true) : null;

    /// What the next win will bring.
    public int TokenMultiplier => TokenCalculator.CalculateTokens(Hunt.ConsecutiveWins + 1, Hunt.CurrentEvent?.TokenMultipliers);

    private MeteorHuntSaveData Hunt => _mediator.SaveData;

    private static int PlayerLevel => ServiceLocator.DataManager.level;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    /// A hunt that is switched on later waits for the next start of the game.
    public void Begin()
    {
        _config = MeteorHuntEventConfig.Read();
        if (!IsFeatureEnabled)
        {
            Log.Info("[MeteorHuntManager] Config not found or feature disabled");
            return;
        }

        _mediator.Stages = MeteorHuntStageConfig.Read();
        _mediator.OnCompleted.Listen(MeteorHuntTavrinEvents.MeteorHuntCompleted);
        TimerMonitor.OnTimerExpired.Listen(HandleTimerExpired);
        Resume();
        TryInitializeEvent();
        FlushPendingTokens("mh_boot_recovery");
        Log.Info("[MeteorHuntManager] Initialized successfully");
    }

    public bool CanJoinEvent(int playerLevel) => FindEvent(playerLevel) != null;

    /// The level from which on the player may take part in a hunt that can only be seen yet; 0 for none.
    public int GetNextEventEntranceLevel(int playerLevel) =>
        IsFeatureEnabled ? MeteorEventFactory.FindEventForReveal(_config.Events, ServerTimev2.NowUtc, playerLevel)?.EntranceLevel ?? 0 : 0;

    public void LevelWon(LevelWinData level)
    {
        if (!IsEventActive)
        {
            TryInitializeEvent();
            return;
        }

        Hunt.ConsecutiveWins++;
        int tokens = TokenCalculator.CalculateTokens(Hunt.ConsecutiveWins, Hunt.CurrentEvent!.TokenMultipliers);
        if (tokens > 0)
        {
            Hunt.PendingTokens += Math.Max(1, (int)Math.Round((double)(X2BonusService.GetMultiplier() * tokens)));
            Hunt.PendingTokensPreX2 += tokens;
            Log.Info($"[MeteorHuntManager] Buffered {tokens} tokens for {Hunt.ConsecutiveWins} consecutive wins");
        }

        _mediator.SaveProgress();
    }

    public void LevelLost()
    {
        if (Mediator == null)
            return;

        Hunt.ConsecutiveWins = 0;
        _mediator.SaveProgress();
    }

    /// Begins a hunt for whoever may take part and has none.
    public void TryInitializeEvent()
    {
        var now = ServerTimev2.NowUtc;
        bool isFree = Hunt.CurrentEvent == null || Hunt.IsCompleted && now > Hunt.EventEndTime;
        if (!isFree || FindEvent(PlayerLevel) is not { } hunt)
            return;

        if (!Utils.IsConnected())
        {
            Log.Info("[MeteorHuntManager] Cannot join new event while offline");
            return;
        }

        var (start, end) = MeteorEventDateUtils.CalculateEventWindow(hunt, now);
        Rarodo.SaveTogether(() =>
        {
            var record = new MeteorHuntSaveData { CurrentEventData = hunt };
            record.ResetForNewEvent(string.Create(CultureInfo.InvariantCulture, $"{hunt.EventName}_{start:ddMMyyyy}"), start, end);
            ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData = record;
            _mediator.LoadNewStage();
        });
        TimerMonitor.StartMonitoring(end);
        Log.Info($"[MeteorHuntManager] New event started: {hunt.EventName}");
        MeteorHuntTavrinEvents.MeteorHuntStarted();
    }

    /// What levels have earned can now be used.
    public int FlushPendingTokens(string source)
    {
        int amount = Hunt.PendingTokens;
        if (Mediator == null || amount <= 0)
            return 0;

        Hunt.PendingTokens = Hunt.PendingTokensPreX2 = 0;
        _mediator.AddTokens(amount);
        Log.Info($"[MeteorHuntManager] FlushPendingTokens({source}) drained {amount} tokens.");
        return amount;
    }

    /// The player has seen that everything is won.
    public void CompleteEvent()
    {
        Hunt.IsEventActive = false;
        _mediator.SaveProgress();
        MeteorHuntTavrinEvents.MeteorHuntCompleted();
    }

    /// Its time is over, and the player is done with it. The next one may begin at once.
    public void FinalizeExpiredEvent()
    {
        MeteorHuntTavrinEvents.MeteorHuntFinished();
        Hunt.EventID = "";
        _mediator.SaveProgress();
        Log.Info("[MeteorHuntManager] Event finalized");
        TryInitializeEvent();
    }

    private MeteorHuntEventData? FindEvent(int playerLevel) =>
        IsFeatureEnabled ? MeteorEventFactory.FindActiveEvent(_config.Events, ServerTimev2.NowUtc, playerLevel) : null;

    /// Goes on with the hunt of the last time.
    private void Resume()
    {
        if (Mediator == null)
            return;

        // The clock decides anew: it may have been wrong the last time.
        bool isOver = ServerTimev2.NowUtc > Hunt.EventEndTime;
        Hunt.IsEventActive = !isOver && !Hunt.IsCompleted;
        if (!isOver)
            TimerMonitor.StartMonitoring(Hunt.EventEndTime);

        // A board that was begun before the end is given up, unless something has been found on it.
        if (Hunt.CurrentStageSnapshot is not { IsWhole: true } || isOver && Hunt is { IsStageShuffled: true, PendingMatch: null })
            _mediator.LoadNewStage();
    }

    private void HandleTimerExpired()
    {
        if (Mediator == null)
            return;

        Hunt.IsEventActive = false;
        _mediator.SaveProgress();
        Log.Info("[MeteorHuntManager] Event timer expired");
    }
}
