using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.WeeklyQuest;

/// The one weekly event the player has, as it is saved. An empty id means none.
public sealed class WeeklyEventStorageData
{
    public string EventId { get; set; } = "";

    public string DisplayName { get; set; } = "";

    public string StartDate { get; set; } = "";

    public string EndDate { get; set; } = "";

    /// Where the player claims. Quests of all stages count from the first day on.
    public int CurrentStageIndex { get; set; }

    public List<StageProgress> StageProgressList { get; set; } = [];

    public StageProgress? GetCurrentStage() => StageProgressList.ElementAtOrDefault(CurrentStageIndex);

    public int FindStageIndex(QuestProgress quest) => StageProgressList.FindIndex(stage => stage.QuestProgressList.Contains(quest));

    public bool AreAllStageRewardsClaimed() => StageProgressList.TrueForAll(static stage => stage.StageRewardsClaimed);

    /// The completed ones before the first that is not.
    public IEnumerable<StageProgress> CompletedStages() => StageProgressList.TakeWhile(static stage => stage.StageCompleted);

    /// Among those. Their quests may still have to be claimed.
    public IReadOnlyList<int> FindShutChests() => [.. CompletedStages().Index().Where(static entry => !entry.Item.StageRewardsClaimed).Select(static entry => entry.Index)];

    /// The last stage is never left.
    public bool TryAdvanceStageIfReady()
    {
        if (GetCurrentStage()?.AreAllQuestsClaimed() != true || CurrentStageIndex >= StageProgressList.Count - 1)
            return false;

        CurrentStageIndex++;
        Log.Info($"WeeklyEvent: All quests claimed in Stage {CurrentStageIndex}, advancing to next stage");
        return true;
    }

    public sealed class StageProgress
    {
        public string StageName { get; set; } = "";

        public List<QuestProgress> QuestProgressList { get; set; } = [];

        /// In its chest.
        public List<RewardStorageData> Rewards { get; set; } = [];

        public bool StageCompleted => QuestProgressList.Count > 0 && QuestProgressList.TrueForAll(static quest => quest is { QuestCompleted: true });

        public bool StageRewardsClaimed { get; set; }

        public bool AreAllQuestsClaimed() => StageCompleted && QuestProgressList.TrueForAll(static quest => quest.QuestClaimed);

        /// The chest waits to be opened.
        public bool IsChestReady() => AreAllQuestsClaimed() && !StageRewardsClaimed;
    }

    public sealed class QuestProgress
    {
        public string QuestType { get; set; } = "";

        public string? Description { get; set; } = "";

        public string Parameter { get; set; } = "";

        public int CurrentProgress { get; set; }

        public int TargetProgress { get; set; }

        public bool QuestCompleted => CurrentProgress >= TargetProgress;

        public bool QuestClaimed { get; set; }

        public bool IsCompletionNotificationShown { get; set; }

        /// A completed quest stays as it is. True when this has completed it.
        public bool IncrementProgress(int amount)
        {
            if (QuestCompleted)
                return false;

            CurrentProgress = (int)Math.Min((long)CurrentProgress + amount, TargetProgress);
            return QuestCompleted;
        }
    }

    public sealed class RewardStorageData
    {
        public string RewardType { get; set; } = "";

        public int Amount { get; set; }

        public ItemData ToItemData() => RewardFactory.CreateReward(RewardType, Amount, source: " in storage");
    }
}
