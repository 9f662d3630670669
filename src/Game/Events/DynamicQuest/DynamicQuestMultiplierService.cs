namespace Scurry.Game.Events.DynamicQuest;

/// How many tokens a win brings after others.
public static class DynamicQuestMultiplierService
{
    /// Nothing that makes sense is more, and sums stay numbers.
    private const float MostTokens = 1_000_000;

    /// From the first win on.
    public static IReadOnlyList<MultiplierTierDefinition> InOrder(IEnumerable<MultiplierTierDefinition?>? tiers) =>
        [.. (tiers ?? []).OfType<MultiplierTierDefinition>().OrderBy(static tier => tier.streakThreshold)];

    public static float ResolveStreakMultiplier(IEnumerable<MultiplierTierDefinition?>? tiers, int winStreak) =>
        InOrder(tiers).LastOrDefault(tier => tier.streakThreshold <= winStreak)?.multiplier ?? 1;

    /// A win always brings something. Halves go to the even neighbour.
    public static int ApplyMultiplier(int baseAmount, float streakMultiplier, float externalMultiplier) =>
        baseAmount <= 0 ? 0 : (int)Math.Clamp(MathF.Round(baseAmount * streakMultiplier * externalMultiplier), 1, MostTokens);

    /// Where there is room for a whole number only.
    public static string InShort(float multiplier) => $"x{ApplyMultiplier(1, multiplier, 1)}";
}
