/*
 * Turns what happens in the game into queued server events, crash keys, saved counters and
 * messages to partners. The level methods set crash keys, update the counters, then call Tell,
 * which logs and hands over to Queue. Queue and Transaction both ask HasCore first, which drops
 * the event during a silent replay or when there is no core. SaveTogether holds back SaveStorage
 * and FlushSettings through a per-game flag until the outermost call ends. LevelStarted has to
 * come before a win or failure, because the time in a level is measured from the current level in
 * MonitoringUtils.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// The publisher's services as the game speaks to them.
public static class Rarodo
{
    public const string LEVEL_STARTED = "level_started";
    public const string LEVEL_COMPLETED = "level_completed";
    public const string LEVEL_FAILED = "level_failed";

    private const string EventPath = "/v3/event";

    /// <summary>
    /// True while the outermost SaveTogether runs; until it is cleared, SaveStorage and
    /// FlushSettings return without writing.
    /// </summary>
    private static readonly PerGame<bool> _savesTogether = new(static () => false);

    /// <summary>
    /// HasCore reads this and then yields no core, so events and transactions are dropped without
    /// the warning about a missing setup.
    /// </summary>
    private static readonly PerGame<bool> _isSilent = new(static () => false);

    /// What a replay does has been reported when it was played.
    public static bool IsSilent
    {
        get => _isSilent.Value;
        set => _isSilent.Value = value;
    }

    /// The player has taken a gift from the server.
    public static readonly Signal OnCollectibleClaimed = new();

    public static readonly Signal OnLevelCompleted = new();

    /// <summary>
    /// An empty originalLevelId makes Queue fill in the original_level of the current level, and
    /// the level time goes out as 0.
    /// </summary>
    public static void Event(string type, int level, Params? parameters = null, string originalLevelId = "") =>
        Tell(type, level, originalLevelId, levelTime: 0, parameters);

    public static void LevelStarted(int level, string id, Params? parameters)
    {
        SetCrashKeys("started_level", level, id);
        // Done before anything is queued: TimeInLevel and the id that Queue falls back on both
        // come from the current level.
        MonitoringUtils.GetInstance().SetCurrentLevel(level, id);

        var counters = MetaDataUtils.GetInstance();
        counters.SetToPrefs("rarodo_current_level", level);
        counters.IncrementByOne("rarodo_level_start_count");
        counters.IncrementByOne("rarodo_session_level_start_count");
        counters.SetToPrefs("rarodo_current_level_id", id);

        Tell(LEVEL_STARTED, level, id, levelTime: 0, parameters);
        TellAppEvents("level_start", level);
    }

    public static void LevelCompleted(int level, string id, Params? parameters)
    {
        SetCrashKeys("last_completed_level", level, id);
        // Read once before the counters and listeners run, so their work does not lengthen the
        // reported time.
        long time = TimeInLevel;

        var counters = MetaDataUtils.GetInstance();
        counters.RememberResult(level, id, isWon: true);
        counters.IncrementByOne("rarodo_level_complete_count");
        counters.IncrementByOne("rarodo_session_level_complete_count");

        Tell(LEVEL_COMPLETED, level, id, time, parameters);
        TellAppEvents("level_complete", level);
        // Listeners hear of the win only after it has been counted, queued and told to the
        // partners.
        OnLevelCompleted.Raise();
        AskForReview(level);
    }

    public static void LevelFailed(int level, string id, Params? parameters)
    {
        SetCrashKeys("last_failed_level", level, id);
        long time = TimeInLevel;

        var counters = MetaDataUtils.GetInstance();
        counters.IncrementByOne("rarodo_session_level_fail_count");
        // The first failure counts, and so does one on the level that was last remembered. With a
        // count of 2 and a last level of 7, failing 7 again adds one, while failing 8 adds nothing
        // here.
        if (counters.GetSessionLevelRecurringFailCount() == 0 || counters.GetLastLevel() == level)
            counters.IncrementByOne("rarodo_session_level_recurring_fail_count");

        // Has to follow the comparison above, which needs the last level as it was before this
        // failure.
        counters.RememberResult(level, id, isWon: false);

        Tell(LEVEL_FAILED, level, id, time, parameters);
        TellAppEvents("level_failed", level);
    }

    /// A step in the life of an advert, when the server wants to know of them.
    public static void AdEventV2(string type, string json)
    {
        RarodoLog.Log("AD", $"Event: {type} JSON: {json}");
        // Either switch is enough, and a missing core, response or ad_config counts as off. The
        // event belongs to no level, so it carries -1, and the empty id lets Queue use the current
        // level's.
        if (RarodoCore.Instance?.openResponse?.ad_config?.ad_callback_logs == true || RemoteConfig.GetBool("vosk_ad_callback_logs_enabled", false))
            Queue("/v3/ad_event", "AdEvent_" + type, -1, "", levelTime: 0, Params.New().CustomString(json));
    }

    /// Coins or boosters that came (a positive amount) or went, and what the player has now.
    public static void Transaction(string type, int level, long amount, long finalAmount, string source)
    {
        if (!HasCore(out var core))
            return;

        core.Events.Add("/v3/transaction", new TransactionData(type, amount, finalAmount, source, level));
        // The starting balance is worked back from the final one: an amount of -30 that leaves 70
        // is told as 100 going to 70. The source serves as the name of the event.
        Partners.Tell(PartnerKind.Publishing, source,
            new("currency", type),
            new("amount", Text(amount)),
            new("starting_balance", Text(finalAmount - amount)),
            new("ending_balance", Text(finalAmount)));
    }

    /// Whatever is saved in here reaches the disk in one piece, at the end: a crash can't leave half of it.
    public static void SaveTogether(Action changes)
    {
        // A call inside another one only makes its changes; the outer call does the saving for
        // both.
        if (_savesTogether.Value)
        {
            changes();
            return;
        }

        _savesTogether.Value = true;
        try
        {
            changes();
        }
        finally
        {
            // The flag must fall before the two saves, which would otherwise return at once.
            // Because this is in the finally block, changes made before an exception are saved
            // too, and the exception then goes on to the caller.
            _savesTogether.Value = false;
            SaveStorage();
            FlushSettings();
        }
    }

    /// Writes what is kept beside the record.
    public static void FlushSettings()
    {
        if (!_savesTogether.Value)
            Platform.Current.Settings.Flush();
    }

    public static void ShowFAQ() => ServiceLocator.UIManager.Show(UITypes.HelpPopup);

    public static void ShowSettingsView() => ServiceLocator.UIManager.Show(UITypes.PrivacyPopup);

    public static void OpenURL(string url) => Platform.Current.OpenLink(url);

    public static void SaveStorage()
    {
        if (_savesTogether.Value)
            return;

        RarodoLog.Log("STORAGE", "Saving storage data");
        RarodoStorageManager.GetInstance().SaveStorage();
    }

    public static int GetPendingCollectiblesCount() => RarodoStorageManager.GetInstance().Collectibles.Count;

    public static bool HasPendingCollectibles() => GetPendingCollectiblesCount() > 0;

    public static IReadOnlyList<CollectibleInfo> GetPendingCollectibles() => RarodoStorageManager.GetInstance().Collectibles.Waiting;

    public static void ClaimNextCollectible()
    {
        // Noted before ClaimNext, which may empty the queue. If nothing was waiting, ClaimNext
        // still runs, but no event is sent and no listener is called.
        bool hasOne = HasPendingCollectibles();
        RarodoStorageManager.GetInstance().Collectibles.ClaimNext();
        if (!hasOne)
            return;

        Event("collectible_claimed", -1, Params.New());
        OnCollectibleClaimed.Raise();
    }

    /// <summary>
    /// In the unit of Utils.Timestamp, counted from the level_time of the current level.
    /// </summary>
    private static long TimeInLevel => Utils.Timestamp() - MonitoringUtils.GetInstance().CurrentLevel.level_time;

    private static void Tell(string type, int level, string levelId, long levelTime, Params? parameters)
    {
        RarodoLog.Log("EVENT", $"Event: {type}, Level: {level}, Parameters: {parameters?.ToString() ?? "no parameters"}");
        Queue(EventPath, type, level, levelId, levelTime, parameters);
    }

    private static void Queue(string path, string type, int level, string levelId, long levelTime, Params? parameters)
    {
        if (!HasCore(out var core))
            return;

        // Events that name no level, such as those of adverts, are filed under the level being
        // played.
        string id = levelId.Length > 0 ? levelId : MonitoringUtils.GetInstance().CurrentLevel.original_level;
        core.Events.Add(path, new EventData(type, level, id, levelTime, parameters));
    }

    /// <summary>
    /// True exactly when core is not null, so callers may use it without another check. Silence
    /// wins over an existing core, and only an unexpected lack of one is warned about.
    /// </summary>
    private static bool HasCore([NotNullWhen(true)] out RarodoCore? core)
    {
        core = IsSilent ? null : RarodoCore.Instance;
        if (core == null && !IsSilent)
            Log.Warning("The publisher's services have not been set up in the first scene: an event is lost.");

        return core != null;
    }

    /// <summary>
    /// Writes a pair of keys, such as started_level and started_level_id, plus the total of wins.
    /// LevelCompleted calls this before it raises its counters.
    /// </summary>
    private static void SetCrashKeys(string key, int level, string id)
    {
        RarodoLog.LogCustomKey(key, Text(level));
        RarodoLog.LogCustomKey(key + "_id", id);
        RarodoLog.LogCustomKey("total_level_completes", Text(MetaDataUtils.GetInstance().GetLevelCompleteCount()));
    }

    private static void TellAppEvents(string what, int level) => Partners.Tell(PartnerKind.AppEvents, what, new KeyValuePair<string, string>("value", Text(level)));

    /// At the one level that the server names.
    private static void AskForReview(int level)
    {
        // Without a value from the server the setting is -1, which matches no ordinary level, so
        // nobody is asked.
        if (RemoteConfig.GetInt("vosk_rate_us_show_on_level_completed", -1) != level)
            return;

        Report("RateUs_ShowCalled");
        // Not awaited: the answer is reported later, with the level caught here. If another
        // request is already running the callback is not called, so RateUs_ShowCalled can stand
        // without a result.
        RarodoStoreReview.RequestReview(isShown => Report(isShown ? "RateUs_Shown" : "RateUs_NotShown")).Forget();

        void Report(string type) => Event(type, level, Params.New().Set("source", "level_completed"));
    }

    /// <summary>
    /// The invariant culture keeps numbers the same whatever language the device is set to.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
