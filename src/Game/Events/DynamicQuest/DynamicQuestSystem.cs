using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.DynamicQuest;

/// Runs the quests that change with the calendar: wins bring tokens, more of them in a row, and tokens lead from prize
/// to prize.
public sealed partial class DynamicQuestSystem : IManager, ILiveEvent
{
    private const float RefreshSeconds = 5;

    /// Without a connection nobody corrects the clock. Set back further, it ends the quest.
    private static readonly TimeSpan _toleratedStep = TimeSpan.FromMinutes(30);

    private DQAnalyticsBridge? _reports;
    private CancellationToken _lifetime;

    public bool IsReady => true;

    public bool IsActive => !string.IsNullOrEmpty(State.activeEventId);

    public bool HasStreak => State.winStreak > 0;

    public Stake? AtStake => HasStreak && !State.IsActiveEventFullyResolved()
        ? new($"{FindDefById(State.activeEventId)?.DisplayName ?? "Event"} multiplier", Theme.Token, DynamicQuestMultiplierService.InShort(GetCurrentStreakMultiplier()), IsMultiplier: true)
        : null;

    /// Ask each time: a reset begins a new one.
    public DynamicQuestStorageData State => Player.DynamicQuest;

    /// Of the quest that runs now.
    public DynamicQuestEventDefinition? Quest => FindDefById(State.activeEventId);

    public DQTheme Theme => ResolveThemeFor(State.activeEventId);

    public TimeSpan TimeLeft => Quest is { } quest && ServerTimev2.NowUtc is var now ? DynamicQuestScheduler.WindowOf(quest, now).End - now : TimeSpan.Zero;

    /// Where the player is on the way; none when all steps are reached.
    public QuestStretch? Stretch => DynamicQuestProgressService.FindStretch(State.activeEventRewardStepsSnapshot, State.activeProgress);

    /// Counted from 1.
    public int CurrentStep => Math.Max(1, Stretch?.Step + 1 ?? State.activeEventRewardStepsSnapshot.Length);

    /// Its wins count.
    public bool IsEntered => Quest is { } quest && ServiceLocator.DataManager.level >= quest.entranceLevel;

    /// Its wins bring something.
    public bool EarnsTokens => IsEntered && !IsOver;

    private bool IsOver => IsActiveEventTimeExpired() || State.IsActiveEventFullyResolved();

    private static DynamicQuestConfig Config => JsonController.DynamicQuestConfig;

    private static RarodoSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        _lifetime = installer.Lifetime;
        onReady();
    }

    public void Begin()
    {
        if (!Config.isEnabled)
        {
            Log.Info("[DynamicQuestSystem] Disabled by remote config; skipping initialization.");
            return;
        }

        Refresh(ServerTimev2.NowUtc);
        FlushPendingTokens(animated: false);
        _reports = new DQAnalyticsBridge(this);
        Watch().Forget();
    }

    /// The win counts with the ones before it, not with itself.
    public void LevelWon(LevelWinData level)
    {
        if (!Config.isEnabled)
            return;

        Refresh(ServerTimev2.NowUtc);
        if (!IsEntered || ServiceLocator.TutorialSystemManager.IsRunningTutorial)
            return;

        BufferLevelWinTokens();
        State.winStreak++;
        Rarodo.SaveStorage();
    }

    public void LevelLost()
    {
        if (!Config.isEnabled || State.winStreak == 0)
            return;

        State.winStreak = 0;
        Rarodo.SaveStorage();
    }

    public float GetCurrentStreakMultiplier() => GetStreakMultiplier(State.winStreak);

    /// What the next win brings after so many.
    public static float GetStreakMultiplier(int wins) => Config.isEnabled ? DynamicQuestMultiplierService.ResolveStreakMultiplier(Config.multiplierTiers, wins) : 1;

    public DynamicQuestEventDefinition? FindDefById(string eventId) =>
        eventId == "" ? null : Config.eventDefinitions?.FirstOrDefault(quest => quest?.eventId == eventId);

    public DQTheme ResolveThemeFor(string eventId) => DQThemeDatabase.GetById(FindDefById(eventId)?.themeId);

    /// The quest is over, but nobody has begun the next one yet.
    public bool IsActiveEventTimeExpired() => TimeLeft < TimeSpan.Zero;

    /// Follows the calendar. Without a connection the quest stays what it is.
    public void Refresh(DateTime now)
    {
        if (!Config.isEnabled)
            return;

        if (IsClockSetBack(now))
        {
            if (!IsActive)
                return;

            Log.Info($"[DynamicQuestSystem] Time rollback detected (>{_toleratedStep.TotalMinutes}m). Closing active event '{State.activeEventId}'.");
            Change(null, default);
            return;
        }

        var quest = DynamicQuestScheduler.ResolveActiveEvent(Config.eventDefinitions, now);
        var start = quest == null ? default : DynamicQuestScheduler.WindowOf(quest, now).Start;
        if (State.activeEventId == (quest?.eventId ?? "") && State.activeEventWindowStartUtcTicks == start.Ticks)
        {
            if (State.activeEventRewardStepsSnapshot.Length > 0 || quest?.rewardSteps is not { Length: > 0 } steps)
                return;

            State.activeEventRewardStepsSnapshot = steps;
            Rarodo.SaveStorage();
        }
        else if (Utils.IsConnected())
        {
            string before = State.activeEventId;
            Change(quest, start);
            Log.Info(string.Create(
                CultureInfo.InvariantCulture,
                $"[DynamicQuestSystem] Active event changed: '{before}' → '{State.activeEventId}'. Window={start:yyyy-MM-dd HH:mm}. Pending fullscreen: {State.pendingFullscreenRewards.Count}"));
        }
    }

    private static bool IsClockSetBack(DateTime now) =>
        !Utils.IsConnected() && DateTexts.TryRead(Player.WelcomeBack.LastOnlineDate, out var last) && now < last - _toleratedStep;

    /// Everything begins anew; what is on its way to the player stays.
    private void Change(DynamicQuestEventDefinition? quest, DateTime start)
    {
        State.ResetActiveEvent();
        State.activeEventId = quest?.eventId ?? "";
        State.activeEventWindowStartUtcTicks = start.Ticks;
        State.activeEventRewardStepsSnapshot = quest?.rewardSteps ?? [];
        Rarodo.SaveStorage();
        _reports?.HandleActiveChanged();
    }

    private async Task Watch()
    {
        while (true)
        {
            await Wait.RealSeconds(RefreshSeconds, _lifetime);
            Refresh(ServerTimev2.NowUtc);
        }
    }
}
