using Scurry.Game.Analytics;
using Scurry.Game.Analytics.Conditions;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

#pragma warning disable IDE1006 // The names are those of the server's answer.

public sealed class SegmentConfig
{
    public List<SegmentGroup>? segments;
}

public sealed record SegmentGroup(string? name, int segment_id, List<SegmentCategory>? categories);

/// Without a condition it is for everybody.
public sealed record SegmentCategory(string? name, int category_id, string? condition);

#pragma warning restore IDE1006

/// Tells the networks which of the server's groups the player belongs to, by how they play.
public static class SegmentTargeting
{
    /// Each group that fits, with its categories: "3:1,4".
    public static IReadOnlyList<string> Find(SegmentConfig? config)
    {
        var conditions = new ExpressionParser();
        var player = DescribePlayer();
        return [.. from @group in config?.segments ?? []
                   let fitting = (@group.categories ?? []).Where(category =>
                       string.IsNullOrEmpty(category.condition) || conditions.EvaluateExpression(player, category.condition)).ToArray()
                   where fitting.Length > 0
                   select $"{@group.segment_id}:{string.Join(',', fitting.Select(static category => category.category_id))}"];
    }

    private static Dictionary<string, object?> DescribePlayer()
    {
        var counters = MetaDataUtils.GetInstance();
        var worth = LtvManager.GetInstance();
        return new()
        {
            ["isBuyer"] = worth.IsBuyer,
            ["level"] = counters.GetCurrentLevel(),
            ["totalInterstitialCount"] = counters.GetTotalInterstitialCount(),
            ["totalRewardedCount"] = counters.GetTotalRewardedCount(),
            ["timespend"] = (RarodoCore.Instance?.timeSpend ?? 0) / 60_000,
            ["ltv"] = worth.LifeTimeRevenue,
        };
    }
}
