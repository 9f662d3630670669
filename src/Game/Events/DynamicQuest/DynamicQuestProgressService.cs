namespace Scurry.Game.Events.DynamicQuest;

/// The way from one step to the next, counted in tokens since the quest began.
public readonly record struct QuestStretch(int Step, int From, int To, RewardData? Reward)
{
    public int Length => To - From;
}

/// How tokens lead from step to step.
public static class DynamicQuestProgressService
{
    /// Nothing is left when all steps are reached.
    public static QuestStretch? FindStretch(IReadOnlyList<DynamicQuestRewardStepDefinition?> steps, int progress)
    {
        int from = 0;
        for (int i = 0; i < steps.Count; i++)
        {
            if (steps[i] is not { } step)
                continue;

            if (step.requiredProgress > progress)
                return new(i, from, step.requiredProgress, step.rewardData);

            from = step.requiredProgress;
        }

        return null;
    }

    /// Tells which steps have been reached by it. What goes beyond the last one is lost.
    public static IReadOnlyList<int> TryAdd(int amount, DynamicQuestStorageData state)
    {
        var steps = state.activeEventRewardStepsSnapshot;
        if (amount <= 0 || steps.Length == 0)
            return [];

        int most = state.GetMaxThreshold();
        state.activeProgress = (int)Math.Min((long)state.activeProgress + amount, most > 0 ? most : int.MaxValue);
        int[] reached = [.. Enumerable.Range(0, steps.Length)
            .Where(i => steps[i] is { } step && step.requiredProgress <= state.activeProgress && !state.unlockedStepIndices.Contains(i))];
        state.unlockedStepIndices.AddRange(reached);
        return reached;
    }
}
