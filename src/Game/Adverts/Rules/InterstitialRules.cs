/*
 * Decides whether an interstitial may interrupt the game, and reports each decision with its
 * numbers. Check goes through the switch, the ad-free period, the play time lock, the timer and
 * last the levels, and stops at the first that objects. The owner has to say when an interstitial
 * was shown or a rewarded advert closed, since those calls set the time and level that later
 * answers are measured from. These marks last only as long as the object, and the settings are
 * read once, when it is made.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Whether an interstitial would be too much just now, for games that have no rules of their own.
internal sealed class InterstitialRules(bool isAdFree)
{
    private readonly bool _isEnabled = RemoteConfig.GetBool("vosk_interstitial_enabled", true);
    private readonly int _interval = RemoteConfig.GetInt("vosk_ads_interstitial_display_interval", 60);
    private readonly int _firstLevel = RemoteConfig.GetInt("vosk_ads_interstitial_first_level_to_display", 15);
    private readonly int _levelFrequency = RemoteConfig.GetInt("vosk_ads_interstitial_level_frequency", 2);
    private readonly int _firstAfterStart = RemoteConfig.GetInt("vosk_ads_interstitial_first_int_display_after_start", 90);
    private readonly bool _rewardedResetsTimer = RemoteConfig.GetBool("vosk_ads_rewarded_resets_interstitial_timer", true);
    private readonly bool _rewardedResetsLevels = RemoteConfig.GetBool("vosk_ads_rewarded_resets_interstitial_level_frequency", true);
    /// <summary>
    /// The timer counts whatever this says. "incremental" adds the wait after the start,
    /// "level_based" the level rules, and "all" both.
    /// </summary>
    private readonly string _logic = RemoteConfig.Get("vosk_ads_display_logic", "level_based")!;
    private readonly PlayTimeLock _firstDelay = new(RemoteConfig.GetInt("vosk_ads_first_interstitial_delay", 0));

    private double? _shownAt;
    private double? _rewardedAt;
    private int _lastLevel;

    private static int Level => MonitoringUtils.GetInstance().CurrentLevel.level;

    public void OnInterstitialShown() => (_shownAt, _lastLevel) = (Time.UnscaledNow, Level);

    public void OnRewardedClosed()
    {
        _rewardedAt = Time.UnscaledNow;
        if (_rewardedResetsLevels)
            _lastLevel = Level;
    }

    public AdShowResult Check()
    {
        var result = Decide(Time.UnscaledNow);
        Rarodo.Event("ads_interstitial_rule_check", Level, Explain(result, Params.New()
            .Set("result", result.ToString())
            .Set("display_logic", _logic)
            .Set("level", Level)
            .Set("time_since_start", (int)Time.UnscaledNow)));
        return result;
    }

    public bool IsTimerReady(double now)
    {
        if (_firstDelay.IsShut)
            return false;

        // Without an interval, neither a rewarded advert nor the wait after the start holds
        // anything back.
        if (_interval == 0)
            return true;

        if (_rewardedResetsTimer && IsRecent(_rewardedAt))
            return false;

        if (_shownAt == null)
            return _logic is not ("incremental" or "all") || now >= _firstAfterStart;

        // With an interval of 60 and an advert shown at 100, 159 still has a whole second left and
        // is refused, while 159.5 passes. A time that is null is never recent.
        return !IsRecent(_shownAt);

        // A part of a second that is left doesn't count.
        bool IsRecent(double? at) => _interval - (now - at) >= 1;
    }

    private AdShowResult Decide(double now)
    {
        if (!_isEnabled)
            return AdShowResult.InterstitialDisabled;

        if (isAdFree)
            return AdShowResult.AdFreePeriod;

        // IsTimerReady asks this too, but would turn it into a TimerCooldown; asked here, the
        // report names the lock.
        if (_firstDelay.IsShut)
            return AdShowResult.FirstDelayLock;

        if (!IsTimerReady(now))
            return AdShowResult.TimerCooldown;

        if (_logic is not ("level_based" or "all"))
            return AdShowResult.Allowed;

        // With 15, level 16 is the first to pass. A negative number switches the rule off.
        if (_firstLevel >= 0 && Level <= _firstLevel)
            return AdShowResult.LevelNotReached;

        // With a frequency of 2 and the last advert at level 16, level 17 is refused and 18
        // passes.
        return _levelFrequency >= 0 && Level - _lastLevel < _levelFrequency ? AdShowResult.LevelFrequency : AdShowResult.Allowed;
    }

    private Params Explain(AdShowResult result, Params parameters) => result switch
    {
        AdShowResult.AdFreePeriod => AdFreeDays.Explain(parameters),
        AdShowResult.TimerCooldown => parameters
            .Set("time_since_last_ad", SecondsSince(_shownAt))
            .Set("time_since_last_rewarded", SecondsSince(_rewardedAt))
            .Set("display_interval", _interval),
        AdShowResult.LevelNotReached => parameters.Set("first_level_to_display", _firstLevel),
        AdShowResult.LevelFrequency => parameters.Set("level_frequency", _levelFrequency).Set("levels_since_last_ad", Level - _lastLevel),
        AdShowResult.FirstDelayLock => parameters.Set("first_delay_remaining", _firstDelay.SecondsLeft),
        AdShowResult.InterstitialDisabled => parameters.Set("vosk_interstitial_enabled", 0),
        _ => parameters,
    };

    private static int SecondsSince(double? at) => at is { } time ? (int)(Time.UnscaledNow - time) : -1;
}
