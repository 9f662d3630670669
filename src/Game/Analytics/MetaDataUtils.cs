/*
 * Reads and writes the player's counters straight in the platform's settings and keeps no copy, so
 * a value set under a key is what the matching getter reads next. RememberResult records the end
 * of a level, and BeginSession clears the counters of the session while the others live on. Unlike
 * LtvManager, it does not flush the settings itself.
 */
using Scurry.Engine;

namespace Scurry.Game.App;

/// Counters of the player's whole time with the game and of this session, for adverts and the social services.
public sealed class MetaDataUtils
{
    private const string History = "rarodo_last_X_levels_fail_count";
    private const int HistoryLength = 10;

    private static readonly MetaDataUtils _instance = new();

    /// <summary>
    /// A new counter of the session has to be listed here, or it carries on into the next one.
    /// </summary>
    private static readonly string[] _ofTheSession =
    [
        "rarodo_session_level_start_count",
        "rarodo_session_level_complete_count",
        "rarodo_session_level_fail_count",
        "rarodo_session_level_recurring_fail_count",
        "rarodo_session_TV_Interstitial_watch_Counter",
        "rarodo_session_TV_rewarded_watch_Counter",
    ];

    /// <summary>
    /// Looked up at each use, so the one static instance follows whichever platform is current.
    /// </summary>
    private static KeyValueStore Settings => Platform.Current.Settings;

    public static MetaDataUtils GetInstance() => _instance;

    public int GetCurrentLevel() => Settings.GetInt("rarodo_current_level");

    public int GetLastLevel() => Settings.GetInt("rarodo_last_level");

    public int GetLevelCompleteCount() => Settings.GetInt("rarodo_level_complete_count");

    public int GetSessionLevelRecurringFailCount() => Settings.GetInt("rarodo_session_level_recurring_fail_count");

    public int GetTotalInterstitialCount() => Settings.GetInt("rarodo_TV_Interstitial_watch_Counter");

    public int GetTotalRewardedCount() => Settings.GetInt("rarodo_TV_rewarded_watch_Counter");

    public void SetToPrefs(string key, int value) => Settings.Set(key, value);

    public void SetToPrefs(string key, string value) => Settings.Set(key, value);

    public void IncrementByOne(string key) => Settings.Set(key, Settings.GetInt(key) + 1);

    /// W for a win, F for a lost level; the newest stands last.
    public void UpdateLastXLevelsFailCount(char result)
    {
        string all = Settings.GetText(History) + result;
        // Keeps the last ten: with ten stored, the new one makes eleven and the cut starts at 1.
        // With fewer, Max holds the start at 0 and all stay.
        Settings.Set(History, all[Math.Max(0, all.Length - HistoryLength)..]);
    }

    /// <summary>
    /// To be called once per finished level: the first three values are overwritten, but each call
    /// adds another letter to the history.
    /// </summary>
    internal void RememberResult(int level, string id, bool isWon)
    {
        SetToPrefs("rarodo_last_level", level);
        SetToPrefs("rarodo_last_level_state", isWon ? "SUCCESS" : "FAILED");
        SetToPrefs("rarodo_last_level_id", id);
        UpdateLastXLevelsFailCount(isWon ? 'W' : 'F');
    }

    internal void BeginSession()
    {
        foreach (string key in _ofTheSession)
            Settings.Delete(key);
    }
}
