/*
 * Gathers counters and advert revenue afresh on each call, under the names that conditions use;
 * after renaming a key, ExpressionParser answers false to conditions that still use the old name.
 */
using Scurry.Game.App;

namespace Scurry.Game.Analytics.Conditions;

/// What every condition may ask about the player.
internal static class PlayerFacts
{
    public static Dictionary<string, object?> Collect()
    {
        var counters = MetaDataUtils.GetInstance();
        return new()
        {
            ["level"] = counters.GetCurrentLevel(),
            ["totalInterstitialCount"] = counters.GetTotalInterstitialCount(),
            ["totalRewardedCount"] = counters.GetTotalRewardedCount(),
            ["timespend"] = (RarodoCore.Instance?.timeSpend ?? 0) / 60_000,
            ["ltv"] = LtvManager.GetInstance().LifeTimeRevenue,
        };
    }
}
