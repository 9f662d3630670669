/*
 * Adds debug commands that reset the weekly quest, complete its current stage or push it on to a
 * chosen one. Complete fills progress directly, and CompleteAndClaim then claims through
 * QuestMediator, which moves the stage on by itself. Commands that write to the record directly
 * have to save and raise OnChanged themselves, or listeners such as the menu button would show old
 * values.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Events;
using Scurry.Game.Events.WeeklyQuest;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    private static QuestMediator Quests => ServiceLocator.QuestMediator;

    [Category("Weekly Task"), Sort(0)]
    public void ResetWeeklyTask()
    {
        Record.WeeklyEvent = new WeeklyEventStorageData();
        Save();
        // This may still leave no event: when offline, when none runs now, or when the player is
        // below its entrance level.
        Quests.RefreshEvent();
        Quests.OnChanged.Raise();
        Log.Info("Weekly Quest reset and refreshed");
    }

    [Category("Weekly Task"), Sort(1)]
    public void CompleteCurrentStage()
    {
        if (FindWeeklyStage() is not var (weekly, stage))
            return;

        Complete(stage);
        SaveWeeklyTask();
        Log.Info($"All quests in Stage {weekly.CurrentStageIndex + 1} completed");
    }

    /// Counted from 0.
    [Category("Weekly Task"), Sort(2)]
    public int StageToSet { get; set; }

    [Category("Weekly Task"), Sort(3)]
    public void SetProgressWeeklyTask()
    {
        if (Quests.CurrentEvent is not { } weekly)
        {
            Log.Warning("No active weekly quest event");
            return;
        }

        // With four stages, 9 becomes 3 and -2 becomes 0. A target at or below the current stage
        // changes nothing, as the loop goes forward.
        int target = Math.Clamp(StageToSet, 0, weekly.StageProgressList.Count - 1);
        while (weekly.CurrentStageIndex < target)
        {
            // Claiming moves the index, so it is kept for comparison. Without the check, a stage
            // that doesn't advance would keep the loop running forever.
            int before = weekly.CurrentStageIndex;
            CompleteAndClaim(weekly.StageProgressList[before]);
            if (weekly.CurrentStageIndex > before)
                continue;

            Log.Warning($"Failed to advance from stage {before}, breaking loop");
            break;
        }

        SaveWeeklyTask();
        Log.Info($"Advanced to Stage {weekly.CurrentStageIndex + 1}");
    }

    [Category("Weekly Task"), Sort(4)]
    public void NextStageWeeklyTask()
    {
        if (FindWeeklyStage() is not var (weekly, stage))
            return;

        // Needs no save of its own, since a successful claim saves and raises OnChanged.
        CompleteAndClaim(stage);
        Log.Info($"Attempted to advance from Stage {weekly.CurrentStageIndex}");
    }

    private static (WeeklyEventStorageData Weekly, WeeklyEventStorageData.StageProgress Stage)? FindWeeklyStage()
    {
        if (Quests.CurrentEvent is not { } weekly)
            Log.Warning("No active weekly quest event");
        else if (weekly.GetCurrentStage() is { } stage)
            return (weekly, stage);
        else
            Log.Warning("No quests in current stage");

        return null;
    }

    private static void Complete(WeeklyEventStorageData.StageProgress stage)
    {
        // Progress is set without the mediator's Count, so no completion is reported to analytics.
        foreach (var quest in stage.QuestProgressList.Where(static quest => !quest.QuestCompleted))
            quest.CurrentProgress = quest.TargetProgress;
    }

    /// The last claim opens the next stage.
    private static void CompleteAndClaim(WeeklyEventStorageData.StageProgress stage)
    {
        // Has to come first, because ClaimQuestReward turns down quests that are not completed.
        Complete(stage);
        foreach (var quest in stage.QuestProgressList.Where(static quest => !quest.QuestClaimed))
            Quests.ClaimQuestReward(quest);
    }

    private static void SaveWeeklyTask()
    {
        Save();
        Quests.OnChanged.Raise();
    }
}
