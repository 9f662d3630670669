namespace Scurry.Game.Adverts;

/// Whether an advert may be shown, or why not.
public enum AdShowResult
{
    Allowed,
    AdFreePeriod,
    TimerCooldown,
    LevelNotReached,
    LevelFrequency,
    FirstDelayLock,
    BannerDelayLock,
    InterstitialDisabled,
    BannerDisabled,
}
