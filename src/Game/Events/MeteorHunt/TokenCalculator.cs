namespace Scurry.Game.Events.MeteorHunt;

/// What wins bring, and what a meteor costs.
public static class TokenCalculator
{
    public static readonly List<int> DefaultTokenTable = [1, 2, 3, 5, 10];

    /// Beyond the last one the last one stays.
    public static int CalculateTokens(int consecutiveWins, List<int>? table) =>
        consecutiveWins > 0 && (table ?? DefaultTokenTable) is { Count: > 0 } list ? list[Math.Min(consecutiveWins, list.Count) - 1] : 0;

    /// It multiplies the gems of a match, and is the price of each meteor.
    public static int GetGemMultiplier(int index, List<int>? multipliers) =>
        (multipliers ?? DefaultTokenTable) is { Count: > 0 } list ? list[Math.Clamp(index, 0, list.Count - 1)] : 1;

    public static int GetMultiplierCount(List<int>? multipliers) => Math.Max(1, (multipliers ?? DefaultTokenTable).Count);
}
