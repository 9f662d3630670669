using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using static Scurry.Game.Events.MeteorHunt.MeteorHuntTavrinEvents;

namespace Scurry.Game.Events.MeteorHunt;

/// Plays the hunt: boards, meteors, gems and rewards. Everything stands in the player's record, so that a game that was
/// closed goes on where it was.
public sealed class MeteorHuntMediator
{
    private const int RememberedStages = 5;

    /// What there is now, and by how much it has changed.
    public Signal<int, int> OnTokensChanged { get; } = new();

    public Signal<int, int> OnGemsChanged { get; } = new();

    public Signal<int> OnMeteorRevealed { get; } = new();

    public Signal<MatchResult> OnMatchFound { get; } = new();

    /// The place of a reward that has just been paid.
    public Signal<int> OnRewardThresholdReached { get; } = new();

    /// All rewards are paid.
    public Signal OnCompleted { get; } = new();

    /// The hunt is over, and makes room for the next.
    public Signal OnFinalized { get; } = new();

    /// Another board, or the same one after the shuffle.
    public Signal OnBoardReset { get; } = new();

    /// From which boards are dealt.
    public MeteorHuntStageConfig Stages { get; set; } = new();

    public MeteorHuntSaveData SaveData => ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData;

    public MeteorHuntEventData? CurrentEvent => SaveData.CurrentEvent;

    public void AddTokens(int amount)
    {
        SaveData.CurrentTokenCount += amount;
        SaveProgress();
        Log.Info($"[MeteorHuntMediator] Added {amount} tokens. Total: {SaveData.CurrentTokenCount}");
        OnTokensChanged.Raise(SaveData.CurrentTokenCount, amount);
    }

    /// The next board, which first shows what it holds.
    public void LoadNewStage()
    {
        var hunt = SaveData;
        int claimed = hunt.ClaimedRewardIndices.Count;

        // Whoever is shown around meets only ordinary ones.
        bool isBonus = !MeteorHuntTutorialDefinition.IsRunning && MeteorMatchEngine.ShouldTriggerBonusStage(claimed, CurrentEvent?.BonusStageFrequency ?? 0, hunt.LastBonusRewardMilestone);
        if (isBonus)
            hunt.LastBonusRewardMilestone = claimed;

        var stage = hunt.CurrentStageSnapshot = isBonus
            ? MeteorEventFactory.DealBonusStage(RandomSelectionStrategy.SelectStage(Stages.BonusStages, hunt.CompletedBonusStageIDs), hunt.CurrentStageIndex)
            : MeteorEventFactory.DealStage(
                RewardBasedDifficultyStrategy.SelectStage(Stages.NormalStages, hunt.UnlockedRewardCount, hunt.CompletedStageIDs), hunt.CurrentStageIndex, CurrentEvent?.StackSizes);
        hunt.RevealedItemIndices.Clear();
        hunt.IsGemMultiplierLocked = isBonus;
        hunt.IsStageShuffled = false;
        SaveProgress();
        Log.Info($"[MeteorHuntMediator] Loaded {(isBonus ? "bonus" : "normal")} stage {hunt.CurrentStageIndex}, StageId: {stage.StageId}");
        OnBoardReset.Raise();
    }

    /// The meteors close, and the hunt for them begins.
    public void ShuffleStage()
    {
        var hunt = SaveData;
        if (hunt.IsStageShuffled || hunt.CurrentStageSnapshot is not { } stage)
            return;

        (stage.GemValues, stage.StackIndices, stage.StageItems) = (stage.ConfigGemValues, stage.ConfigStackIndices, stage.ConfigStageItems);
        hunt.IsGemMultiplierLocked = hunt.IsStageShuffled = true;
        hunt.RevealedItemIndices.Clear();
        SaveProgress();
        OnBoardReset.Raise();
        MeteorHuntStageStarted();
    }

    /// False when nothing has happened, and nothing was paid.
    public bool TryRevealMeteor(int cell)
    {
        var hunt = SaveData;
        if (CurrentEvent == null || !hunt.IsStageShuffled || hunt.PendingMatch != null || !hunt.CanAffordToPlay
            || hunt.CurrentStageSnapshot?.Has(cell) != true || hunt.RevealedItemIndices.Contains(cell))
            return false;

        int cost = hunt.RevealCost;
        hunt.CurrentTokenCount -= cost;
        hunt.RevealedItemIndices.Add(cell);
        SaveProgress();
        MeteorHuntMeteorSelected(moveOrder: hunt.RevealedItemIndices.Count, meteorOrder: cell);
        OnTokensChanged.Raise(hunt.CurrentTokenCount, -cost);
        OnMeteorRevealed.Raise(cell);
        if (hunt.PendingMatch is { } match)
            OnMatchFound.Raise(match);

        return true;
    }

    /// Pays the match, with all that it leads to, and deals the next board. The disk sees it in one piece.
    public void ConfirmMatch()
    {
        if (SaveData.PendingMatch is { } match)
            Rarodo.SaveTogether(() => Pay(match));
    }

    public void CycleGemMultiplier()
    {
        var hunt = SaveData;
        if (hunt.IsGemMultiplierLocked)
            return;

        hunt.CurrentGemMultiplierIndex = (hunt.CurrentGemMultiplierIndex + 1) % TokenCalculator.GetMultiplierCount(CurrentEvent?.GemMultipliers);
        SaveProgress();
    }

    /// A fresh board at the lowest price, and tokens enough for it.
    public void ResetForTutorial()
    {
        var hunt = SaveData;
        ConfirmMatch();
        if (hunt.IsBonusStage)
            hunt.LastBonusRewardMilestone = 0;

        hunt.CurrentGemMultiplierIndex = 0;
        LoadNewStage();
        GiveEnoughTokens(atLeast: CurrentEvent!.TutorialTokenAmount);
    }

    /// To find three of a kind on this board at the chosen price, however unlucky the player is.
    public void GiveEnoughTokens(int atLeast = 0)
    {
        int enough = (2 * SaveData.CurrentStageSnapshot!.GemValues!.Distinct().Count() + 1) * SaveData.RevealCost;
        AddTokens(Math.Max(0, Math.Max(enough, atLeast) - SaveData.CurrentTokenCount));
    }

    /// The player has seen that everything is won. Before its time is over, no other hunt begins.
    public void CompleteEvent()
    {
        SaveData.IsEventActive = false;
        SaveProgress();
        MeteorHuntCompleted();
        if (ServerTimev2.NowUtc > SaveData.EventEndTime)
            MakeRoom();
    }

    /// Its time is over, and the player is done with it.
    public void FinalizeExpiredEvent()
    {
        MeteorHuntFinished();
        MakeRoom();
    }

    public void SaveProgress() => ServiceLocator.DataManager.SaveStorage();

    private void MakeRoom()
    {
        SaveData.EventID = "";
        SaveProgress();
        Log.Info("[MeteorHuntMediator] Expired event finalized");
        OnFinalized.Raise();
    }

    private void Pay(MatchResult match)
    {
        var hunt = SaveData;
        int gems = match.TotalGems * hunt.GemMultiplier;
        if (match.MatchedItem is { } gift)
        {
            Give(gift, "meteor_hunt_bonus");
            MeteorHuntBonusRewardClaimed(gift.ItemType, gift.Quantity);
        }
        else
        {
            hunt.CurrentGemCount += gems;
            OnGemsChanged.Raise(hunt.CurrentGemCount, gems);
            ClaimRewards();
        }

        MeteorHuntStageCompleted(hunt.RevealedItemIndices.Count, gems);
        var completed = hunt.IsBonusStage ? hunt.CompletedBonusStageIDs : hunt.CompletedStageIDs;
        completed.Add(hunt.CurrentStageSnapshot!.StageId);
        completed.RemoveRange(0, Math.Max(0, completed.Count - RememberedStages));
        hunt.CurrentStageIndex++;
        LoadNewStage();
    }

    private void ClaimRewards()
    {
        var hunt = SaveData;
        var rewards = CurrentEvent?.RewardList ?? [];
        for (int i = 0; i < rewards.Count; i++)
        {
            if (hunt.ClaimedRewardIndices.Contains(i) || hunt.CurrentGemCount < rewards[i].TargetGems)
                continue;

            foreach (var item in rewards[i].Items!)
                Give(item, string.Create(CultureInfo.InvariantCulture, $"meteor_hunt_reward_{i}"));

            hunt.ClaimedRewardIndices.Add(i);
            MeteorHuntRewardClaimed(i + 1);
            if (hunt.ClaimedRewardIndices.Count >= rewards.Count)
            {
                hunt.IsCompleted = true;
                OnCompleted.Raise();
            }

            OnRewardThresholdReached.Raise(i);
        }
    }

    /// A fault keeps neither the other rewards nor the next board back.
    private static void Give(MeteorRewardItem item, string source)
    {
        try
        {
            GiverService.Give(item.ToItemData(), source);
        }
        catch (Exception e)
        {
            Log.Error(e, "[MeteorHuntMediator] Failed to grant reward");
        }
    }
}
