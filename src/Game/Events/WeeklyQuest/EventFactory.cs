/*
 * Turns configured events into the record that is saved for a weekly event.
 * TryCreateEventForPlayer takes the running event from FindActiveEventForPlayer, compares the
 * level, copies dates, stages, quests and rewards, and has FindFault judge the result.
 * QuestMediator uses FindFault too, for a saved record that it loads. Nothing is stored here: the
 * caller keeps the returned record, and null means that no event begins.
 */
using Scurry.Engine;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// Chooses the event of the week and begins it for the player.
public static class EventFactory
{
    /// The one for the lowest level, of those that run now.
    public static EventData? FindActiveEventForPlayer(IEnumerable<EventData?>? events, DateTime now) => events?
        .Where(data => data is { isActive: true, eventName.Length: > 0 }
            && EventDateUtils.IsEventActive(data.startDayOfWeek, data.startTime, data.endDayOfWeek, data.endTime, now))
        .MinBy(static data => data!.entranceLevel);

    public static WeeklyEventStorageData? TryCreateEventForPlayer(IEnumerable<EventData?>? events, int playerLevel, DateTime now, int meteorRewards)
    {
        if (FindActiveEventForPlayer(events, now) is not { } data)
        {
            Log.Info("EventFactory: No active events available for player");
            return null;
        }

        // The event with the lowest entrance level was picked before this check, so the other
        // running ones ask for at least as much. If the pick needs level 20, a player at 15 gets
        // none.
        if (playerLevel < data.entranceLevel)
        {
            Log.Info($"EventFactory: Player level {playerLevel} below entrance level {data.entranceLevel}");
            return null;
        }

        Log.Info($"EventFactory: Creating new event '{data.displayName}' (ID: {data.eventName})");
        // The window is worked out from weekdays and times around now, then saved as text that
        // QuestMediator parses again on loading.
        var (start, end) = EventDateUtils.CalculateEventWindow(data.startDayOfWeek, data.startTime, data.endDayOfWeek, data.endTime, now);
        var weekly = new WeeklyEventStorageData
        {
            EventId = data.eventName!,
            DisplayName = data.displayName ?? "",
            StartDate = EventDateUtils.FormatDateTime(start),
            EndDate = EventDateUtils.FormatDateTime(end),
            StageProgressList = [.. (data.stages ?? []).OfType<StageData>().Select(stage => CreateStage(stage, meteorRewards))],
        };

        // Checked after building, because CreateStage leaves out faulty quests and may end with an
        // empty stage. One such stage rejects the whole event.
        if (FindFault(weekly) is not { } fault)
            return weekly;

        Log.Error($"EventFactory: Event '{data.eventName}' cannot be played: {fault}");
        return null;
    }

    /// Why an event can't be played, or null.
    public static string? FindFault(WeeklyEventStorageData weekly)
    {
        if (weekly.StageProgressList.Count == 0)
            return $"EventFactory: Storage for event '{weekly.EventId}' has no stages";

        foreach (var stage in weekly.StageProgressList)
        {
            // The pattern also catches a stage that is null, hence the careful access to its name.
            if (stage is not { QuestProgressList.Count: > 0 })
                return $"EventFactory: Stage '{stage?.StageName}' has no quests in storage";

            foreach (var quest in stage.QuestProgressList)
            {
                // A quest that is null passes a null type and so counts as an unknown type. The
                // first fault found ends the search.
                if (QuestKinds.FindFault(quest?.QuestType, quest?.Parameter, out _) is { } fault)
                    return $"QuestFactory: {fault} in storage. This indicates corrupted data or incompatible remote config changes.";
            }
        }

        return null;
    }

    /// <summary>
    /// OfType drops null entries. The reward type is saved under the name that RewardFactory gives,
    /// not as it was configured.
    /// </summary>
    private static StageProgress CreateStage(StageData stage, int meteorRewards) => new()
    {
        StageName = stage.stageName ?? "",
        QuestProgressList = [.. (stage.quests ?? []).OfType<QuestData>().Select(quest => CreateQuest(quest, meteorRewards)).OfType<QuestProgress>()],
        Rewards = [.. (stage.rewards ?? []).OfType<RewardData>().Select(static reward => new RewardStorageData
        {
            RewardType = RewardFactory.NameOf(RewardFactory.CreateReward(reward.rewardType, reward.amount)),
            Amount = reward.amount,
        })],
    };

    /// A quest that nobody could complete is left out. Rewards of a running meteor hunt count from its beginning.
    private static QuestProgress? CreateQuest(QuestData quest, int meteorRewards)
    {
        // The parameter comes back in the spelling of the enum: "pink" is saved as "Pink".
        // QuestMediator compares it exactly, so the configured spelling might never match.
        if (QuestKinds.FindFault(quest.questType, quest.parameter, out string parameter) is { } fault)
        {
            Log.Error($"QuestFactory: {fault}");
            return null;
        }

        // For a meteor hunt, 5 rewards already claimed with a target of 3 start the quest at 3,
        // while other kinds start at 0.
        return new QuestProgress
        {
            QuestType = quest.questType!,
            Parameter = parameter,
            Description = quest.description?.Replace("${targetProgress}", $"{quest.targetProgress}").Replace("${parameter}", quest.parameter),
            TargetProgress = quest.targetProgress,
            CurrentProgress = quest.questType == QuestKinds.CompleteMeteorHunt ? Math.Min(meteorRewards, quest.targetProgress) : 0,
        };
    }
}
