/*
 * Turns what happens in the game into quest progress, and claims quests and stage chests.
 * Collected people and filled boxes wait in two lists until LevelWon flushes them, while boosters,
 * coins and meteor rewards go straight to Trigger. Trigger asks Counts first, then Count raises
 * the matching quests and reports those just finished. Save stores the record and raises
 * OnChanged, which redraws the menu button. Begin calls ListenToTheGame to connect all this to the
 * game's signals.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events.WeeklyQuest;
using Scurry.Game.Gameplay;
using Scurry.Game.Gameplay.Journey;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events;

/// What the player does becomes progress, and progress is claimed.
public sealed partial class QuestMediator
{
    /// Of the running level. They count when it is won.
    private readonly List<ColorType> _pendingCollectPeople = [];
    private readonly List<ColorType> _pendingFillHole = [];

    /// Before the first tour only people and boxes of won levels count.
    private bool Counts => IsActive && Player.WeeklyQuestTutorial;

    /// <summary>
    /// One win can count several times: a hard level won at the first try triggers Normal,
    /// Consecutive, FirstTry and Hard. SaveTogether wraps the saves that these steps make.
    /// </summary>
    public void LevelWon(LevelWinData level) => Rarodo.SaveTogether(() =>
    {
        FlushPendingQuestProgress();
        TriggerWinLevel(WinType.Normal);
        TriggerWinLevel(WinType.Consecutive);
        if (level.IsFirstTry)
            TriggerWinLevel(WinType.FirstTry);

        if (level.IsHardLevel)
            TriggerWinLevel(WinType.Hard);

        if (level.IsVeryHardLevel)
            TriggerWinLevel(WinType.VeryHard);
    });

    public void LevelLost()
    {
        if (!Counts)
            return;

        ForgetPending();
        // A loss sets an unfinished streak back to 0, say from 2 of 3, but leaves a completed one
        // for claiming.
        foreach (var quest in QuestsFor(QuestKinds.WinLevel, nameof(WinType.Consecutive)).Where(static quest => !quest.QuestCompleted))
            quest.CurrentProgress = 0;

        Save();
    }

    public void TriggerUseBooster(BoosterType type) => Trigger(QuestKinds.UseBooster, $"{type}");

    /// Counts nothing by itself: a stage's quests open its chest.
    public void ClaimQuestReward(QuestProgress quest)
    {
        // Expiry is not asked here, so a completed quest can still be claimed when the time is up.
        if (CurrentEvent is not { } weekly || !quest.QuestCompleted || quest.QuestClaimed)
        {
            Log.Warning(quest.QuestClaimed ? "Quest: Reward already claimed" : "Quest: Cannot claim reward - quest not completed");
            return;
        }

        // Set before the check below, which has to see this quest as claimed when it is the last
        // one.
        quest.QuestClaimed = true;
        if (weekly.StageProgressList.TrueForAll(static stage => stage.AreAllQuestsClaimed()))
            WeeklyEventTavrinEvents.WeeklyQuestCompleted(weekly);

        // The index is read after the advance, so the report names the stage that has just opened.
        if (weekly.TryAdvanceStageIfReady())
            WeeklyEventTavrinEvents.WeeklyQuestStageUnlock(weekly, weekly.CurrentStageIndex);

        Save();
    }

    /// Opens a chest. That it is open and what was in it are saved as one. False: there was nothing to open.
    public bool ClaimStageRewards(int stageIndex)
    {
        // ElementAtOrDefault yields null for an index outside the list, so a wrong index ends in
        // false and not in an exception.
        if (CurrentEvent is not { } weekly || weekly.StageProgressList.ElementAtOrDefault(stageIndex) is not { } stage || !stage.IsChestReady())
        {
            Log.Warning($"Cannot claim stage rewards: stage {stageIndex} has no chest to open");
            return false;
        }

        Rarodo.SaveTogether(() =>
        {
            stage.StageRewardsClaimed = true;
            // The source is counted from 1: stage index 0 is given as weekly_quest_stage_1.
            GiverService.Give([.. stage.Rewards.Select(static reward => reward.ToItemData())], $"weekly_quest_stage_{stageIndex + 1}");
            WeeklyEventTavrinEvents.StageRewardClaimed(weekly, stageIndex);
            Save();
        });
        return true;
    }

    /// <summary>
    /// To be called once, since a second set of listeners would count everything twice.
    /// </summary>
    private void ListenToTheGame()
    {
        GameEvents.OnStickmanCollected.Listen(colour => Buffer(_pendingCollectPeople, colour));
        GameEvents.OnTargetFilled.Listen(colour => Buffer(_pendingFillHole, colour));
        ServiceLocator.MeteorHuntManager.OnRewardClaimed.Listen(() => Trigger(QuestKinds.CompleteMeteorHunt));
        ServiceLocator.DataManager.CoinsEarned.Listen(coins =>
        {
            // Counted before the refresh, so these coins don't go to an event that begins just
            // now.
            Trigger(QuestKinds.EarnCoin, amount: coins);

            // A level has ended: time to look for an event, if there was none.
            RefreshEvent();
        });
    }

    /// A recorded level that is only shown counts for nothing.
    private void Buffer(List<ColorType> pending, ColorType colour)
    {
        if (!IsCurrentEventExpired && !JourneyRecorderService.IsPlaybackActive)
            pending.Add(colour);
    }

    private void ForgetPending()
    {
        _pendingCollectPeople.Clear();
        _pendingFillHole.Clear();
    }

    private void FlushPendingQuestProgress()
    {
        if (IsCurrentEventExpired)
            return;

        // Calls Count and not Trigger, which is how people and boxes get past the tutorial check
        // in Counts. Three pink entries make three steps of 1.
        foreach (var colour in _pendingCollectPeople)
            Count(QuestKinds.CollectPeople, $"{colour}");

        foreach (var colour in _pendingFillHole)
            Count(QuestKinds.FillHole, $"{colour}");

        ForgetPending();
        Save();
    }

    private void TriggerWinLevel(WinType type) => Trigger(QuestKinds.WinLevel, $"{type}");

    private void Trigger(string kind, string parameter = "", int amount = 1)
    {
        if (!Counts)
            return;

        Count(kind, parameter, amount);
        Save();
    }

    private void Count(string kind, string parameter, int amount = 1)
    {
        // The filter does the work: IncrementProgress runs for each matching quest as the loop
        // goes, and a true result leads to the report.
        foreach (var quest in QuestsFor(kind, parameter).Where(quest => quest.IncrementProgress(amount)))
            ReportCompletion(quest);
    }

    /// <summary>
    /// Searches all stages, not just the current one, so quests of later stages can be done before
    /// their stage opens. Kind and parameter must match exactly, which is why enum names are
    /// passed.
    /// </summary>
    private IEnumerable<QuestProgress> QuestsFor(string kind, string parameter) => CurrentEvent?.StageProgressList
        .SelectMany(static stage => stage.QuestProgressList)
        .Where(quest => quest.QuestType == kind && quest.Parameter == parameter) ?? [];

    private void ReportCompletion(QuestProgress quest)
    {
        var weekly = CurrentEvent!;
        int stageIndex = weekly.FindStageIndex(quest);
        WeeklyEventTavrinEvents.WeeklyQuestQuestCompleted(weekly, quest, stageIndex);
        // Asked after the quest's own report, so the stage follows the quest that completed it.
        if (weekly.StageProgressList[stageIndex].StageCompleted)
            WeeklyEventTavrinEvents.WeeklyQuestStageCompleted(weekly, stageIndex);
    }

    private void Save()
    {
        // Without an event there is nothing to store, and OnChanged stays silent as well.
        if (CurrentEvent == null)
            return;

        ServiceLocator.DataManager.SaveStorage();
        OnChanged.Raise();
    }
}
