/*
 * Keeps the player's experience, claims and bank for a season. A won level only buffers its
 * experience in the record; FlushPendingExp later moves it through TakePendingExp into the private
 * AddExp, which raises the level one tier at a time and fills the bank. Claims mark a tier in the
 * record and hand out its prizes. Public methods that change a season look up its data and the
 * player's record with TryFind and save through Rarodo; the private helpers leave saving to their
 * callers. What is left of finished seasons lies in separate pending fields, with their own claim
 * methods.
 */
using System.Diagnostics.CodeAnalysis;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

/// Experience, the tiers it reaches, and their prizes.
public sealed partial class BattlePassManager
{
    /// How much, and in which season.
    public readonly Signal<int, int> OnExpGained = new();

    /// How many tiers are reached now, and in which season.
    public readonly Signal<int, int> OnLevelUp = new();

    /// What the bank holds now, and in which season.
    public readonly Signal<int, int> OnBankCoinEarned = new();

    /// The tier, and whether it was its golden prize.
    public readonly Signal<int, bool> OnRewardClaimed = new();

    /// Null where the player has not joined.
    public BattlePassPlayerData? GetPlayerData(int battlePassId = -1) => Player.BattlePasses.GetValueOrDefault(Resolve(battlePassId));

    /// <summary>
    /// Without a record this is 0, the same as for a player who has joined and earned nothing.
    /// </summary>
    public int GetPlayerCurrentExp(int battlePassId = -1) => GetPlayerData(battlePassId)?.CurrentExp ?? 0;

    public int GetPendingExp(int battlePassId = -1) => GetPlayerData(battlePassId)?.PendingExp ?? 0;

    public int GetPendingExpPreX2(int battlePassId = -1) => GetPlayerData(battlePassId)?.PendingExpPreX2 ?? 0;

    /// <summary>
    /// A season without a record counts as not finished. ChooseSeason relies on that to offer a
    /// month the player has not joined yet.
    /// </summary>
    public bool IsSeasonFinished(int battlePassId) => GetPlayerData(battlePassId)?.IsFinished == true;

    public bool IsRewardClaimed(int levelIndex, bool isPremium, int battlePassId = -1) =>
        GetPlayerData(battlePassId) is { } player && ClaimedBy(player, isPremium).Contains(levelIndex);

    /// The player has bought the season's golden side.
    public bool IsPremiumActive(int battlePassId = -1) =>
        GetPlayerData(battlePassId)?.HasPremiumPass ?? (PaidPass.IsWaiting && Resolve(battlePassId) == Resolve(-1));

    /// Kept until the player is back in the menu, where it flies to the pass.
    public void BufferLevelWinExp(bool isHardLevel, bool isVeryHardLevel, int battlePassId = -1)
    {
        if (!TryFind(battlePassId, out var season, out var player))
            return;

        // Very hard is tested first, so it wins when both flags are set.
        int exp = season.ExpPerLevel![isVeryHardLevel ? 2 : isHardLevel ? 1 : 0];
        // Both sums grow side by side: the plain one is for the flight in the menu, the multiplied
        // one is what gets credited.
        player.PendingExpPreX2 += exp;
        // With 10 exp and a multiplier of 2 the plain sum grows by 10 and this one by 20.
        // MathF.Round takes halves to the even number, so 4.5 becomes 4. A win brings at least 1.
        player.PendingExp += Math.Max(1, (int)MathF.Round(exp * X2BonusService.GetMultiplier()));
        ServiceLocator.DataManager.IsAnimatedExp = true;
        Rarodo.SaveStorage();
    }

    /// What levels have brought counts from now on. Returns how much it was.
    public int FlushPendingExp(string source, int battlePassId = -1)
    {
        // Read before TakePendingExp zeroes the field, since the log and the caller need the
        // number afterwards.
        int amount = GetPendingExp(battlePassId);
        if (amount <= 0 || !TryFind(battlePassId, out var season, out var player))
            return 0;

        Rarodo.SaveTogether(() => TakePendingExp(season, player));
        Log.Info($"[BattlePassManager] FlushPendingExp({source}) drained {amount} exp into BP {season.ID}.");
        return amount;
    }

    public void AddExp(int amount, int battlePassId = -1)
    {
        // Zero and negative amounts change nothing, so experience can't be taken away here.
        if (amount <= 0)
            Log.Warning($"BattlePassManager: Cannot add zero or negative exp: {amount}");
        else if (TryFind(battlePassId, out var season, out var player))
            Rarodo.SaveTogether(() => AddExp(season, player, amount));
    }

    /// False when there was nothing to take. Whether the tier is reached is up to who asks.
    public bool ClaimReward(int itemIndex, bool isPremium, int battlePassId = -1)
    {
        if (!TryFind(battlePassId, out var season, out var player))
            return false;

        string track = isPremium ? "premium" : "free";
        if (itemIndex < 0 || itemIndex >= season.TierCount())
        {
            Log.Error($"Invalid level index {itemIndex} for Battle Pass ID: {season.ID}");
            return false;
        }

        if (isPremium && !player.HasPremiumPass)
        {
            Log.Warning($"Cannot claim premium reward - premium pass not active for Battle Pass ID: {season.ID}");
            return false;
        }

        // This is the record's own list, so adding to it below changes the record.
        var claimed = ClaimedBy(player, isPremium);
        if (claimed.Contains(itemIndex))
        {
            Log.Warning($"{(isPremium ? "Premium" : "Free")} reward at level {itemIndex} already claimed");
            return false;
        }

        // The mark and the gift belong to one save. A tier without prizes is marked too and counts
        // as claimed.
        Rarodo.SaveTogether(() =>
        {
            claimed.Add(itemIndex);
            if (season.PrizesOf(itemIndex, isPremium) is { Count: > 0 } prizes)
                GiverService.Give(prizes, $"battlepass_{track}_level_{itemIndex}");
        });
        // Raised after the mark is set, so that listeners which count unclaimed prizes, such as
        // the menu button, see the new state.
        OnRewardClaimed.Raise(itemIndex, isPremium);
        return true;
    }

    /// The gold pass is paid. Its first prize comes at once.
    public void ActivatePremiumPass(int battlePassId = -1)
    {
        if (GetPlayerData(battlePassId) is not { } player)
        {
            Log.Warning($"No Battle Pass data found for Battle Pass ID: {Resolve(battlePassId)}");
            // Only a purchase for the running season is remembered without a record. JoinSeason
            // clears the flag once it has made the record, and calls this method again.
            if (Resolve(battlePassId) != Resolve(-1))
                return;

            PaidPass.IsWaiting = true;
            Rarodo.SaveStorage();
        }
        else
        {
            Rarodo.SaveTogether(() =>
            {
                // Must come before the claim, as ClaimReward refuses golden prizes without the
                // pass.
                player.HasPremiumPass = true;
                ClaimReward(0, isPremium: true, battlePassId);
            });
            TavrinEventManager.BattlePassGoldenTicketActivated(false, player.CurrentLevel);
        }

        // Also raised when the purchase still waits for a record, but not when the method has
        // returned early above.
        OnPremiumPurchased.Raise();
    }

    /// Of seasons that are over.
    public int GetPendingBankCoin() => Math.Min(Player.PendingBankCoin, SeasonTiers.BankSize);

    /// <summary>
    /// A copy, so the caller's list stays as it is when the rewards are claimed.
    /// </summary>
    public IReadOnlyList<ItemData> GetPendingRewards() => [.. Player.PendingRewards];

    public void ClaimPendingRewards() => Rarodo.SaveTogether(static () =>
    {
        var rewards = Player.PendingRewards;
        // A new list takes the old one's place. Clearing it would also empty the rewards about to
        // be given, as both names refer to the same list.
        Player.PendingRewards = [];
        if (rewards.Count > 0)
            GiverService.Give(rewards, "battle_pass_deactive_manual_collect");
    });

    public void ClaimPendingBankCoin() => Rarodo.SaveTogether(() =>
    {
        // Has to be read before the field is zeroed, as the getter works from that field.
        int coins = GetPendingBankCoin();
        Player.PendingBankCoin = 0;
        if (coins > 0)
            GiverService.Give(new ItemData { ItemType = ItemType.Coin, Quantity = coins }, "battle_pass_deactive_bank_collect");
    });

    private static List<int> ClaimedBy(BattlePassPlayerData player, bool isPremium) =>
        isPremium ? player.ClaimedPremiumRewards : player.ClaimedFreeRewards;

    /// <summary>
    /// When no season runs, -1 stays -1.
    /// </summary>
    private int Resolve(int battlePassId) => battlePassId == -1 ? GetCurrentBattlePassId() : battlePassId;

    /// The season with the player's record of it, while it can still be played.
    private bool TryFind(int battlePassId, [NotNullWhen(true)] out BattlePassRemoteData? season, [NotNullWhen(true)] out BattlePassPlayerData? player)
    {
        int id = Resolve(battlePassId);
        // Both out values are set even when the result is false, so only the result tells whether
        // they can be used together.
        player = GetPlayerData(id);
        season = _seasons.GetValueOrDefault(id);
        if (player == null)
            Log.Info($"BattlePassManager: No Battle Pass data found for ID: {id}");
        else if (season == null)
            Log.Warning($"BattlePassManager: No remote data found for Battle Pass ID: {id}");

        return player != null && season != null;
    }

    private void TakePendingExp(BattlePassRemoteData season, BattlePassPlayerData player)
    {
        int amount = player.PendingExp;
        // Both sums are cleared together, before the experience is credited. Finish calls this
        // before it sets IsFinished, because AddExp turns finished seasons away.
        player.PendingExp = player.PendingExpPreX2 = 0;
        if (amount > 0)
            AddExp(season, player, amount);
    }

    private void AddExp(BattlePassRemoteData season, BattlePassPlayerData player, int amount)
    {
        if (player.IsFinished)
        {
            Log.Warning($"BattlePassManager: Battle Pass {season.ID} is already finished");
            return;
        }

        int before = player.CurrentExp;
        // Added as long, so a sum beyond the int range stops at int.MaxValue instead of turning
        // negative.
        player.CurrentExp = (int)Math.Min((long)before + amount, int.MaxValue);
        OnExpGained.Raise(amount, season.ID);
        // Goes up one tier at a time, so that none is skipped in the signals. From level 0 with 2
        // tiers earned, OnLevelUp brings 1 and then 2, and analytics hears of tier 1 alone.
        for (int reached = season.EarnedTiers(player.CurrentExp); player.CurrentLevel < reached;)
        {
            // The first tier is open from the start.
            if (player.CurrentLevel > 0)
                TavrinEventManager.BattlePassTierUnlocked(player.CurrentLevel, player.HasPremiumPass, season.ID);

            player.CurrentLevel++;
            OnLevelUp.Raise(player.CurrentLevel, season.ID);
        }

        // FillBank adds to what is there, so it gets the coins for the step from the old total to
        // the new one.
        FillBank(season, player, season.CoinsBeyondLastTier(before, player.CurrentExp));
    }

    private void FillBank(BattlePassRemoteData season, BattlePassPlayerData player, int coins)
    {
        // Nothing to add or no room left: the signal stays silent too.
        if (coins == 0 || player.BankCoin == SeasonTiers.BankSize)
            return;

        // If the bank held 100, then 90 and 30 more would make 100, not 120.
        player.BankCoin = Math.Min(player.BankCoin + coins, SeasonTiers.BankSize);
        if (player is { BankCoin: SeasonTiers.BankSize, HasBankCompletedEventFired: false })
        {
            // Kept in the record, so the event goes out once per season, also across restarts.
            player.HasBankCompletedEventFired = true;
            TavrinEventManager.BattlePassBankCompleted(player.CurrentLevel, player.HasPremiumPass, season.ID);
        }

        OnBankCoinEarned.Raise(player.BankCoin, season.ID);
    }

    /// Golden tickets from before extra hearts were kept, and those of another device: the hearts last as long as the season.
    private void SyncExtraHearts()
    {
        // The check for the modifier's source keeps a further start of the game from adding the
        // hearts twice. Begin calls this after RefreshBattlePass, which sets the season and the
        // record it reads.
        if (_current is not { } season || !IsPremiumActive() || ServiceLocator.HealthSystem.HasModifierFromSource(ModifierSource.BattlePass))
            return;

        if (season.PrizesOf(0, isPremium: true).FirstOrDefault(static prize => prize.ItemType == ItemType.MaxHealth) is { } hearts)
            ServiceLocator.HealthSystem.AddExtraHealthWithEndDate(hearts.Quantity, season.EndDate, ModifierSource.BattlePass);
    }
}
