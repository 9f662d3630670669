namespace Scurry.Game.Events.DynamicQuest;

public sealed class DynamicQuestStorageData
{
    public string activeEventId { get; set; } = "";

    public long activeEventWindowStartUtcTicks { get; set; }

    public int activeProgress { get; set; }

    /// The event plays from this copy, so that later remote changes leave it alone.
    public DynamicQuestRewardStepDefinition[] activeEventRewardStepsSnapshot { get; set; } = [];

    public List<int> unlockedStepIndices { get; set; } = [];

    public List<int> claimedStepIndices { get; set; } = [];

    public List<RewardData> pendingFullscreenRewards { get; set; } = [];

    public int winStreak { get; set; }

    /// Won in levels, not yet flown to the bar.
    public int pendingTokens { get; set; }

    public int pendingTokensPreX2 { get; set; }

    public int pendingTokensRaw { get; set; }

    public string lastReportedActiveEventId { get; set; } = "";

    public long lastReportedActiveEventWindowStartUtcTicks { get; set; }

    /// Tokens and rewards on their way go over into the next event.
    public void ResetActiveEvent()
    {
        activeEventId = "";
        activeEventWindowStartUtcTicks = 0;
        activeProgress = 0;
        activeEventRewardStepsSnapshot = [];
        unlockedStepIndices.Clear();
        claimedStepIndices.Clear();
        winStreak = 0;
    }

    /// 0 when there is nothing to reach.
    public int GetMaxThreshold()
    {
        var steps = (activeEventRewardStepsSnapshot ?? []).Where(step => step != null).ToList();
        return steps.Count == 0 ? 0 : steps.Max(step => step.requiredProgress);
    }

    public bool IsActiveEventFullyResolved() =>
        GetMaxThreshold() is > 0 and var end && activeProgress >= end && pendingFullscreenRewards.Count == 0;
}
