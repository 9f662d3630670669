using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.DynamicQuest;

/// Tokens wait until the player is back in the menu, and prizes until the player has taken them. Both survive whatever
/// happens in between.
public sealed partial class DynamicQuestSystem
{
    private const string TransactionSource = "dynamic_quest";
    private const int BASE_TOKENS_PER_LEVEL_WIN = 1;

    /// A step is reached by what waits, and a prize will show itself.
    public bool WillAnyStepUnlockOnFlush()
    {
        var state = State;
        return Config.isEnabled && state.pendingTokens > 0 && IsActive && state.activeEventRewardStepsSnapshot
            .Where((step, i) => step?.requiredProgress <= (long)state.activeProgress + state.pendingTokens && !state.unlockedStepIndices.Contains(i))
            .Any();
    }

    /// Moves what waits into the quest, and tells how far it got by that. Seen by the player, all prizes wait to be
    /// taken; otherwise only those whose time would run.
    public int FlushPendingTokens(bool animated)
    {
        var state = State;
        int tokens = state.pendingTokens, before = state.activeProgress;
        if (!Config.isEnabled || tokens <= 0)
            return 0;

        Rarodo.SaveTogether(() =>
        {
            state.pendingTokens = state.pendingTokensPreX2 = state.pendingTokensRaw = 0;
            if (IsEntered && !IsActiveEventTimeExpired())
            {
                foreach (int step in DynamicQuestProgressService.TryAdd(tokens, state))
                    RouteUnlocked(step, animated);
            }
        });
        int gained = state.activeProgress - before;
        if (gained > 0)
            _reports?.HandleFlushed(gained);

        return gained;
    }

    /// The quests whose prizes wait, oldest first.
    public IReadOnlyList<string> GetPendingFullscreenEventGroups() => [.. State.pendingFullscreenRewards.OfType<RewardData>().Select(SourceOf).Distinct()];

    public IReadOnlyList<RewardData> PeekPendingByEvent(string eventId) =>
        [.. State.pendingFullscreenRewards.OfType<RewardData>().Where(reward => SourceOf(reward) == eventId)];

    /// Each that still waits, once.
    public void GrantAndDequeueRewards(IEnumerable<RewardData> rewards)
    {
        var state = State;
        Rarodo.SaveTogether(() =>
        {
            state.claimedStepIndices.AddRange(state.unlockedStepIndices.Except(state.claimedStepIndices).ToArray());
            foreach (var reward in rewards)
            {
                if (state.pendingFullscreenRewards.Remove(reward) && ReadReward(reward) is { } item)
                    GiverService.Give(item, TransactionSource);
            }
        });
        _reports?.HandleClaimed();
    }

    /// Null where there is nothing in it.
    internal static ItemData? ReadReward(RewardData? reward) => reward is { amount: > 0 } ? RewardFactory.CreateReward(reward) : null;

    private void BufferLevelWinTokens()
    {
        var state = State;
        if (!EarnsTokens)
            return;

        float streak = GetCurrentStreakMultiplier();
        state.pendingTokensRaw += BASE_TOKENS_PER_LEVEL_WIN;
        state.pendingTokensPreX2 += DynamicQuestMultiplierService.ApplyMultiplier(BASE_TOKENS_PER_LEVEL_WIN, streak, 1);
        state.pendingTokens += DynamicQuestMultiplierService.ApplyMultiplier(BASE_TOKENS_PER_LEVEL_WIN, streak, X2BonusService.GetMultiplier());
    }

    private void RouteUnlocked(int step, bool animated)
    {
        var state = State;
        var prize = state.activeEventRewardStepsSnapshot[step].rewardData;
        if (ReadReward(prize) is not { } reward)
            return;

        _reports?.HandleStepUnlocked(step);
        if (animated || reward.ItemType is ItemType.HeartMinutes or ItemType.X2BonusMinutes)
        {
            state.pendingFullscreenRewards.Add(new RewardData { rewardType = prize!.rewardType, amount = prize.amount, sourceEventId = state.activeEventId });
            return;
        }

        GiverService.Give(reward, TransactionSource);
        state.claimedStepIndices.Add(step);
        _reports?.HandleClaimed();
    }

    /// Older saves don't name it.
    private string SourceOf(RewardData reward) => string.IsNullOrEmpty(reward.sourceEventId) ? State.activeEventId : reward.sourceEventId;
}
