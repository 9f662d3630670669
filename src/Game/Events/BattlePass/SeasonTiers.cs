using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

/// What experience reaches in a season. Tiers count from 0.
public static class SeasonTiers
{
    /// The bank holds so many coins.
    public const int BankSize = 5000;

    /// A season that is run has been checked: it has tiers.
    public static int TierCount(this BattlePassRemoteData season) => season.Levels!.Count;

    /// Experience that reaches a tier.
    public static long PointsFor(this BattlePassRemoteData season, int tier) => season.Levels!.Take(tier + 1).Sum(static tier => (long)tier.RequiredPoints);

    public static bool IsReached(this BattlePassRemoteData season, int tier, int exp) => exp >= season.PointsFor(tier);

    /// The tier to be reached next; their count when there is none left.
    public static int NextTier(this BattlePassRemoteData season, int exp)
    {
        int next = 0;
        while (next < season.TierCount() && season.IsReached(next, exp))
            next++;

        return next;
    }

    /// How far the player is on the way to the next tier, from 0 to 1. Nothing comes after the last.
    public static float ProgressInTier(this BattlePassRemoteData season, int exp)
    {
        int next = season.NextTier(exp);
        return next == season.TierCount() ? 0 : 1 - (float)(season.PointsFor(next) - exp) / season.Levels![next].RequiredPoints;
    }

    /// How many tiers were earned. The first costs nothing and doesn't count alone.
    public static int EarnedTiers(this BattlePassRemoteData season, int exp)
    {
        int earned = season.NextTier(exp);
        while (earned > 0 && season.Levels![earned - 1].RequiredPoints == 0)
            earned--;

        return earned;
    }

    /// Experience that goes beyond the last tier fills the bank.
    public static int CoinsBeyondLastTier(this BattlePassRemoteData season, int expBefore, int exp)
    {
        long excess = exp - Math.Max(expBefore, season.PointsFor(season.TierCount() - 1));
        return (int)Math.Clamp(season.ExcessXpCoinMultiplier * excess, 0, BankSize);
    }

    public static IReadOnlyList<ItemData> PrizesOf(this BattlePassRemoteData season, int tier, bool isPremium) =>
        [.. ((isPremium ? season.Levels![tier].PremiumItem : season.Levels![tier].FreeItem)?.Items ?? []).OfType<ItemData>()];

    /// As it is shown: each kind once, coins first. Extra hearts don't add up.
    public static IReadOnlyList<ItemData> Merged(this IEnumerable<ItemData> prizes) =>
    [
        .. prizes.GroupBy(static prize => prize.ItemType)
            .OrderBy(static kind => kind.Key)
            .Select(static kind => new ItemData
            {
                ItemType = kind.Key,
                Quantity = kind.Key == ItemType.MaxHealth ? kind.Max(static prize => prize.Quantity) : kind.Sum(static prize => prize.Quantity),
            }),
    ];

    public static IEnumerable<ItemData> AllPrizes(this BattlePassRemoteData season, bool isPremium) =>
        Enumerable.Range(0, season.TierCount()).SelectMany(tier => season.PrizesOf(tier, isPremium));

    /// What can be taken now: all free prizes, and all golden ones with the pass.
    public static IEnumerable<(int Tier, bool IsPremium)> Unclaimed(this BattlePassRemoteData season, BattlePassPlayerData player)
    {
        for (int tier = 0; tier < season.NextTier(player.CurrentExp); tier++)
        {
            if (!player.ClaimedFreeRewards.Contains(tier))
                yield return (tier, false);

            if (player.HasPremiumPass && !player.ClaimedPremiumRewards.Contains(tier))
                yield return (tier, true);
        }
    }
}
