using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Decides when an advert may come between two levels: not too early, not too often, and never for those who have paid.
public sealed class AdsManager : IDependentManager
{
    private const string FirstLoginKey = "FirstLoginDate";

    private static readonly DailyCount _afterFails = new("fail_int_daily");

    private AdsRemoteConfig _config = new();
    private bool _hasStarted;

    /// After a won level nothing comes before this moment.
    private double _readyAt = double.PositiveInfinity;
    private double _lastShownAt = double.NegativeInfinity;
    private double _sessionStart;

    /// Lost levels since the last advert after one.
    private int _fails;

    public bool IsReady => true;

    public IReadOnlyList<ManagerEnums> Dependencies { get; } = [ManagerEnums.DataManager];

    private static DataManager Player => ServiceLocator.DataManager;

    private static VoskAdsInterstitialFailConfig FailConfig => JsonController.AdsInterstitialFailConfig;

    private bool AreFreeDaysOver
    {
        get
        {
            RememberFirstDay();
            string first = Player.PlayerSaveDataStorage.GameStartDate;
            return !(DateTexts.TryParse(first, out var start) || DateTimeUtil.TryParseAny(first, out start))
                || (Now - start).TotalDays >= _config.ad_free_days;
        }
    }

    /// Adverts after wins and after lost levels keep their distance from each other, too.
    private bool IsLastOneLongAgo => Time.UnscaledNow - _lastShownAt >= FailConfig.vosk_ads_interstitial_cooldown_seconds_between_win_and_fail_interstitial;

    private static DateTime Now => Platform.Current.Clock.GetUtcNow().UtcDateTime;

    public void Initialize(GameInstaller installer, Action onReady)
    {
        _config = AdsRemoteConfig.Read();
        _sessionStart = Time.UnscaledNow;
        var record = Player.PlayerSaveDataStorage;
        if (string.IsNullOrEmpty(record.GameStartDate) && Platform.Current.Settings.Has(FirstLoginKey))
        {
            record.GameStartDate = Platform.Current.Settings.GetText(FirstLoginKey);
            Player.SaveStorage();
        }

        TVAdvertisementManager.OnTavrinAdsSdkInitializedEvent.Listen(Begin);
        if (TVAdvertisementManager.Instance.IsInitialized)
            Begin();

        onReady();
    }

    /// After a won level.
    public void ShowInterstitial(int level)
    {
        if (!Platform.Current.HasFocus
            || level < _config.ad_first_level
            || !AreFreeDaysOver
            || Player.GetNoAdsBuy
            || Time.UnscaledNow < _readyAt
            || (FailConfig.vosk_interstitial_fail_enabled && !IsLastOneLongAgo))
        {
            return;
        }

        if (Show(InterstitialAdSource.LevelComplete, "InterstitialAdShow"))
        {
            Player.MarkNoAdsOfferPending();
        }
    }

    /// After a lost level, or one that was given up. Also those without an advert count towards the next.
    public void ShowFailInterstitial(int level)
    {
        var config = FailConfig;
        if (!Platform.Current.HasFocus
            || !config.vosk_interstitial_fail_enabled
            || Player.GetNoAdsBuy
            || level < config.vosk_ads_interstitial_fail_first_level_to_display)
        {
            return;
        }

        _fails++;
        if (Time.UnscaledNow - _sessionStart < config.vosk_ads_interstitial_fail_first_int_display_after_start
            || (config.vosk_ads_interstitial_fail_max_count_per_day != -1 && _afterFails.Today >= config.vosk_ads_interstitial_fail_max_count_per_day)
            || _fails < Math.Max(config.vosk_ads_interstitial_fail_level_frequency, 1)
            || !IsLastOneLongAgo)
        {
            return;
        }

        if (Show(InterstitialAdSource.LevelFail, "FailInterstitialShow"))
        {
            _afterFails.Add();
            _fails = 0;
        }
    }

    /// The player has just watched an advert: the next one has to wait.
    public void RewardedFinish() => CoolDown();

    /// Adverts can be shown from now on.
    private void Begin()
    {
        if (_hasStarted)
            return;

        _hasStarted = true;
        _config = AdsRemoteConfig.Read();
        CoolDown();
        if (AreFreeDaysOver && _config.banner_enabled)
            TVAdvertisementManager.Instance.LoadBanner(autoShow: true);

        TVAdvertisementManager.OnTavrinAdsInterstitialDismissedEvent.Listen(CoolDown);
    }

    /// The wait begins with the advert and anew when it is closed: one that never says so doesn't stop all others.
    private bool Show(InterstitialAdSource source, string step)
    {
        try
        {
            if (!TVAdvertisementManager.Instance.IsInterstitialReady())
                return false;

            CoolDown();
            TVAdvertisementManager.Instance.ShowInterstitial(source);
            _lastShownAt = Time.UnscaledNow;
            return true;
        }
        catch (Exception e)
        {
            Log.Error(e, $"Error {step}");
            CoolDown();
            return false;
        }
    }

    private void CoolDown() => _readyAt = Time.UnscaledNow + _config.interstitial_cool_down;

    private static void RememberFirstDay()
    {
        var record = Player.PlayerSaveDataStorage;
        if (!string.IsNullOrEmpty(record.GameStartDate))
            return;

        record.GameStartDate = DateTexts.WriteSeconds(Now);
        Player.SaveStorage();
    }
}
