using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// The publisher's services as the game speaks to them.
public static class Rarodo
{
    private static bool _savesTogether;

    /// The player has taken a gift from the server.
    public static readonly Signal OnCollectibleClaimed = new();

    public static void Event(string type, int level, Params? parameters = null, string originalLevelId = "")
    {
        parameters ??= Params.New();
        RarodoLog.Log("EVENT", $"Event: {type}, Level: {level}, Parameters: {parameters}");
        if (originalLevelId.Length > 0)
            parameters.Set("original_level_id", originalLevelId);

        RarodoCore.Instance?.Events.Add(type, level, parameters.Values);
    }

    public static void LevelStarted(int level, string id, Params parameters)
    {
        var counters = MetaDataUtils.GetInstance();
        counters.SetToPrefs("rarodo_current_level", level);
        counters.IncrementByOne("rarodo_level_start_count");
        counters.IncrementByOne("rarodo_session_level_start_count");
        counters.SetToPrefs("rarodo_current_level_id", id);
        Event("level_started", level, parameters, id);
    }

    public static void LevelCompleted(int level, string id, Params parameters)
    {
        var counters = MetaDataUtils.GetInstance();
        counters.RememberResult(level, id, isWon: true);
        counters.IncrementByOne("rarodo_level_complete_count");
        counters.IncrementByOne("rarodo_session_level_complete_count");
        Event("level_completed", level, parameters, id);
    }

    public static void LevelFailed(int level, string id, Params parameters)
    {
        var counters = MetaDataUtils.GetInstance();
        counters.IncrementByOne("rarodo_session_level_fail_count");
        if (counters.GetSessionLevelRecurringFailCount() == 0 || counters.GetLastLevel() == level)
            counters.IncrementByOne("rarodo_session_level_recurring_fail_count");

        counters.RememberResult(level, id, isWon: false);
        Event("level_failed", level, parameters, id);
    }

    /// Coins or boosters that came (a positive amount) or went, and what the player has now.
    public static void Transaction(string type, int level, long amount, long finalAmount, string source)
    {
        if (RarodoCore.Instance == null)
            RarodoLog.LogError("RARODO", "A transaction before the services have started is lost.");

        Event("transaction", level, Params.New()
            .Set("type", type)
            .Set("amount", amount)
            .Set("final_amount", finalAmount)
            .Set("source", source));
    }

    /// Whatever is saved in here reaches the disk in one piece, at the end: a crash can't leave half of it.
    public static void SaveTogether(Action changes)
    {
        if (_savesTogether)
        {
            changes();
            return;
        }

        _savesTogether = true;
        try
        {
            changes();
        }
        finally
        {
            _savesTogether = false;
            SaveStorage();
            FlushSettings();
        }
    }

    /// Writes what is kept beside the record.
    public static void FlushSettings()
    {
        if (!_savesTogether)
            Platform.Current.Settings.Flush();
    }

    /// There are pages with help: whoever runs a server can name them in settings.json.
    public static bool HasFAQ => BackendSettings.Current.HasHost("help");

    public static void ShowFAQ() => OpenURL(BackendSettings.Current.Url("help", ""));

    public static void ShowSettingsView() => ServiceLocator.UIManager.Show(UITypes.PrivacyPopup);

    public static void OpenURL(string url) => Platform.Current.OpenLink(url);

    public static void SaveStorage()
    {
        if (_savesTogether)
            return;

        RarodoLog.Log("STORAGE", "Saving storage data");
        RarodoStorageManager.GetInstance().SaveStorage();
    }

    public static int GetPendingCollectiblesCount() => RarodoStorageManager.GetInstance().Collectibles.Count;

    public static bool HasPendingCollectibles() => GetPendingCollectiblesCount() > 0;

    public static IReadOnlyList<CollectibleInfo> GetPendingCollectibles() => RarodoStorageManager.GetInstance().Collectibles.Waiting;

    public static void ClaimNextCollectible()
    {
        bool hasOne = HasPendingCollectibles();
        RarodoStorageManager.GetInstance().Collectibles.ClaimNext();
        if (!hasOne)
            return;

        Event("collectible_claimed", -1, Params.New());
        OnCollectibleClaimed.Raise();
    }
}
