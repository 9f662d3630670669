using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// What attribution hears of. Each of its accounts calls them differently: settings.json says how.
public enum AttributionToken
{
    FullScreenWatched_10,
    FullScreenWatched_25,
    FullScreenWatched_50,
    RewardedWatched_10,
    RewardedWatched_25,
    RewardedWatched_50,
    Revenue_1,
    Revenue_2,
    Revenue_5,
    Revenue_10,
    Timespend_30,
    Timespend_60,
    Timespend_120,
    Timespend_210,
    Level_20,
    Level_50,
    Level_100,
    Level_200,
    Level_300,
    Level_500,
    Level_1000,
    Ds_payment,
    Store_payment,
}

public static class AttributionTokens
{
    /// Without an account an event goes by its own name.
    public static string Text(this AttributionToken token) =>
        BackendSettings.Current.AttributionTokens.GetValueOrDefault(token.ToString(), token.ToString());
}
