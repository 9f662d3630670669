/*
 * Answers whether a banner may be shown, from a switch, the ad-free flag and a play time lock, all
 * settled when the object is made. The first reason that holds wins, and each check reports it
 * with the numbers behind it.
 */
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Whether a banner would be too much just now, for games that have no rules of their own.
internal sealed class BannerRules(bool isAdFree)
{
    private readonly bool _isEnabled = RemoteConfig.GetBool("vosk_banner_enabled", false);
    private readonly PlayTimeLock _firstDelay = new(RemoteConfig.GetInt("vosk_ads_first_banner_delay", 1200));

    public AdShowResult Check()
    {
        // With banners on, an ad-free player whose delay still runs gets AdFreePeriod, and the
        // report leaves the delay out.
        var result = !_isEnabled ? AdShowResult.BannerDisabled
            : isAdFree ? AdShowResult.AdFreePeriod
            : _firstDelay.IsShut ? AdShowResult.BannerDelayLock
            : AdShowResult.Allowed;

        var parameters = Params.New().Set("result", result.ToString());
        Rarodo.Event("ads_banner_rule_check", -1, result switch
        {
            AdShowResult.AdFreePeriod => AdFreeDays.Explain(parameters),
            AdShowResult.BannerDelayLock => parameters.Set("banner_delay_remaining", _firstDelay.SecondsLeft),
            AdShowResult.BannerDisabled => parameters.Set("vosk_banner_enabled", 0),
            _ => parameters,
        });
        return result;
    }
}
