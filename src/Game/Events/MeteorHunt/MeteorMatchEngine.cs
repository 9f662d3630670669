namespace Scurry.Game.Events.MeteorHunt;

/// Three of a kind: gems, or a gift on a bonus stage.
public sealed record MatchResult(IReadOnlyList<int> MatchedIndices, int TotalGems, MeteorRewardItem? MatchedItem);

/// The rules of the board.
public static class MeteorMatchEngine
{
    /// Three are enough. Of several kinds the one that showed up first counts.
    public static MatchResult? CheckForMatch(MeteorHuntStageSnapshot? stage, IEnumerable<int> revealedCells)
    {
        int[]? matched = revealedCells
            .Where(cell => stage?.Has(cell) == true)
            .GroupBy(cell => stage!.KindAt(cell))
            .Select(static cells => cells.Take(3).ToArray())
            .FirstOrDefault(static cells => cells.Length == 3);
        return matched == null ? null : new MatchResult(matched, stage!.IsBonusStage ? 0 : stage.GemValues![matched[0]], stage.StageItems?[matched[0]]);
    }

    /// After every so many claimed rewards, once.
    public static bool ShouldTriggerBonusStage(int claimedRewardCount, int frequency, int lastBonusMilestone) =>
        frequency > 0 && claimedRewardCount / frequency * frequency is > 0 and var milestone && lastBonusMilestone < milestone;
}
