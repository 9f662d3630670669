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

        FlatItemData[] all =
        [
            new() { currency = sums.GetValueOrDefault("Currency") },
            new() { ufoBooster = sums.GetValueOrDefault("UfoBooster") },
            new() { rainbowBooster = sums.GetValueOrDefault("RainbowBooster") },
            new() { extraSlotBooster = sums.GetValueOrDefault("ExtraSlotBooster") },
            new() { heartMinutes = sums.GetValueOrDefault("AddInfHeartLiveOps") },
            new() { premiumBattlePass = PremiumBattlePassId != null },
            new() { noAds = HasNoAds },
        ];
        Rewards = [.. all.Where(static reward => ItemSpriteProvider.GetForReward(reward) != null)];
    }

    public IReadOnlyList<FlatItemData> Rewards { get; }

    public bool HasNoAds { get; }

    public int? PremiumBattlePassId { get; private set; }

    private void ReadPass(string key, object? value)
    {
        if (Convert.ToBoolean(value, CultureInfo.InvariantCulture) && int.TryParse(key[PassBegin.Length..^PassEnd.Length], CultureInfo.InvariantCulture, out int season))
            PremiumBattlePassId = season;
    }
}
