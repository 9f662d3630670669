/*
 * Reports the steps of a weekly event to analytics. Each public method hands Send the end of an
 * event name and a function that adds the fields of that event; Send puts in the event's id and
 * passes it all to TavrinEventManager. The player's record is only read here, so the numbers told
 * depend on when a caller reports in relation to its own changes.
 */
using System.Globalization;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// What is told of a weekly quest, as it stands in the player's record. Stages are counted from 0 here and told from 1.
public static class WeeklyEventTavrinEvents
{
    public static void WeeklyQuestStarted(WeeklyEventStorageData weekly) => Send("started", weekly, Dates);

    public static void WeeklyQuestFinished(WeeklyEventStorageData weekly) => Send("finished", weekly, Dates);

    public static void WeeklyQuestCompleted(WeeklyEventStorageData weekly) => Send("completed", weekly, static (_, told) => told.Set("completion_date", Now));

    /// <summary>
    /// The quest is handed to CurrentStage so that it counts as still open. With three stages, the
    /// first done and this quest the last one of the second, current_stage is 2; counted as
    /// completed it would give 3.
    /// </summary>
    public static void WeeklyQuestQuestCompleted(WeeklyEventStorageData weekly, QuestProgress quest, int stageIndex) => Send("quest_completed", weekly, (_, told) => told
        .Set("quest_type", string.IsNullOrEmpty(quest.Parameter) ? quest.QuestType : $"{quest.QuestType}_{quest.Parameter}")
        .Set("stage", stageIndex + 1)
        .Set("current_stage", CurrentStage(weekly, quest)));

    public static void WeeklyQuestStageUnlock(WeeklyEventStorageData weekly, int currentStageIndex) =>
        Send("stage_unlock", weekly, (_, told) => told.Set("stage", currentStageIndex + 1));

    /// <summary>
    /// An end date that cannot be read is told as no time left, "0h 0m", just like one that has
    /// passed.
    /// </summary>
    public static void WeeklyQuestStageCompleted(WeeklyEventStorageData weekly, int completedStageIndex) => Send("stage_completed", weekly, (_, told) => told
        .Set("completion_date", Now)
        .Set("remaining_time", Write(DateTexts.TryParse(weekly.EndDate, out var end) ? end - ServerTimev2.NowUtc : TimeSpan.Zero))
        .Set("stage", completedStageIndex + 1));

    public static void StageRewardClaimed(WeeklyEventStorageData weekly, int claimedStageIndex) => Send("stage_reward_claimed", weekly, (_, told) => told
        .Set("stage", claimedStageIndex + 1)
        .Set("current_stage", CurrentStage(weekly)));

    /// <summary>
    /// Counting stops at the first stage that is not completed, so a completed one behind it is
    /// left out. A chest counts as soon as the quests are completed, claimed or not.
    /// </summary>
    public static void WeeklyQuestLastChanceRejected(WeeklyEventStorageData weekly) => Send("lastchance_rejected", weekly, static (weekly, told) =>
        told.Set("unclaimed_reward_count", weekly.StageProgressList.TakeWhile(static stage => IsCompleted(stage)).Count(static stage => !stage.StageRewardsClaimed)));

    /// <summary>
    /// The invariant culture keeps the text the same whatever the device's language.
    /// </summary>
    private static string Now => ServerTimev2.NowUtc.ToString("dd-MM-yyyy HH:mm", CultureInfo.InvariantCulture);

    private static Params Dates(WeeklyEventStorageData weekly, Params told) => told.Set("start_date", weekly.StartDate).Set("finish_date", weekly.EndDate);

    /// The first that is not completed, or the last. A quest that was completed just now does not count yet.
    private static int CurrentStage(WeeklyEventStorageData weekly, QuestProgress? justCompleted = null) =>
        Math.Min(weekly.StageProgressList.TakeWhile(stage => IsCompleted(stage, justCompleted)).Count() + 1, weekly.StageProgressList.Count);

    /// <summary>
    /// TrueForAll is true for an empty list, so the count is checked first: a stage without quests
    /// is not completed. Quests are compared by reference, and the default null leaves none out.
    /// </summary>
    private static bool IsCompleted(StageProgress stage, QuestProgress? justCompleted = null) =>
        stage.QuestProgressList.Count > 0 && stage.QuestProgressList.TrueForAll(quest => quest != justCompleted && quest.CurrentProgress >= quest.TargetProgress);

    /// <summary>
    /// The cases are tried from the top, so order matters. The totals choose the case and the parts
    /// fill the text: 29 hours and 3 minutes become "1d 5h 3m", and less than a minute becomes
    /// "0m".
    /// </summary>
    private static string Write(TimeSpan left) => left switch
    {
        { Ticks: <= 0 } => "0h 0m",
        { TotalDays: >= 1 } => $"{left.Days}d {left.Hours}h {left.Minutes}m",
        { TotalHours: >= 1 } => $"{left.Hours}h {left.Minutes}m",
        _ => $"{left.Minutes}m",
    };

    /// <summary>
    /// A record with an empty id stands for no event: nothing is sent, and the function for the
    /// fields is not even called.
    /// </summary>
    private static void Send(string name, WeeklyEventStorageData weekly, Func<WeeklyEventStorageData, Params, Params> tell)
    {
        if (weekly.EventId.Length > 0)
            TavrinEventManager.Send("weekly_quest_" + name, tell(weekly, Params.New().Set("event_name_id", weekly.EventId)));
    }
}
