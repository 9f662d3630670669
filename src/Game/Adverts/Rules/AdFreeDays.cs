/*
 * Adds the days since install, 0 without a core, and the length of the ad-free period to a report.
 */
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

internal static class AdFreeDays
{
    public static Params Explain(Params parameters) => parameters
        .Set("days_since_install", RarodoCore.Instance?.DaysSinceInstall ?? 0)
        .Set("ad_free_days", RemoteConfig.GetInt("ad_free_days", 1));
}
