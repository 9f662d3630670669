/*
 * Adds up the payloads of several gifts into one list of rewards to show, with the no-adverts
 * right and the pass season kept apart for the caller to act on. The constructor does all the
 * work: it sorts each entry by its key, sums the countable ones, and then builds `Rewards` from
 * the totals. Keys it doesn't know are passed over without a word.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// What several gifts hold together, sum by sum. What can't be read is left out; the others still count.
internal sealed class GiftContents
{
    private const string PassBegin = "BattlePassStorage/BattlePasses/";
    private const string PassEnd = "/HasPremiumPass";

    public GiftContents(IReadOnlyList<CollectibleInfo> gifts)
    {
        var sums = new Dictionary<string, int>();
        foreach (var (key, value) in gifts.SelectMany(static gift => gift.Payload))
        {
            // The try is inside the loop, so one unreadable value costs only its own entry.
            try
            {
                if (key == "NoAds")
                    HasNoAds = Convert.ToBoolean(value, CultureInfo.InvariantCulture);
                else if (key.StartsWith(PassBegin, StringComparison.Ordinal) && key.EndsWith(PassEnd, StringComparison.Ordinal))
                    ReadPass(key, value);
                else if (key is "Currency" or "UfoBooster" or "RainbowBooster" or "ExtraSlotBooster" or "AddInfHeartLiveOps")
                    sums[key] = checked(sums.GetValueOrDefault(key) + Convert.ToInt32(value, CultureInfo.InvariantCulture));
            }
            catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
            {
                Log.Warning($"[CompensationPopup] {key} was left out: {e.Message}");
            }
        }

        ItemData[] all =
        [
            new() { ItemType = ItemType.Coin, Quantity = sums.GetValueOrDefault("Currency") },
            new() { ItemType = ItemType.UfoBooster, Quantity = sums.GetValueOrDefault("UfoBooster") },
            new() { ItemType = ItemType.RainbowBooster, Quantity = sums.GetValueOrDefault("RainbowBooster") },
            new() { ItemType = ItemType.ExtraSlot, Quantity = sums.GetValueOrDefault("ExtraSlotBooster") },
            new() { ItemType = ItemType.HeartMinutes, Quantity = sums.GetValueOrDefault("AddInfHeartLiveOps") },
            new() { ItemType = ItemType.PremiumPass, Quantity = PremiumBattlePassId != null ? 1 : 0 },
            new() { ItemType = ItemType.NoAds, Quantity = HasNoAds ? 1 : 0 },
        ];
        // Keys that no gift held count as 0 and fall out here, as do sums below zero.
        Rewards = [.. all.Where(static reward => reward.Quantity > 0)];
    }

    public IReadOnlyList<ItemData> Rewards { get; }

    public bool HasNoAds { get; }

    public int? PremiumBattlePassId { get; private set; }

    private void ReadPass(string key, object? value)
    {
        // What stands between the two constants is the season:
        // "BattlePassStorage/BattlePasses/7/HasPremiumPass" gives 7. A false value or a season
        // that isn't a number changes nothing, and of several readable seasons the last one stays.
        if (Convert.ToBoolean(value, CultureInfo.InvariantCulture) && int.TryParse(key[PassBegin.Length..^PassEnd.Length], CultureInfo.InvariantCulture, out int season))
            PremiumBattlePassId = season;
    }
}
