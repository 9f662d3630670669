/*
 * Moves a player's progress and unclaimed rewards from the old records into the battle pass
 * storage. TakeOver first turns the old unclaimed rewards into pending ones, then converts the old
 * progress into an entry for its season. Each part replaces its old record with a fresh one in the
 * same SaveTogether call that stores the result, so the two belong together and must stay there.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

/// Takes over what players had in the first version of the battle pass, once.
internal static class FirstBattlePass
{
    /// The one season that already had a bank then.
    private const int SeasonWithBank = 6;

    private static RarodoSaveData Record => ServiceLocator.DataManager.PlayerSaveDataStorage;

    public static void TakeOver(IReadOnlyDictionary<int, BattlePassRemoteData> seasons)
    {
        // Needs no season, so the rewards are moved even if the progress below has to wait.
        TakeOverRewards();
        var old = Record.BattlePass;
        if (old.Version == 0 && old.FreeData.Length == 0)
            return;

        // Versions 0 and 1 both belong to season 1; from 2 on, the version is the season's ID.
        int id = old.Version < 2 ? 1 : old.Version;
        // Leaves the old progress untouched, so the next call with a list that contains the season
        // can convert it.
        if (!seasons.ContainsKey(id))
        {
            Log.Warning("BattlePassManager: Migration failed, keeping old data for retry");
            return;
        }

        Rarodo.SaveTogether(() =>
        {
            Record.BattlePassTutorial = Record.BattlePassInfoShow = true;
            Record.BattlePassStorage.BattlePasses[id] = Convert(old, seasons.GetValueOrDefault(SeasonWithBank));
            Record.BattlePass = new BattlePassStorageData();
        });
        Log.Info($"BattlePassManager: Migration completed successfully for BP #{id}");
    }

    /// Of its last season. They wait with those of newer ones.
    private static void TakeOverRewards()
    {
        var old = Record.UnClaimedBattlepassData;
        // Each old tier yields one item per reward type, many possibly with quantity 0. A tier
        // with 100 coins and one UFO gives six items, of which the filter below keeps two. The
        // money becomes one more coin item.
        ItemData[] rewards = [.. old.Items.SelectMany(static tier => ToItems(tier.itemData)), new() { ItemType = ItemType.Coin, Quantity = old.Money }];
        rewards = [.. rewards.Where(static reward => reward.Quantity > 0)];
        if (rewards.Length == 0)
            return;

        Rarodo.SaveTogether(() =>
        {
            Record.BattlePassStorage.PendingRewards.AddRange(rewards);
            Record.UnClaimedBattlepassData = new BattlePassUnClaimedData();
        });
    }

    /// <summary>
    /// A negative tier index becomes level 0. The player counts as having started the season if
    /// there was any experience, and the bank begins at 0 when no season is given for it.
    /// </summary>
    private static BattlePassPlayerData Convert(BattlePassStorageData old, BattlePassRemoteData? seasonWithBank) => new()
    {
        CurrentExp = old.BpExp,
        CurrentLevel = Math.Max(0, old.tierIndex),
        IsStarted = old.BpExp > 0,
        HasPremiumPass = old.IsBattlePassIAP,
        ClaimedFreeRewards = Claimed(old.FreeData),
        ClaimedPremiumRewards = Claimed(old.PassData),
        BankCoin = seasonWithBank == null ? 0 : seasonWithBank.CoinsBeyondLastTier(0, old.BpExp),
    };

    /// <summary>
    /// Turns flags by position into a list of tier indexes: bought, null, not bought, bought gives
    /// [0, 3].
    /// </summary>
    private static List<int> Claimed(BattlePassStorageData.BpData?[] tiers) => [.. Enumerable.Range(0, tiers.Length).Where(i => tiers[i] is { isBuy: true })];

    private static ItemData[] ToItems(FlatItemData? reward) => reward == null ? [] :
    [
        new() { ItemType = ItemType.Coin, Quantity = reward.currency },
        new() { ItemType = ItemType.RainbowBooster, Quantity = reward.rainbowBooster },
        new() { ItemType = ItemType.ExtraSlot, Quantity = reward.extraSlotBooster },
        new() { ItemType = ItemType.UfoBooster, Quantity = reward.ufoBooster },
        new() { ItemType = ItemType.HeartMinutes, Quantity = reward.heartMinutes },
        new() { ItemType = ItemType.FullHeart, Quantity = reward.fullHeartRate },
    ];
}
