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
        var player = new Dictionary<string, object?>(PlayerFacts.Collect()) { ["isBuyer"] = LtvManager.GetInstance().IsBuyer };
        return [.. from @group in (config?.segments ?? []).OfType<SegmentGroup>()
                   let fitting = (@group.categories ?? []).OfType<SegmentCategory>().Where(category =>
                       string.IsNullOrEmpty(category.condition) || conditions.EvaluateExpression(player, category.condition)).ToArray()
                   where fitting.Length > 0
                   select $"{@group.segment_id}:{string.Join(',', fitting.Select(static category => category.category_id))}"];
    }
}
