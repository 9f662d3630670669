using System.Globalization;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Events.MeteorHunt;

/// What is told of a hunt. Without a hunt nothing is.
public static class MeteorHuntTavrinEvents
{
    public static string? GetCurrentEventId => Hunt?.EventID;

    public static int GetCurrentTokenAmount => Hunt?.CurrentTokenCount ?? 0;

    public static string GetCurrentRewardStep => Text(Hunt is { } hunt ? hunt.ClaimedRewardIndices.Count + 1 : 0);

    public static string GetCurrentStageId => Text(Hunt?.CurrentStageSnapshot?.StageId ?? 0);

    public static int GetCurrentMultiplier => Hunt is { } hunt
        ? TokenCalculator.GetGemMultiplier(hunt.CurrentGemMultiplierIndex, hunt.CurrentEventData?.GemMultipliers)
        : 0;

    /// Grows with the rewards that have been reached.
    public static int GetCurrentStageDifficulty => Hunt is not { } hunt
        ? 0
        : hunt.CurrentEventData?.RewardList?.Count(reward => reward.TargetGems <= hunt.CurrentGemCount) switch
        {
            >= 10 => 3,
            >= 5 => 2,
            _ => 1,
        };

    private static MeteorHuntSaveData? Hunt =>
        ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData is { EventID.Length: > 0 } hunt ? hunt : null;

    public static void MeteorHuntStarted(string? eventId) => Send("started", Hunted(eventId));

    public static void MeteorHuntFinished(string? eventId, int tokenAmount) => Send("finished", Tokens(eventId, tokenAmount));

    public static void MeteorHuntCompleted(string? eventId, int tokenAmount) => Send("completed", Tokens(eventId, tokenAmount));

    public static void MeteorHuntRewardClaimed(string? eventId, string rewardStep, int tokenAmount, int selectedMultiplier) =>
        Send("reward_claimed", Reward(eventId, rewardStep, tokenAmount, selectedMultiplier));

    public static void MeteorHuntLastChanceOfferShowed(string? eventId, string rewardStep, int tokenAmount, int selectedMultiplier) =>
        Send("last_chance_offer_showed", Reward(eventId, rewardStep, tokenAmount, selectedMultiplier));

    public static void MeteorHuntLastChanceOfferRejected(string? eventId, string rewardStep, int tokenAmount, int selectedMultiplier) =>
        Send("last_chance_offer_rejected", Reward(eventId, rewardStep, tokenAmount, selectedMultiplier));

    public static void MeteorHuntLastChanceOfferAccepted(string? eventId, string rewardStep, int tokenAmount, int selectedMultiplier) =>
        Send("last_chance_offer_accepted", Reward(eventId, rewardStep, tokenAmount, selectedMultiplier));

    public static void MeteorHuntStageStarted(string? eventId, string rewardStep, string stageId, int tokenAmount, int selectedMultiplier, int stageDifficulty) =>
        Send("stage_started", Stage(eventId, rewardStep, stageId, tokenAmount, selectedMultiplier, stageDifficulty));

    public static void MeteorHuntStageCompleted(string? eventId, string rewardStep, string stageId, int tokenAmount, int selectedMultiplier, int stageDifficulty, int moveCount, double gemCount) =>
        Send("stage_completed", Stage(eventId, rewardStep, stageId, tokenAmount, selectedMultiplier, stageDifficulty).Set("move_count", moveCount).Set("gem_count", gemCount));

    public static void MeteorHuntMeteorSelected(string? eventId, string rewardStep, string stageId, int tokenAmount, int selectedMultiplier, int stageDifficulty, double moveOrder, double meteorOrder) =>
        Send("meteor_selected", Stage(eventId, rewardStep, stageId, tokenAmount, selectedMultiplier, stageDifficulty).Set("move_order", moveOrder).Set("meteor_order", meteorOrder));

    public static void MeteorHuntTutorial(string? eventId, string tutorialStep) => Send("tutorial", Hunted(eventId).Set("tutorial_step", tutorialStep));

    public static void MeteorHuntBonusRewardClaimed(string? eventId, string rewardStep, string stageId, int tokenAmount, int rewardType, int rewardAmount) =>
        Send("bonus_reward_claimed", Tokens(eventId, tokenAmount)
            .Set("reward_step", rewardStep)
            .Set("stage_id", stageId)
            .Set("reward_type", rewardType)
            .Set("reward_amount", rewardAmount));

    private static Params Hunted(string? eventId) => Params.New().Set("event_id", eventId);

    private static Params Tokens(string? eventId, int tokenAmount) => Hunted(eventId).Set("token_amount", tokenAmount);

    private static Params Reward(string? eventId, string rewardStep, int tokenAmount, int selectedMultiplier) =>
        Tokens(eventId, tokenAmount).Set("reward_step", rewardStep).Set("selected_multiplier", selectedMultiplier);

    private static Params Stage(string? eventId, string rewardStep, string stageId, int tokenAmount, int selectedMultiplier, int stageDifficulty) =>
        Reward(eventId, rewardStep, tokenAmount, selectedMultiplier).Set("stage_id", stageId).Set("stage_difficulty", stageDifficulty);

    private static void Send(string name, Params parameters)
    {
        if (!string.IsNullOrEmpty(parameters.stringVals["event_id"]))
            TavrinEventManager.Send("meteor_hunt_" + name, parameters);
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
