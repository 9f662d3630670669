namespace Scurry.Game.Events.MeteorHunt;

public static class TokenCalculator
{
    private static readonly List<int> _gemMultipliers = [1, 2, 3, 5, 10];

    /// Beyond the last one the last one stays.
    public static int GetGemMultiplier(int index, List<int>? multipliers) => (multipliers ?? _gemMultipliers) is { Count: > 0 } list
        ? list[Math.Clamp(index, 0, list.Count - 1)]
        : 1;
}
