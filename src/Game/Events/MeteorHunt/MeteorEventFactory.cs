/*
 * Chooses the hunt that fits the time and the player's level, and deals boards as snapshots. A
 * snapshot holds two layouts: the Config arrays say what lies where in play, while GemValues,
 * StackIndices and StageItems are what the player sees first, until
 * MeteorHuntMediator.ShuffleStage overwrites them with the Config arrays. A missing stage, or one
 * without contents, gets a board of the usual gems or coins. All chance comes from the game loop's
 * Random.
 */
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.MeteorHunt;

/// Finds the hunt that takes place, and deals its boards.
public static class MeteorEventFactory
{
    private static readonly int[] _usualGems = [10, 20, 30, 50];
    private static readonly int[] _usualCoins = [50, 100, 200];

    /// <summary>
    /// The order of the config decides between hunts that overlap. Null entries are skipped, and a
    /// null list gives null.
    /// </summary>
    public static MeteorHuntEventData? FindActiveEvent(IEnumerable<MeteorHuntEventData?>? events, DateTime time, int playerLevel) =>
        events?.FirstOrDefault(hunt => hunt is { IsActive: true } && playerLevel >= hunt.EntranceLevel && MeteorEventDateUtils.IsEventActiveNow(hunt, time));

    /// One that the player only sees from afar.
    public static MeteorHuntEventData? FindEventForReveal(IEnumerable<MeteorHuntEventData?>? events, DateTime time, int playerLevel) =>
        events?.FirstOrDefault(hunt => hunt is { IsActive: true } && playerLevel >= hunt.RevealLevel && playerLevel < hunt.EntranceLevel
            && MeteorEventDateUtils.IsEventActiveNow(hunt, time));

    /// Shown in another order than it is played in.
    public static MeteorHuntStageSnapshot DealStage(NormalStageData? stage, int otherwiseId, List<int>? stackSizes)
    {
        var (width, height) = stage?.Size ?? (3, 4);
        var (gems, stacks) = GenerateStageGemDistributionWithStacks(stage, stackSizes);
        // One order serves both gems and stacks, so that a cell's gem count and its stack stay
        // together in the preview.
        int[] order = Shuffled([.. Enumerable.Range(0, gems.Length)]);
        return new MeteorHuntStageSnapshot
        {
            StageId = stage?.StageID ?? otherwiseId,
            GridWidth = width,
            GridHeight = height,
            ConfigGemValues = gems,
            ConfigStackIndices = stacks,
            GemValues = Array.ConvertAll(order, cell => gems[cell]),
            StackIndices = stacks == null ? null : Array.ConvertAll(order, cell => stacks[cell]),
        };
    }

    public static MeteorHuntStageSnapshot DealBonusStage(BonusStageData? stage, int otherwiseId)
    {
        var (width, height) = stage?.Size ?? (3, 4);
        // Twelve cells with three kinds of coins wrap around: six of 50, three of 100 and three of
        // 200. Configured items are copied and keep their places in play.
        MeteorRewardItem[] items = stage?.StageItems is { Count: > 0 } own
            ? [.. own]
            : Triples([.. _usualCoins.Select(static coins => new MeteorRewardItem { ItemType = (int)ItemType.Coin, Quantity = coins })], width * height);
        return new MeteorHuntStageSnapshot
        {
            StageId = stage?.StageID ?? otherwiseId,
            IsBonusStage = true,
            GridWidth = width,
            GridHeight = height,
            GemValues = null,
            ConfigStageItems = items,
            StageItems = Shuffled([.. items]),
        };
    }

    /// What lies where in play. Stages name either gems, or places in the list of stacks.
    public static (int[] Gems, int[]? Stacks) GenerateStageGemDistributionWithStacks(NormalStageData? stage, List<int>? stackSizes)
    {
        if (stage?.StageGems is not { Count: > 0 } gems)
        {
            var (width, height) = stage?.Size ?? (3, 4);
            return (Triples(_usualGems, width * height), null);
        }

        // Stage numbers are places here: with sizes 10 and 20, a 1 gives 20 gems, and a 5 lies
        // outside and falls back to the first size, 10. Without sizes the numbers are the gems
        // themselves.
        return stackSizes is { Count: > 0 }
            ? ([.. gems.Select(stack => stackSizes[stack >= 0 && stack < stackSizes.Count ? stack : 0])], [.. gems])
            : ([.. gems], null);
    }

    /// Three of each in turn, and anything where fewer cells are left.
    private static T[] Triples<T>(T[] kinds, int cells) => Shuffled(
        [.. Enumerable.Range(0, cells).Select(cell => cell < cells / 3 * 3 ? kinds[cell / 3 % kinds.Length] : kinds[GameLoop.Current.Random.Next(kinds.Length)])]);

    /// <summary>
    /// Works in place and returns the same array, so callers hand over a fresh copy; otherwise the
    /// Config layout would be mixed along with the preview.
    /// </summary>
    private static T[] Shuffled<T>(T[] things)
    {
        GameLoop.Current.Random.Shuffle(things);
        return things;
    }
}
