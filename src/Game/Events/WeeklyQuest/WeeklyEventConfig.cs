namespace Scurry.Game.Events.WeeklyQuest;

public sealed class WeeklyEventConfig
{
    public bool isActive;

    /// Candidates; one of them runs at a time.
    public EventData[]? events;
}

public sealed class EventData
{
    public string? eventName;
    public string? displayName;
    public bool isActive;
    public int revealLevel;
    public int entranceLevel;
    public string? startDayOfWeek;

    /// "HH:mm", UTC.
    public string? startTime;
    public string? endDayOfWeek;
    public string? endTime;
    public StageData[]? stages;
}

public sealed class StageData
{
    public string? stageName;
    public QuestData[]? quests;
    public RewardData[]? rewards;
}

public sealed class QuestData
{
    public string? questType;
    public int targetProgress;

    /// The booster, win or colour that counts, for kinds that need one.
    public string? parameter;
    public string? description;
}
