/*
 * Reports the steps of a hunt to analytics. Each public method names an event and picks a set of
 * parameters, and the sets build on each other: Hunted, Tokens, Reward, Stage. Values are read
 * from the save at the moment of the call, so a caller has to report before it changes what the
 * event should show. Send drops the event when there is no hunt.
 */
using System.Globalization;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Events.MeteorHunt;

/// What is told of a hunt, with how it stands just then. Without a hunt nothing is.
public static class MeteorHuntTavrinEvents
{
    public static string? GetCurrentEventId => Hunt?.EventID;

    public static int GetCurrentTokenAmount => Hunt?.CurrentTokenCount ?? 0;

    /// <summary>
    /// The step being played for, counted from 1: with two rewards claimed it is "3". Without a
    /// hunt it is "0".
    /// </summary>
    public static string GetCurrentRewardStep => Text(Hunt is { } hunt ? hunt.ClaimedRewardIndices.Count + 1 : 0);

    public static string GetCurrentStageId => Text(Hunt?.CurrentStageSnapshot?.StageId ?? 0);

    public static int GetCurrentMultiplier => Hunt?.GemMultiplier ?? 0;

    /// <summary>
    /// Goes by the rewards unlocked with gems, not by those claimed, so it can run ahead of the
    /// reward step.
    /// </summary>
    public static int GetCurrentStageDifficulty => Hunt is { } hunt ? RewardBasedDifficultyStrategy.GetDifficultyForRewardCount(hunt.UnlockedRewardCount) : 0;

    /// <summary>
    /// An empty id counts as no hunt, just like missing save data.
    /// </summary>
    private static MeteorHuntSaveData? Hunt =>
        ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData is { EventID.Length: > 0 } hunt ? hunt : null;

    public static void MeteorHuntStarted() => Send("started", Hunted());

    public static void MeteorHuntFinished() => Send("finished", Tokens());

    public static void MeteorHuntCompleted() => Send("completed", Tokens());

    public static void MeteorHuntRewardClaimed(int rewardStep) => Send("reward_claimed", Reward().Set("reward_step", Text(rewardStep)));

    public static void MeteorHuntLastChanceOfferShowed() => Send("last_chance_offer_showed", Reward());

    public static void MeteorHuntLastChanceOfferRejected() => Send("last_chance_offer_rejected", Reward());

    public static void MeteorHuntLastChanceOfferAccepted() => Send("last_chance_offer_accepted", Reward());

    public static void MeteorHuntStageStarted() => Send("stage_started", Stage());

    public static void MeteorHuntStageCompleted(int moveCount, double gemCount) =>
        Send("stage_completed", Stage().Set("move_count", moveCount).Set("gem_count", gemCount));

    /// How many meteors have been opened on this board, and where the last one lay.
    public static void MeteorHuntMeteorSelected(double moveOrder, double meteorOrder) =>
        Send("meteor_selected", Stage().Set("move_order", moveOrder).Set("meteor_order", meteorOrder));

    public static void MeteorHuntTutorial(int step) => Send("tutorial", Hunted().Set("tutorial_step", Text(step)));

    public static void MeteorHuntBonusRewardClaimed(int rewardType, int rewardAmount) => Send("bonus_reward_claimed", Tokens()
        .Set("reward_step", GetCurrentRewardStep)
        .Set("stage_id", GetCurrentStageId)
        .Set("reward_type", rewardType)
        .Set("reward_amount", rewardAmount));

    private static Params Hunted() => Params.New().Set("event_id", GetCurrentEventId);

    private static Params Tokens() => Hunted().Set("token_amount", GetCurrentTokenAmount);

    private static Params Reward() => Tokens().Set("reward_step", GetCurrentRewardStep).Set("selected_multiplier", GetCurrentMultiplier);

    private static Params Stage() => Reward().Set("stage_id", GetCurrentStageId).Set("stage_difficulty", GetCurrentStageDifficulty);

    /// <summary>
    /// The parameters are built before this check, so the getters above have to cope with a missing
    /// hunt and give null or zero.
    /// </summary>
    private static void Send(string name, Params parameters)
    {
        if (Hunt != null)
            TavrinEventManager.Send("meteor_hunt_" + name, parameters);
    }

    /// <summary>
    /// The invariant culture keeps the digits and sign the same on every device.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
