/*
 * Reports levels from start to win, failure or giving up, and offers Send for any other event.
 * Send logs a line and calls Rarodo.Event; SendLevel logs too, but adds the level id and calls the
 * Rarodo method that also keeps counters. Parameters are built in layers: Situation gives the
 * player's state, and OrbUses, Multipliers and Failure add to it. SetGameplayFailContext and
 * LevelStarted store values per game that later reports read, so they have to run before those.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;

namespace Scurry.Game.Analytics;

/// What the game tells about how it is played: levels here, everything else in the other half.
/// A report of one feature needs no method here. It is a line where it happens:
///   TavrinEventManager.Send("offer_shown", Params.New().Set("type", name));
public static partial class TavrinEventManager
{
    /// <summary>
    /// These three are set together by SetGameplayFailContext and keep their values until its next
    /// call; LevelStarted does not clear them.
    /// </summary>
    private static readonly PerGame<int> _gameplayFailCount = new(static () => 0);
    private static readonly PerGame<double> _gameplayFailRemainingPercentage = new(static () => 0);
    private static readonly PerGame<int> _gameplayOfferStage = new(static () => 0);

    /// As they were when the level began: winning it changes them.
    private static readonly PerGame<int> _cachedMeteorHuntMultiplier = new(static () => 0);
    private static readonly PerGame<int> _cachedDynamicQuestMultiplier = new(static () => 0);

    public static int GetLevel => Data.level;

    private static DataManager Data => ServiceLocator.DataManager;

    /// <summary>
    /// Without a manager or a running event this is 0, which tells "no event" apart from a
    /// multiplier of 1.
    /// </summary>
    private static int MeteorHuntMultiplier => ServiceLocator.MeteorHuntManager is { IsEventActive: true } hunt ? hunt.TokenMultiplier : 0;

    /// <summary>
    /// Halves round to the even number, so 2.5 gives 2 and 3.5 gives 4, and anything negative
    /// becomes 0.
    /// </summary>
    private static int DynamicQuestMultiplier =>
        ServiceLocator.DynamicQuestSystem is { IsActive: true } quest ? Math.Max(0, (int)MathF.Round(quest.GetCurrentStreakMultiplier())) : 0;

    /// At the player's level, unless it is about another one. The tag says in the log who tells.
    public static void Send(string name, Params? parameters = null, int? level = null, string tag = nameof(TavrinEventManager))
    {
        // Only a null level means the player's own; 0 and -1 are passed on as they are.
        Log.Info(EventLines.Write(tag, name, level ?? GetLevel, parameters));
        Rarodo.Event(name, level ?? GetLevel, parameters);
    }

    /// Goes along with the events that follow.
    public static void SetGameplayFailContext(int failCount, double failRemainingPercentage, int offerStage) =>
        (_gameplayFailCount.Value, _gameplayFailRemainingPercentage.Value, _gameplayOfferStage.Value) = (failCount, failRemainingPercentage, offerStage);

    public static void LevelStarted()
    {
        // A board that is played by itself has nobody to tell, and a replay has been told of.
        if (!GameInstaller.HasStarted || Rarodo.IsSilent)
            return;

        (_cachedMeteorHuntMultiplier.Value, _cachedDynamicQuestMultiplier.Value) = (MeteorHuntMultiplier, DynamicQuestMultiplier);
        // The fail count is a plain 0 here, because the stored one may still belong to an earlier
        // level. The reason is the text "null", not a missing value.
        SendLevel(Rarodo.LevelStarted, Rarodo.LEVEL_STARTED, Multipliers(Situation("null", failCount: 0)
            .Set("fail_remaining_level_percentage", 0.0)
            .Set("move_count", 0.0)));
    }

    public static void LevelCompleted(int moveCount, double time)
    {
        // Takes the multipliers kept by LevelStarted instead of calling Multipliers, which would
        // read them as they are after the win.
        SendLevel(Rarodo.LevelCompleted, Rarodo.LEVEL_COMPLETED, OrbUses(Situation("null", _gameplayFailCount.Value))
            .Set("time", time)
            .Set("move_count", (double)moveCount)
            .Set("meteor_hunt_multiplier", (double)_cachedMeteorHuntMultiplier.Value)
            .Set("dynamic_quest_multiplier", (double)_cachedDynamicQuestMultiplier.Value));
        // The streak is the distance from the stored winStreak to the level: at level 20 with 17
        // stored, the event says 3.
        Send("consecutive_level_completed", OrbUses(Params.New()
            .Set("win_streak", GetLevel - Data.PlayerSaveDataStorage.winStreak)
            .Set("same_level_enter_count", 0)
            .Set("rainbow_orb_step", Data.PlayerSaveDataStorage.RainbowOrbProgress)));
        // Names the step after the present one, but no further than the last: with a last step of
        // 3, both 2 and 3 are reported as 3.
        if (UfoDrop.IsReached)
            Send("alien_delivery_step_reached", Params.New().Set("alien_delivery_step", Math.Min(UfoDrop.Step + 1, UfoDrop.LastStep)));
    }

    /// <summary>
    /// A levelId replaces only the id; the level number is still the player's own.
    /// </summary>
    public static void LevelFailed(int moveCount, string reason, string? levelId = null) =>
        SendLevel(Rarodo.LevelFailed, Rarodo.LEVEL_FAILED, Failure(reason, "move_count", moveCount), levelId);

    /// <summary>
    /// Has the same parameters as a failure, but goes through Send, so the failure counters in
    /// Rarodo stay as they are.
    /// </summary>
    public static void GiveUp(int moveCount, string reason) => Send("giveup_clicked", Failure(reason, "move_count", moveCount));

    /// <summary>
    /// The three answers to the offer put its stage where a failure has its move count.
    /// </summary>
    public static void KeepPlayingPurchased(string failReason) => Send("keep_playing_purchased", Failure(failReason, "offer_stage", _gameplayOfferStage.Value));

    public static void KeepPlayingCantafford(string failReason) => Send("keep_playing_cantafford", Failure(failReason, "offer_stage", _gameplayOfferStage.Value));

    public static void KeepPlayingRejected(string failReason) => Send("keep_playing_rejected", Failure(failReason, "offer_stage", _gameplayOfferStage.Value));

    /// The player gave a level up, and the UFO will bring nothing to the next one.
    public static void FailLevelAddWinStreak()
    {
        // At step 0 nothing has been gained yet, so there is nothing to report as lost.
        if (UfoDrop.IsReached && UfoDrop.Step > 0)
            Send("alien_delivery_lost", Params.New().Set("alien_delivery_step", UfoDrop.Step));
    }

    public static void RainbowSlotClosed(double failRemainingPercentage)
    {
        // As in LevelStarted, a board that runs without the started game reports nothing.
        if (!GameInstaller.HasStarted || !UfoDrop.IsTest)
            return;

        Send("rainbow_slot_closed", Params.New()
            .Set("alien_delivery_step", UfoDrop.Step)
            .Set("alien_delivery_capacity", UfoDrop.Capacity)
            .Set("fail_remaining_level_percentage", failRemainingPercentage));
    }

    /// The level being played, as the events name it.
    public static string GetLoopControlLevelId()
    {
        // Catches both a missing launcher and a launcher without a loader; the saved id then
        // stands in, without a loop suffix.
        if (ServiceLocator.GameLauncher?.LevelLoader is not { } levels)
        {
            Log.Warning("[TavrinEventManager] LevelLoadingSystem is null, falling back to levelSaveID");
            return Data.PlayerSaveDataStorage.levelSaveID.ToString(CultureInfo.InvariantCulture);
        }

        string id = levels.GetCurrentLevelId().ToString(CultureInfo.InvariantCulture);
        // Loop levels are told apart by their round: id 42 in loop 3 becomes "42_Loop_3", and
        // outside the loop it is just "42".
        return levels.IsInLoopLevels() ? $"{id}_Loop_{Data.GetLoopID}" : id;
    }

    /// <summary>
    /// The name is used only for the log line, while the method in tell puts its own name on the
    /// event. Callers have to pass a matching pair.
    /// </summary>
    private static void SendLevel(Action<int, string, Params> tell, string name, Params parameters, string? levelId = null)
    {
        string id = levelId ?? GetLoopControlLevelId();
        Log.Info(EventLines.Write(nameof(TavrinEventManager), name, GetLevel, parameters, id));
        tell(GetLevel, id, parameters);
    }

    /// What the player has at this moment of a level.
    private static Params Situation(string reason, int failCount)
    {
        // Everything is read at the time of the call, so this must run before the money or hearts
        // it should show are changed. The delivery counts as step 0 and capacity 0 until it is
        // reached.
        var hearts = ServiceLocator.HealthSystem;
        return Params.New()
            .Set("fail_reason", reason)
            .Set("inf_heart", hearts.IsUnlimitedHealthActive() ? "true" : "false")
            .Set("x2_bonus", X2BonusService.IsActive() ? "true" : "false")
            .Set("money", Data.Money)
            .Set("heart", hearts.GetCurrentHealth())
            .Set("fail_count", failCount)
            .Set("alien_delivery_step", UfoDrop.IsReached ? UfoDrop.Step : 0)
            .Set("alien_delivery_capacity", UfoDrop.IsReached ? UfoDrop.Capacity : 0)
            .Set("rainbow_orb_step", Data.PlayerSaveDataStorage.RainbowOrbProgress);
    }

    /// <summary>
    /// The countKey decides what the number means: "move_count" for a failure or giving up,
    /// "offer_stage" for an offer. The multipliers are the present ones, since only a win needs
    /// those kept from the start.
    /// </summary>
    private static Params Failure(string reason, string countKey, int count) => Multipliers(OrbUses(Situation(reason, _gameplayFailCount.Value))
        .Set("fail_remaining_level_percentage", _gameplayFailRemainingPercentage.Value)
        .Set(countKey, (double)count));

    /// <summary>
    /// Without an analytics bridge the count is 0. Hands the parameters back so that calls can be
    /// chained.
    /// </summary>
    private static Params OrbUses(Params parameters) => parameters.Set("rainbow_orb_used_count", ServiceLocator.RainbowOrbManager.AnalyticsBridge?.UsedCountInLevel ?? 0);

    private static Params Multipliers(Params parameters) => parameters
        .Set("meteor_hunt_multiplier", (double)MeteorHuntMultiplier)
        .Set("dynamic_quest_multiplier", (double)DynamicQuestMultiplier);
}
