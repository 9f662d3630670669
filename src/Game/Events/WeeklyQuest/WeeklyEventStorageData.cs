using Scurry.Game.App;

namespace Scurry.Game.Events.WeeklyQuest;

/// The one weekly event the player has; an empty id means none.
public sealed class WeeklyEventStorageData
{
    public string EventId { get; set; } = "";

    public string DisplayName { get; set; } = "";

    public string StartDate { get; set; } = "";

    public string EndDate { get; set; } = "";

    public int CurrentStageIndex { get; set; }

    public List<StageProgress> StageProgressList { get; set; } = [];

    /// The display name stays.
    public void ResetEvent()
    {
        EventId = StartDate = EndDate = "";
        CurrentStageIndex = 0;
        StageProgressList.Clear();
    }

    public void InitializeEvent(string eventId, string startDate, string endDate, int stageCount)
    {
        (EventId, StartDate, EndDate, CurrentStageIndex) = (eventId, startDate, endDate, 0);
        StageProgressList = [.. Enumerable.Range(0, stageCount).Select(_ => new StageProgress())];
    }

    public bool IsEventActive(DateTime currentDate) =>
        DateTexts.TryParse(StartDate, out var start) && DateTexts.TryParse(EndDate, out var end)
        && start <= currentDate && currentDate <= end;

    public sealed class StageProgress
    {
        public string StageName { get; set; } = "";

        public List<QuestProgress> QuestProgressList { get; set; } = [];

        public List<RewardStorageData> Rewards { get; set; } = [];

        public bool StageCompleted { get; set; }

        public bool StageRewardsClaimed { get; set; }
    }

    public sealed class QuestProgress
    {
        public string QuestType { get; set; } = "";

        public string? Description { get; set; } = "";

        public string Parameter { get; set; } = "";

        public int CurrentProgress { get; set; }

        public int TargetProgress { get; set; }

        public bool QuestCompleted { get; set; }

        public bool QuestClaimed { get; set; }

        public bool IsCompletionNotificationShown { get; set; }
    }

    public sealed class RewardStorageData
    {
        public string RewardType { get; set; } = "";

        public int Amount { get; set; }
    }
}
