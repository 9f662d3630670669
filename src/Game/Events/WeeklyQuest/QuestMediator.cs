using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Runs the weekly quest, from one week to the next.
public sealed partial class QuestMediator : IManager, ILiveEvent
{
    /// Its end is reported when the time of the next one is up.
    private WeeklyEventStorageData? _ended;

    /// Progress, claims, a new event, or none any more.
    public Signal OnChanged { get; } = new();

    public bool IsReady => true;

    public bool IsActive => CurrentEvent != null && !IsCurrentEventExpired;

    public WeeklyEventStorageData? CurrentEvent => Player.WeeklyEvent is { EventId.Length: > 0 } weekly ? weekly : null;

    /// Its time is up, and nothing counts any more. What is done can still be claimed.
    public bool IsCurrentEventExpired { get; private set; }

    public TimerMonitor TimerMonitor { get; } = new();

    private static WeeklyEventConfig Config => JsonController.WeeklyEventConfig;

    private static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    public void Begin()
    {
        if (!Config.isActive)
        {
            Log.Info("QuestMediator: Weekly quest feature is disabled (isActive = false)");
            if (CurrentEvent != null)
                Forget();

            return;
        }

        TimerMonitor.OnTimerExpired.Listen(HandleTimerExpired);
        TimerMonitor.OnTimeRemainingUpdated.Listen(ShowButton);
        OnChanged.Listen(ShowButton);
        ListenToTheGame();
        ServiceLocator.DataManager.GameDataReset += RefreshEvent;
        LoadCurrentEvent();
    }

    /// Begins the next event when none runs.
    public void RefreshEvent()
    {
        if (CurrentEvent == null)
            CreateNewEvent();
    }

    /// The level from which on the player may join; none when it is reached, or still too far.
    public int? GetNextEventEntranceLevel()
    {
        int level = ServiceLocator.DataManager.level;
        return CurrentEvent == null && Config.isActive
            && EventFactory.FindActiveEventForPlayer(Config.events, ServerTimev2.NowUtc) is { } next
            && level >= next.revealLevel && level < next.entranceLevel
            ? next.entranceLevel
            : null;
    }

    /// Ends the event, with all that has not been claimed, and begins the next one.
    public void ClaimRewardsAndContinue()
    {
        _ended = CurrentEvent;
        TimerMonitor.StopMonitoring();
        Forget();
        IsCurrentEventExpired = false;
        CreateNewEvent();
        OnChanged.Raise();
    }

    private void LoadCurrentEvent()
    {
        if (CurrentEvent is { } weekly)
        {
            BringToThisWeek(weekly);
            string? fault = EventFactory.FindFault(weekly);
            if (!EventDateUtils.TryParseDateTime(weekly.EndDate, out var end))
                fault = $"Failed to parse saved EndDate '{weekly.EndDate}'";

            if (fault == null)
            {
                IsCurrentEventExpired = ServerTimev2.NowUtc > end;
                Log.Info(IsCurrentEventExpired ? $"QuestMediator: Saved event {weekly.EventId} has expired" : $"QuestMediator: Loading active saved event {weekly.EventId}");
                if (!IsCurrentEventExpired)
                    TimerMonitor.StartMonitoring(end);

                return;
            }

            Log.Error($"(Handled Error) Failed to load saved event {weekly.EventId}: {fault}");
            Log.Info("QuestMediator: Resetting storage and creating new event due to load failure");
            Forget();
        }

        CreateNewEvent();
    }

    /// Begun with the clock far ahead, it would go on until then.
    private static void BringToThisWeek(WeeklyEventStorageData weekly)
    {
        if (!EventDateUtils.TryParseDateTime(weekly.StartDate, out var start) || !EventDateUtils.TryParseDateTime(weekly.EndDate, out var end) || start <= ServerTimev2.NowUtc)
            return;

        double days = 7 * Math.Ceiling((start - ServerTimev2.NowUtc).TotalDays / 7);
        weekly.StartDate = EventDateUtils.FormatDateTime(start.AddDays(-days));
        weekly.EndDate = EventDateUtils.FormatDateTime(end.AddDays(-days));
    }

    private void CreateNewEvent()
    {
        if (!Config.isActive || Config.events is not { Length: > 0 } || !Utils.IsConnected())
        {
            Log.Info("QuestMediator: No active events available or no internet connection");
            return;
        }

        int meteorRewards = Player.MeteorHuntSaveData is { EventID.Length: > 0 } hunt ? hunt.ClaimedRewardIndices.Count : 0;
        if (EventFactory.TryCreateEventForPlayer(Config.events, ServiceLocator.DataManager.level, ServerTimev2.NowUtc, meteorRewards) is not { } weekly)
            return;

        Player.WeeklyEvent = weekly;
        IsCurrentEventExpired = false;
        ServiceLocator.DataManager.SaveStorage();
        if (EventDateUtils.TryParseDateTime(weekly.EndDate, out var end))
            TimerMonitor.StartMonitoring(end);

        WeeklyEventTavrinEvents.WeeklyQuestStarted(weekly);
        Log.Info($"QuestMediator: Event {weekly.EventId} started");
        OnChanged.Raise();
    }

    /// With a chest still shut, the event stays until the player has left it.
    private void HandleTimerExpired()
    {
        var finished = _ended ?? CurrentEvent;
        if (IsActive)
        {
            if (CurrentEvent!.AreAllStageRewardsClaimed())
                ClaimRewardsAndContinue();
            else
                IsCurrentEventExpired = true;
        }

        if (finished != null)
            WeeklyEventTavrinEvents.WeeklyQuestFinished(finished);

        _ended = null;
        OnChanged.Raise();
    }

    /// The name of the last event stays in the record.
    private static void Forget()
    {
        Log.Info("QuestMediator: Clearing saved event data");
        Player.WeeklyEvent = new WeeklyEventStorageData { DisplayName = Player.WeeklyEvent.DisplayName };
        ServiceLocator.DataManager.SaveStorage();
    }
}
