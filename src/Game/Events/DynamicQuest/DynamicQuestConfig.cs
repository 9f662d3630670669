/*
 * Plain settings for the quests: a main switch, the multipliers for wins in a row, and the events
 * with their weekly window and prize steps. Arrays and their entries may be null, and the quest
 * code skips such entries.
 */
namespace Scurry.Game.Events.DynamicQuest;

public sealed class DynamicQuestConfig
{
    public bool isEnabled;
    public MultiplierTierDefinition[]? multiplierTiers;

    /// The first open one runs.
    public DynamicQuestEventDefinition[]? eventDefinitions;
}

public sealed class MultiplierTierDefinition
{
    /// <summary>
    /// Fewest earlier wins in a row for this tier; the highest threshold reached decides.
    /// </summary>
    public int streakThreshold;
    public float multiplier = 1;
}

public sealed class DynamicQuestEventDefinition
{
    public string? eventId;
    public string? eventName;
    public int entranceLevel;
    public int revealLevel;
    public string? startDayOfWeek;

    /// "HH:mm", UTC.
    public string? startTime;
    public string? endDayOfWeek;
    public string? endTime;
    public string? themeId;
    public DynamicQuestRewardStepDefinition[]? rewardSteps;

    public string DisplayName => eventName is { Length: > 0 } name ? name : eventId ?? "";
}

public sealed class DynamicQuestRewardStepDefinition
{
    /// Tokens since the event began, not since the step before.
    public int requiredProgress;
    public RewardData? rewardData;
}
