using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.MeteorHunt;

/// Begins a hunt every week, brings it the tokens that levels earn, and ends it.
public sealed partial class MeteorHuntManager : IManager, ILiveEvent
{
    private MeteorHuntEventConfig _config = new();

    /// The place of a reward that the player has reached in the hunt.
    public Signal<int> OnRewardClaimed => Mediator.OnRewardThresholdReached;

    public bool IsReady => true;

    public MeteorHuntMediator Mediator { get; } = new();

    /// It runs, is won, or waits to be ended.
    public bool HasHunt => IsFeatureEnabled && Hunt.CurrentEvent != null;

    public TimerMonitor TimerMonitor { get; } = new();

    public bool IsFeatureEnabled => _config.IsActive;

    public bool IsEventActive => HasHunt && Hunt is { IsEventActive: true, IsCompleted: false };

    public bool IsActive => IsEventActive;

    public bool HasStreak => Hunt.ConsecutiveWins > 0;

    public Stake? AtStake => HasStreak ? new("Meteor Hunt multiplier", "comet", $"x{Math.Max(1, TokenMultiplier)}", IsMultiplier: true) : null;

    /// What the next win will bring.
    public int TokenMultiplier => TokenCalculator.CalculateTokens(Hunt.ConsecutiveWins + 1, Hunt.CurrentEvent?.TokenMultipliers);

    private MeteorHuntSaveData Hunt => Mediator.SaveData;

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

        Mediator.Stages = MeteorHuntStageConfig.Read();
        Mediator.OnCompleted.Listen(MeteorHuntTavrinEvents.MeteorHuntCompleted);
        Mediator.OnFinalized.Listen(TryInitializeEvent);
        TimerMonitor.OnTimerExpired.Listen(HandleTimerExpired);
        foreach (AnySignal news in new AnySignal[] { TimerMonitor.OnTimeRemainingUpdated, TimerMonitor.OnTimerExpired, Mediator.OnTokensChanged, Mediator.OnBoardReset })
            news.Listen(_button.RefreshView);

        Resume();
        TryInitializeEvent();
        FlushPendingTokens("mh_boot_recovery");
        _button.CheckAndShowMultiplierNotification();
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

        Mediator.SaveProgress();
    }

    public void LevelLost()
    {
        if (!HasHunt)
            return;

        Hunt.ConsecutiveWins = 0;
        Mediator.SaveProgress();
    }

    /// Begins a hunt for whoever may take part and has none.
    public void TryInitializeEvent()
    {
        if (Hunt.CurrentEvent != null || FindEvent(PlayerLevel) is not { } hunt)
            return;

        if (!Utils.IsConnected())
        {
            Log.Info("[MeteorHuntManager] Cannot join new event while offline");
            return;
        }

        var (start, end) = MeteorEventDateUtils.CalculateEventWindow(hunt, ServerTimev2.NowUtc);
        Rarodo.SaveTogether(() =>
        {
            var record = new MeteorHuntSaveData { CurrentEventData = hunt };
            record.ResetForNewEvent(string.Create(CultureInfo.InvariantCulture, $"{hunt.EventName}_{start:ddMMyyyy}"), start, end);
            ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData = record;
            Mediator.LoadNewStage();
        });
        TimerMonitor.StartMonitoring(end);
        Log.Info($"[MeteorHuntManager] New event started: {hunt.EventName}");
        MeteorHuntTavrinEvents.MeteorHuntStarted();
    }

    /// For developers: as if there had never been a hunt.
    public void DebugClearAndRecheckConfig()
    {
        TimerMonitor.StopMonitoring();
        ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData = new MeteorHuntSaveData();
        Mediator.SaveProgress();
        TryInitializeEvent();
        _button.RefreshView();
    }

    /// What levels have earned can now be used.
    public int FlushPendingTokens(string source)
    {
        int amount = Hunt.PendingTokens;
        if (!HasHunt || amount <= 0)
            return 0;

        Hunt.PendingTokens = Hunt.PendingTokensPreX2 = 0;
        Mediator.AddTokens(amount);
        Log.Info($"[MeteorHuntManager] FlushPendingTokens({source}) drained {amount} tokens.");
        return amount;
    }

    private MeteorHuntEventData? FindEvent(int playerLevel) =>
        IsFeatureEnabled ? MeteorEventFactory.FindActiveEvent(_config.Events, ServerTimev2.NowUtc, playerLevel) : null;

    /// Goes on with the hunt of the last time.
    private void Resume()
    {
        if (!HasHunt)
            return;

        // The clock decides anew: it may have been wrong the last time, even far ahead.
        if (ServerTimev2.NowUtc < Hunt.EventStartTime)
            (Hunt.EventStartTime, Hunt.EventEndTime) = MeteorEventDateUtils.CalculateEventWindow(Hunt.CurrentEvent!, ServerTimev2.NowUtc);

        // One that was won makes room for the next when the game starts, not before.
        bool isOver = ServerTimev2.NowUtc > Hunt.EventEndTime;
        if (isOver && Hunt.IsCompleted)
        {
            Hunt.EventID = "";
            return;
        }

        Hunt.IsEventActive = !isOver && !Hunt.IsCompleted;
        if (!isOver)
            TimerMonitor.StartMonitoring(Hunt.EventEndTime);

        // A board that was begun before the end is given up, unless something has been found on it.
        if (Hunt.CurrentStageSnapshot is not { IsWhole: true } || isOver && Hunt is { IsStageShuffled: true, PendingMatch: null })
            Mediator.LoadNewStage();
    }

    private void HandleTimerExpired()
    {
        if (!HasHunt)
            return;

        Hunt.IsEventActive = false;
        Mediator.SaveProgress();
        Log.Info("[MeteorHuntManager] Event timer expired");
    }
}
