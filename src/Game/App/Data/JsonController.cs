/*
 * Reads the game's tuning values and hands them out typed. The constructor takes whole documents
 * and single numbers once, so these stay fixed for the life of the object. The static configs are
 * read on first use through DeserializeJson, which tries the remote text, then the shipped text,
 * then the default in code, and keeps the result under its key. Invalidate drops one such result,
 * but does not touch what the constructor has read. The admin panel has a path of its own, with
 * the backend settings as fallback.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Events.DynamicQuest;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Events.WeeklyQuest;

namespace Scurry.Game.App;

/// Everything that can be tuned from outside, as typed values. A value comes from the server, else from what
/// ships with the game, else from the code; whatever answered first stays for the run.
public sealed class JsonController
{
    /// <summary>
    /// Filled by DeserializeJson. The key alone identifies an entry, so each key must be read with
    /// one type; another type would fail at the cast.
    /// </summary>
    private static readonly PerGame<Dictionary<string, object?>> _map = new(static () => []);

    /// A list takes the place of the default one instead of following it; a null leaves the default as it is.
    private static readonly JsonSerializerSettings _reading = new() { ObjectCreationHandling = ObjectCreationHandling.Replace, NullValueHandling = NullValueHandling.Ignore };

    /// <summary>
    /// Price for the first failure at index 0, for the second at 1, and so on; GetFailCurrency does
    /// the shift.
    /// </summary>
    private readonly int[] _failCurrencies;

    public JsonController()
    {
        UfoDropDataJson = RemoteDocument.Read<UfoDropData>("ufo_drop_data");
        GameLevelData = RemoteDocument.Read<GameLevelData>("level_data");
        // The condition asks for at least one level. DataManager treats an absent document as an
        // empty table and then answers with level numbers themselves.
        LevelIndexData = RemoteDocument.Read<GameLevelIndexData>("level_index_data", static data => data.levels is { Count: > 0 });
        BoosterJsonData = RemoteDocument.Read<BoosterJsonData>("booster_data", static data => data.IsFair);
        AdminPanel = ReadAdminPanel();
        LevelNewFeatureList = RemoteDocument.Read<LevelNewFeatureList>("level_new_feature_list", static data => data.levelIndex is { Count: > 0 });
        LevelLoopList = RemoteDocument.Read<LevelLoopList>("level_loop_list", static data => data.loopLevels is { Count: > 0 });
        BattlePassData = RemoteDocument.Read<BattlePassData>("battle_pass");
        UpdatePopup = RemoteDocument.Read<UpdatePopup>("update_popup");

        rateUsLevel = Number("rate_us_level", 3);
        startCurrencyData = Number("game_start_currency", 150);
        // The position makes both key and fallback: i = 2 reads level_fail_currency3 with 2900 as
        // its default. A fifth failure finds no entry and costs failCurrencyAllData.
        _failCurrencies = [.. new[] { 900, 1900, 2900, 3900 }.Select(static (price, i) => Number($"level_fail_currency{i + 1}", price))];
        failCurrencyAllData = Number("level_fail_all_currency", 4900);
        dynamicBarStartLevel = Number("dynamic_bar_active_level", 15);
        mainMenuActiveLevel = Number("main_menu_open_level", 15);
        heartCurrency = Number("heart_refill_currency", 900);
        addTimerKeepPlayingSeconds = Number("keep_playing_timer_seconds", 40);
        journeyRecorderKeepCount = Number("journey_recorder_keep_count", 0);
    }

    /// <summary>
    /// The condition applies to the remote and the shipped text. The default is taken untested, so
    /// it has to be complete in itself: one unique level and one loop level.
    /// </summary>
    public static RemoteLevelConfig RemoteLevelConfig => DeserializeJson(
        "level_config",
        new RemoteLevelConfig { UniqueLevels = [new() { LevelID = 1, LevelTime = -1 }], LoopLevels = [new() { LevelID = 1, LevelTime = [-1] }] },
        static config => config.IsComplete);

    /// <summary>
    /// The default is built at every access but kept only if the first read finds nothing usable.
    /// The object returned is the shared one, so changing it changes it for all later readers.
    /// </summary>
    public static WeeklyEventConfig WeeklyEventConfig => DeserializeJson("weekly_quest_data", new WeeklyEventConfig());

    public static DynamicQuestConfig DynamicQuestConfig => DeserializeJson("dynamic_quest_data", new DynamicQuestConfig());

    public static RainbowOrbRemoteConfig RainbowOrbConfig => DeserializeJson("rainbow_orb_data", new RainbowOrbRemoteConfig());

    public static HealthConfig HealthConfig => DeserializeJson("health_config", new HealthConfig(), static config => config.IsPlayable);

    public static KeepPlayingConfig KeepPlayingConfig => DeserializeJson("keep_playing", new KeepPlayingConfig());

    public static CompensationConfig CompensationConfig => DeserializeJson("compensation_config", new CompensationConfig());

    public static WelcomeBackConfig WelcomeBackConfig => DeserializeJson("welcome_back_config", new WelcomeBackConfig());

    public static LevelEconomyConfig LevelEconomyConfig => DeserializeJson("level_economy", new LevelEconomyConfig());

    public static VoskAdsInterstitialFailConfig AdsInterstitialFailConfig =>
        DeserializeJson("vosk_ads_interstitial_fail_config", new VoskAdsInterstitialFailConfig());

    public static VoskEgoRewardedConfig EgoRewardedConfig => DeserializeJson("vosk_ego_rewarded_config", new VoskEgoRewardedConfig());

    public static VoskBoosterRewardedConfig BoosterRewardedConfig =>
        DeserializeJson("vosk_booster_rewarded_config", new VoskBoosterRewardedConfig());

    /// Null when there is none anywhere, as are all documents.
    public BattlePassData? BattlePassData { get; }

    public GameLevelData? GameLevelData { get; }

    public GameLevelIndexData? LevelIndexData { get; }

    public LevelNewFeatureList? LevelNewFeatureList { get; }

    public LevelLoopList? LevelLoopList { get; }

    public BoosterJsonData? BoosterJsonData { get; }

    public UfoDropData? UfoDropDataJson { get; }

    public UpdatePopup? UpdatePopup { get; }

    /// <summary>
    /// Never null, unlike the documents: ReadAdminPanel makes a panel when none can be read.
    /// </summary>
    public AdminPanel AdminPanel { get; }

    public int startCurrencyData { get; }

    public int failCurrencyAllData { get; }

    public int rateUsLevel { get; }

    public int dynamicBarStartLevel { get; }

    /// Below this level the game goes on from level to level without the menu.
    public int mainMenuActiveLevel { get; }

    public int heartCurrency { get; }

    public int addTimerKeepPlayingSeconds { get; }

    public int journeyRecorderKeepCount { get; }

    /// The value of a key, whoever has it. Callers share one object.
    public static T DeserializeJson<T>(string key, T defaultValue, Predicate<T>? isUsable = null) where T : class
    {
        // Answers from the first read, also when that ended in the default. Neither isUsable nor
        // defaultValue plays a part any more.
        if (_map.Value.TryGetValue(key, out object? known))
            return (T)known!;

        // The shipped text is read only if the remote one is missing, broken or turned away by
        // isUsable. It lies under RemoteConfig/ with the key as its name.
        if (!TryParse(key, "remote config", "Remote", static key => RemoteConfig.Get(key), isUsable, out var value)
            && !TryParse(key, "local json", "default json", static key => Platform.Current.Assets.ReadText("RemoteConfig/" + key), isUsable, out value))
        {
            Log.Info($"[RemoteConfig] Loaded key: {key} from default value");
            value = defaultValue;
        }

        // The default is kept as well, so a remote value that arrives later is not seen until
        // Invalidate is called for the key.
        _map.Value[key] = value;
        return value!;
    }

    /// The next read of the key looks for it anew.
    public static void Invalidate(string key) => _map.Value.Remove(key);

    /// Price of going on by how often the level was failed.
    public int GetFailCurrency(int failCount) =>
        failCount >= 1 && failCount <= _failCurrencies.Length ? _failCurrencies[failCount - 1] : failCurrencyAllData;

    /// <summary>
    /// Ids count from 1. Id 0, an id behind the list or a missing document gives null, so callers
    /// have to check.
    /// </summary>
    public LevelJsonData? GetLevelData(int id) => GameLevelData?.levels?.ElementAtOrDefault(id - 1);

    private static bool TryParse<T>(string key, string source, string sourceName, Func<string, string?> read, Predicate<T>? isUsable, out T? value)
    {
        // Can still hold a rejected object when the method returns false; go by the result, not by
        // this value.
        value = default;
        try
        {
            string? text = read(key);
            // Null means nobody set the key, which is normal and only noted. Text that is there
            // but unusable is logged as a warning.
            if (text == null)
            {
                Log.Info($"[RemoteConfig] No {source} for key '{key}'");
                return false;
            }

            // Thrown to reach the catch below, so empty, malformed and incomplete texts all end in
            // the same warning and let the next source have its turn.
            if (text.Length == 0)
                throw new JsonException("Empty data");

            value = JsonConvert.DeserializeObject<T>(text, _reading);
            // The JSON text null parses without error but yields no object, hence the first test.
            // Without a condition, the second test compares null with false and lets the value
            // pass.
            if (value == null || isUsable?.Invoke(value) == false)
                throw new JsonException("Incomplete data");

            Log.Info($"[RemoteConfig] Loaded key: {key} from {sourceName}");
            return true;
        }
        catch (JsonException e)
        {
            Log.Warning($"[RemoteConfig] Failed to load {source} for key '{key}': {e.Message}");
            return false;
        }
    }

    /// No price, level or time is below nothing.
    private static int Number(string key, int otherwise)
    {
        // Zero is allowed. A rate_us_level of -5 is logged and becomes 3.
        int value = RemoteConfig.GetInt(key, otherwise);
        if (value >= 0)
            return value;

        Log.Warning($"[RemoteConfig] {key} cannot be {value}");
        return otherwise;
    }

    private static AdminPanel ReadAdminPanel()
    {
        try
        {
            // Only the remote value is asked for, with no shipped text behind it. Missing, empty
            // and null texts all go on to the panel at the end.
            if (RemoteConfig.Get("admin_panel_control") is { Length: > 0 } text && JsonConvert.DeserializeObject<AdminPanel>(text) is { } panel)
            {
                // A panel that names no password takes the one from the backend settings; its
                // other values stay as read.
                panel.AdminPanelPassword ??= BackendSettings.Current.AdminPassword;
                return panel;
            }
        }
        catch (JsonException)
        {
            Log.Warning("admin_panel_control is not valid and counts as absent.");
        }

        // Also reached after the catch, so a broken text costs only the remote values and does not
        // stop the constructor.
        return new AdminPanel { AdminPanelPassword = BackendSettings.Current.AdminPassword };
    }
}
