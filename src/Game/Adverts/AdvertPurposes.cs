using System.Text.Json;

namespace Scurry.Game.Adverts;

/// What an advert is watched for.
public enum RewardedAdCategory
{
    Upgrade,
    Cosmetic,
    Booster,
    Income,
    Gotcha,
    Level,
    Other,
}

/// Where it is offered.
public enum RewardedAdSource
{
    NormalLevel,
    Shop,
    SpecialLevel,
    Meta,
    IapStore,
    LiveEvent,
    Other,
}

internal static class PurposeNames
{
    /// As reports call it: level_complete.
    public static string Text(this Enum purpose) => JsonNamingPolicy.SnakeCaseLower.ConvertName(purpose.ToString());
}
