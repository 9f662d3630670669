/*
 * Decides whether a list of seasons can be played, and logs why not. IsUsable asks FaultOf about
 * each season until one has a fault; that text, with the season's key before it, is the warning.
 */
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Events.BattlePass;

/// Looks through the seasons before anybody plays them. One that can't be played makes all of them unusable.
internal static class SeasonCheck
{
    public static bool IsUsable(BattlePassRemoteDataList list)
    {
        if (list.BattlePasses is not { } seasons)
        {
            Log.Warning("BattlePassManager: BattlePasses dictionary is null");
            return false;
        }

        // Only a note: with no seasons no fault is found below, so an empty list counts as usable.
        if (seasons.Count == 0)
            Log.Info("BattlePassManager: No battle passes configured in remote config");

        // The query is lazy and stops at the first fault, so later seasons are neither checked nor
        // logged.
        string? fault = seasons.Select(static season => FaultOf(season.Value) is { } fault ? $"Battle Pass {season.Key}{fault}" : null).FirstOrDefault(static fault => fault != null);
        if (fault == null)
            return true;

        Log.Warning($"BattlePassManager: {fault}");
        return false;
    }

    private static string? FaultOf(BattlePassRemoteData? season)
    {
        // A missing season or list fails here as well and is reported as 0 values, so the checks
        // below can rely on both.
        if (season?.ExpPerLevel is not { Count: 3 } exp)
            return $" - ExpPerLevel must have exactly 3 values [normalXP, hardXP, veryHardXP]. Current: {season?.ExpPerLevel?.Count ?? 0}";

        int worthless = exp.FindIndex(static points => points <= 0);
        if (worthless >= 0)
            return $" - ExpPerLevel[{worthless}] must be > 0. Current: {exp[worthless]}";

        // A null tier is refused too, since the search below reads RequiredPoints of each one.
        if (season.Levels is not { Count: > 0 } tiers || tiers.Contains(null!))
            return " - Levels array is null or empty";

        if (season.StartDate >= season.EndDate)
            return string.Create(CultureInfo.InvariantCulture, $" - StartDate must be before EndDate. Start: {season.StartDate}, End: {season.EndDate}");

        // Zero is allowed: a tier may cost nothing.
        int negative = tiers.FindIndex(static tier => tier.RequiredPoints < 0);
        if (negative >= 0)
            return $", Level {negative} - RequiredPoints cannot be negative: {tiers[negative].RequiredPoints}";

        return season.ExcessXpCoinMultiplier >= 0
            ? null
            : string.Create(CultureInfo.InvariantCulture, $" - ExcessXpCoinMultiplier cannot be negative: {season.ExcessXpCoinMultiplier}");
    }
}
