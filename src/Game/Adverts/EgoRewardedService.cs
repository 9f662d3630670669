/*
 * Decides whether the player may go on after a lost level for a rewarded advert, from remote
 * settings, the last level where one was watched and a count per day. RegisterWatched has to
 * follow each watch, or neither limit moves.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Going on after a lost level for watching an advert: once a level, and not too often a day.
public static class EgoRewardedService
{
    private const string LastLevelKey = "ego_rewarded_last_level";

    private static readonly DailyCount _watched = new("ego_rewarded_daily");

    private static VoskEgoRewardedConfig Config => JsonController.EgoRewardedConfig;

    public static bool CanShow(int level) => Config.vosk_ego_rewarded_enabled
        && level >= Config.vosk_ego_rewarded_first_level_to_display
        && !HasWatchedThisLevel(level)
        && !IsDailyCapReached()
        && RewardedAdvert.IsAvailable;

    /// <summary>
    /// One level is remembered, so a watch on level 8 replaces one on level 7.
    /// </summary>
    public static bool HasWatchedThisLevel(int level) => Platform.Current.Settings.GetInt(LastLevelKey, -1) == level;

    /// <summary>
    /// A cap of -1 means no limit, while 0 is reached before the first watch.
    /// </summary>
    public static bool IsDailyCapReached() => Config.vosk_ego_rewarded_daily_cap != -1 && _watched.Today >= Config.vosk_ego_rewarded_daily_cap;

    public static void RegisterWatched(int level)
    {
        Platform.Current.Settings.Set(LastLevelKey, level);
        _watched.Add();
    }
}
