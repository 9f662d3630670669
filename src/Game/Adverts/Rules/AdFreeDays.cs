using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

internal static class AdFreeDays
{
    private const long Day = 86_400_000;

    public static Params Explain(Params parameters) => parameters
        .Set("days_since_install", (int)((Utils.Timestamp() - (RarodoCore.Instance?.firstInstallTime ?? 0)) / Day))
        .Set("ad_free_days", RemoteConfig.GetInt("ad_free_days", 1));
}
