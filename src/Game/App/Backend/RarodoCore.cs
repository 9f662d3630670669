/*
 * Starts the publisher's services for a game and keeps them running as a component under the
 * scenes' kept object. Start hands out the task of Begin, which creates the core, opens the
 * session, sets the saving and event loops going and then waits a limited time for the server.
 * AskServer may finish after that wait; it applies remote values first and requests storage and
 * collectibles afterwards. Losing focus or being destroyed writes the play time and saves the
 * record if it is loaded.
 */
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006

/// The publisher's kit while the game runs: who the player is, the session, remote values, and the saving that nobody asks for.
public sealed class RarodoCore : Component
{
    public const string Bundle = "scurry.desktop";

    private const string RemoteConfigFile = "RARODO_REMOTE_CONFIG_DATA";

    /// The player's name on the server. It must outlive a lost save, which the server can then give back.
    private const string PlayerFile = "player-id.txt";

    /// The game starts without the server's answers when they take longer.
    private const float Patience = 1;
    private const int LongestRequest = 15;

    /// Between two savings that nobody asks for.
    private const float UsualPause = 30;

    /// <summary>
    /// Null until Begin has made the core, so code that can run before Start has to allow for that.
    /// </summary>
    private static readonly PerGame<RarodoCore?> _instance = new(static () => null);
    private static readonly PerGame<Task> _starting = new(Begin);

    private readonly PlayTime _playTime = new();
    private SessionData? _session;

    private RarodoCore()
    {
        var settings = Platform.Current.Settings;
        // A stored setting wins; without it the id comes from the file, and a new one is made only
        // when the file holds no GUID. The file is then matched to the setting, so that either can
        // bring back the other.
        userId = Remember("rarodo_user_id", static () => Platform.Current.Data.ReadText(PlayerFile) is { } id && Guid.TryParse(id, out _) ? id : Guid.NewGuid().ToString());
        if (Platform.Current.Data.ReadText(PlayerFile) != userId)
            Platform.Current.Data.WriteText(PlayerFile, userId);

        // Sets the time on the first run only; later runs find the key and keep the first value.
        Remember("rarodo_install_time", static () => Utils.Timestamp().ToString(CultureInfo.InvariantCulture));
        firstInstallTime = installTime = settings.GetLong("rarodo_install_time");
        settings.Flush();
    }

    public static RarodoCore? Instance => _instance.Value;

    public string gameID { get; } = BackendSettings.Current.GameId;

    internal string gameSecret { get; } = BackendSettings.Current.GameSecret;

    public string userId { get; }

    public string idfa { get; set; } = "";

    public string idfv { get; set; } = "";

    public string buildNumber { get; set; } = "1";

    public string deviceModel { get; set; } = "desktop";

    public long realSessionId { get; } = Utils.Timestamp();

    public long firstInstallTime { get; }

    public long installTime { get; }

    public string consentStatus { get; set; } = "";

    public int eventOrder { get; set; }

    public List<MirrorData>? mirrorData { get; set; }

    public string adid { get; set; } = "";

    public string networkName { get; set; } = "";

    public string campaignName { get; set; } = "";

    public string adGroupName { get; set; } = "";

    public string creativeName { get; set; } = "";

    public double uaCost { get; set; }

    /// Null until the server has answered.
    public OpenResponse? openResponse { get; private set; }

    public bool IsStorageRemoteEnabled => openResponse?.internal_config?.storage_remote_enabled == true;

    /// In milliseconds, over all sessions.
    public long timeSpend => _playTime.Milliseconds;

    internal EventQueue Events { get; } = new();

    /// Before anything reads remote values or the save. Comes back after a moment in any case.
    public static Task Start() => _starting.Value;

    public SessionData GetCurrentSession()
    {
        // Begin fills the session in. A caller that comes earlier gets a fresh one and leaves an
        // error in the log, instead of receiving null.
        if (_session == null)
        {
            RarodoLog.LogError("SESSION", "Current session was null when accessed");
            _session = SessionData.Begin();
        }

        return _session;
    }

    /// <summary>
    /// Whole days, rounded down: 47 hours after the install give 1. With the default of 1 in
    /// CheckAdFreePeriod, the time without adverts is thus the first 24 hours.
    /// </summary>
    public int DaysSinceInstall => (int)((Utils.Timestamp() - firstInstallTime) / TimeSpan.MillisecondsPerDay);

    /// The first days are without adverts that nobody asked for.
    public bool CheckAdFreePeriod() => DaysSinceInstall < RemoteConfig.GetInt("ad_free_days", 1);

    /// What the server has to say about privacy.
    public Task<GenericResponse<SettingsContent>> GetSettingsContent() => new GenericNetworkManager<SettingsContent>().PostWithResponse(
        BackendSettings.Current.Url("backend", "/v3/settings"),
        RarodoData.Wrap(new BaseData()),
        LongestRequest);

    protected override void OnCreated() => Platform.Current.FocusChanged += OnFocusChanged;

    protected override void OnDestroyed()
    {
        Platform.Current.FocusChanged -= OnFocusChanged;
        // Being destroyed counts as losing focus, so the last stretch of play time is written too.
        OnFocusChanged(hasFocus: false);
        Events.Keep();
    }

    private static async Task Begin()
    {
        var core = new RarodoCore();
        _instance.Value = core;
        core.Object.Parent = GameLoop.Current.Scenes.Kept;
        core._session = SessionData.Begin();
        MetaDataUtils.GetInstance().BeginSession();
        core.SaveNowAndThen().Forget();
        core.Events.SendFromNowOn(core.Lifetime).Forget();

        var asking = core.AskServer();
        asking.Forget();
        // Goes on with whichever ends first. Running out of patience does not cancel the request;
        // its answer is still applied when it comes.
        if (!asking.IsCompleted)
            await Task.WhenAny(asking, Wait.RealSeconds(Patience));
    }

    private static string Remember(string key, Func<string> make)
    {
        // The value is made only when the key is missing, and what is returned is read back from
        // the settings.
        var settings = Platform.Current.Settings;
        if (!settings.Has(key))
            settings.Set(key, make());

        return settings.GetText(key);
    }

    private void OnFocusChanged(bool hasFocus)
    {
        _playTime.SetRunning(hasFocus);
        // SaveStorage logs an error while no record is loaded, and focus may be lost before that.
        if (!hasFocus && RarodoStorageManager.GetInstance().IsLoaded)
            RarodoStorageManager.GetInstance().SaveStorage();
    }

    private async Task AskServer()
    {
        bool hasServer = BackendSettings.Current.HasHost("backend");
        // Values kept from an earlier run apply before the request, so they hold while the server
        // is slow or if it fails. Without a backend host the file is neither read nor written.
        string? known = hasServer ? Platform.Current.Data.ReadText(RemoteConfigFile) : null;
        if (known != null)
            RemoteConfig.Init(known);

        var opened = await new GenericNetworkManager<OpenResponse>().PostWithResponse(
            BackendSettings.Current.Url("backend", "/v3/open"),
            RarodoData.Wrap(new BaseData()),
            LongestRequest);
        if (!opened.IsSuccess)
            RarodoLog.Log("RARODO", $"The server did not open: {opened.errorMessage}");

        openResponse = opened.data;
        Analytics.TavrinEventUtils.GetInstance().Watch(Lifetime).Forget();
        // The order of the conditions matters. Init runs for any text that is not empty, with or
        // without a host; the file is written only after Init has read the text whole, and only
        // when it differs from what is kept.
        if (openResponse?.remote_config_json is { Length: > 0 } fresh && RemoteConfig.Init(fresh) && fresh != known && hasServer)
            Platform.Current.Data.WriteText(RemoteConfigFile, fresh);

        var storage = RarodoStorageManager.GetInstance();
        await Task.WhenAll(storage.RequestStorage(), storage.Collectibles.Request());
    }

    private async Task SaveNowAndThen()
    {
        // Waits for LoadStorage, since there is nothing to save before it.
        await Wait.Until(static () => RarodoStorageManager.GetInstance().IsLoaded, Lifetime);
        while (true)
        {
            // Read anew in each round, so a changed remote value counts from the next pause. A
            // value outside 1 to 600 falls back to the usual pause: 0.5 and 900 both give 30
            // seconds.
            float pause = RemoteConfig.GetFloat("storage_save_interval_seconds", UsualPause);
            await Wait.Seconds(pause is >= 1 and <= 600 ? pause : UsualPause, Lifetime);
            RarodoStorageManager.GetInstance().SaveStorage();
        }
    }
}
