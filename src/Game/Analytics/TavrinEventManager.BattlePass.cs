/*
 * Reports what happens in the battle pass through Send, which adds the player's level unless one
 * is given. SeasonDates and Tier build the parameters that several events share. Methods that take
 * a version report that season, while the others read the number from BattlePassManager when they
 * are called.
 */
using System.Globalization;
using Scurry.Game.App;
using Scurry.Game.Events.BattlePass;

namespace Scurry.Game.Analytics;

/// The season and its tiers.
public static partial class TavrinEventManager
{
    private static BattlePassManager Seasons => ServiceLocator.BattlePassManager;

    private static int SeasonVersion => Seasons.SeasonVersion;

    /// <summary>
    /// Becomes 0 when there is no current battle pass, so an event is still sent then.
    /// </summary>
    private static int TierCount => Seasons.GetCurrentBattlePass()?.TierCount() ?? 0;

    public static void BattlePassActivated(int tier) => Send("battle_pass_activated", SeasonDates()
        .Set("tier", tier)
        .Set("battle_pass_no", SeasonVersion)
        .Set("total_steps", TierCount));

    public static void BattlePassTierUnlocked(int tier, bool battlePass, int version) => Send("battle_pass_tier_unlocked", Tier(tier, battlePass, version));

    /// The reward is "free" or "paid".
    public static void BattlePassRewardClaimed(string type, int tier) => Send("battle_pass_reward_claimed", Params.New()
        .Set("reward_type", type)
        .Set("tier", tier)
        .Set("battle_pass_no", SeasonVersion));

    public static void BattlePassBankCompleted(int tier, bool battlePass, int version) => Send("battle_pass_bank_completed", Tier(tier, battlePass, version));

    public static void BattlePassBankClaimed(int tier, bool battlePass, int amount) =>
        Send("battlepass_bank_claimed", Tier(tier, battlePass, SeasonVersion).Set("amount", amount));

    /// <summary>
    /// SourceSave is read at this moment, so the tap that led to the purchase has to be stored
    /// before this is called.
    /// </summary>
    public static void BattlePassGoldenTicketActivated(bool consecutiveBattle, int tier) => Send("battle_pass_golden_ticket_activated", SeasonDates()
        .Set("consecutive_battle_pass_purchase", consecutiveBattle ? "true" : "false")
        .Set("source", SourceSave)
        .Set("tier", tier)
        .Set("battle_pass_no", SeasonVersion)
        .Set("total_steps", TierCount));

    /// <summary>
    /// The caller gives the level, which replaces the player's present one in Send.
    /// </summary>
    public static void BattlePassDeactivated(int tier, int version, int level) =>
        Send("battle_pass_deactivated", Params.New().Set("tier", tier).Set("battle_pass_no", version), level);

    /// The season may be one that has just ended.
    private static Params Tier(int tier, bool battlePass, int version) => Params.New()
        .Set("tier", tier)
        .Set("battle_pass_no", version)
        .Set("golden_ticket_activated", battlePass ? 1 : 0);

    /// <summary>
    /// These are the manager's dates at the time of the call, so they fit only events about the
    /// season it holds then.
    /// </summary>
    private static Params SeasonDates() => Params.New()
        .Set("battle_pass_start_date", Date(Seasons.SeasonStartDate))
        .Set("battle_pass_finish_date", Date(Seasons.SeasonEndDate));

    /// <summary>
    /// With the device's own culture, another calendar could put a different year into the text.
    /// </summary>
    private static string Date(DateTime day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
