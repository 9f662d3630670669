/*
 * Answers whether a booster may be offered for an advert and counts the watched ones in the
 * settings. The counts are valid only for the day stored beside them: reading treats another day's
 * counts as 0 without touching them, and RegisterWatched clears them before it counts the first
 * advert of a new day. Caps below 0 mean no limit and pass through the checks as -1.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Adverts;

/// Boosters for watching an advert: when that is offered, and how often a day.
public static class BoosterRewardedService
{
    private const string DailyDateKey = "booster_rewarded_daily_date";
    private const string DailyCountKey = "booster_rewarded_daily_count";
    private const string PerBoosterCountKeyPrefix = "booster_rewarded_daily_count_";

    private static VoskBoosterRewardedConfig Config => JsonController.BoosterRewardedConfig;

    private static KeyValueStore Settings => Platform.Current.Settings;

    public static bool CanShow(BoosterType type) => Config.vosk_booster_rewarded_enabled
        && !(Config.vosk_booster_rewarded_hide_for_no_ads_buyers && ServiceLocator.DataManager.GetNoAdsBuy)
        && ServiceLocator.DataManager.level >= Config.vosk_booster_rewarded_first_level_to_display
        && !IsCapReached(type)
        && RewardedAdvert.IsAvailable;

    /// <summary>
    /// Compares with exactly 0, because -1 stands for no cap and must not count as reached.
    /// </summary>
    public static bool IsCapReached(BoosterType type) => GetRemainingCount(type) == 0;

    /// <summary>
    /// A configured 0 or less still grants one.
    /// </summary>
    public static int GetBoosterGranted() => Math.Max(1, Config.vosk_booster_rewarded_booster_granted);

    /// Below 0: as often as the player likes.
    public static int GetCap(BoosterType type) =>
        Config.vosk_booster_rewarded_per_booster_cap && Config.vosk_booster_rewarded_daily_caps_per_booster is { } caps && (int)type < caps.Count
            ? caps[(int)type]
            : Config.vosk_booster_rewarded_daily_cap;

    /// -1 without a cap.
    public static int GetRemainingCount(BoosterType type) => GetCap(type) is >= 0 and var cap ? Math.Max(cap - GetDailyCount(type), 0) : -1;

    public static int GetDailyCount(BoosterType type) => Settings.GetText(DailyDateKey) != DailyCount.Day
        ? 0
        : Settings.GetInt(Config.vosk_booster_rewarded_per_booster_cap ? PerBoosterCountKeyPrefix + type : DailyCountKey);

    public static bool IsHintIconVisible(BoosterType type) => Config.vosk_booster_rewarded_show_hint_icon && CanShow(type);

    /// <summary>
    /// With a cap of 3 and hiding when full, the text first appears after one advert, when 2
    /// remain.
    /// </summary>
    public static bool IsRemainingTextVisible(BoosterType type) => Config.vosk_booster_rewarded_show_remaining_text
        && GetCap(type) >= 0
        && !(Config.vosk_booster_rewarded_hide_remaining_text_when_full && GetRemainingCount(type) >= GetCap(type));

    public static void RegisterWatched(BoosterType type)
    {
        if (Settings.GetText(DailyDateKey) != DailyCount.Day)
        {
            ResetCounters();
            // Has to follow the reset, which deletes the date as well.
            Settings.Set(DailyDateKey, DailyCount.Day);
        }

        // Both counts grow whichever one the configuration reads, so switching between shared and
        // separate caps during the day loses nothing.
        foreach (string key in new[] { DailyCountKey, PerBoosterCountKeyPrefix + type })
            Settings.Set(key, Settings.GetInt(key) + 1);

        Rarodo.FlushSettings();
    }

    public static void ResetCounters()
    {
        // Built from the names of the enum, which match the keys written elsewhere by appending
        // the type itself.
        foreach (string key in Enum.GetNames<BoosterType>().Select(static name => PerBoosterCountKeyPrefix + name).Append(DailyCountKey).Append(DailyDateKey))
            Settings.Delete(key);

        Rarodo.FlushSettings();
    }
}
