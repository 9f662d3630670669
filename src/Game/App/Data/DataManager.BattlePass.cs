/*
 * Grants battle pass rewards, records the purchase, and moves or clears the state kept in
 * PlayerSaveDataStorage.BattlePass. BattlePassBuy is the longest path: it stores the date, saves,
 * grants the first paid tier, makes sure of the extra hearts, and then tells listeners and
 * analytics. Rewards go through GrantBattlePassItem, and the extra hearts last until the season's
 * end date.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.Economy;

namespace Scurry.Game.App;

/// What the first version of the battle pass did. Only its old files speak of it.
public sealed partial class DataManager
{
    private const int BattlePassHearts = 8;

    /// <summary>
    /// Each part of the item is granted on its own, and amounts of zero or less are skipped.
    /// </summary>
    public void GrantBattlePassItem(FlatItemData? itemData, string source)
    {
        if (itemData == null)
            return;

        var hearts = ServiceLocator.HealthSystem;
        if (itemData.heartMinutes > 0)
            hearts.AddInfiniteHealth(itemData.heartMinutes);

        if (string.IsNullOrEmpty(source))
            source = "battle_pass_manual_collect";

        if (itemData.currency > 0)
        {
            // Comes before Count, which is handed Money as it stands after the change.
            SetMoney(itemData.currency);
            Count("coin", itemData.currency, Money, source);
        }

        if (itemData.rainbowBooster > 0)
            AddRainbowHoleBooster(itemData.rainbowBooster, source);

        if (itemData.ufoBooster > 0)
            AddUfoBooster(itemData.ufoBooster, source);

        if (itemData.extraSlotBooster > 0)
            AddExtraSlotBooster(itemData.extraSlotBooster, source);

        // Without a readable end date only these hearts are left out; the rest has been granted by
        // now.
        if (itemData.maxHealthSet && DateTexts.TryParse(PlayerSaveDataStorage.BattlePass.BpEndDate, out var end))
            hearts.AddExtraHealthWithEndDate(BattlePassHearts, end, ModifierSource.BattlePass);
    }

    public void BattlePassItemDataCollect(FlatItemData? itemData) => GrantBattlePassItem(itemData, "battle_pass_deactive_auto_collected");

    public void BattlePassFirstItemCollect()
    {
        if (JsonController.BattlePassData?.BattlePassItemData?.FirstOrDefault()?.battlePassIapData is not { } first)
            return;

        // Sets the mark directly, so BattlePassInfoAction is not raised. If the tier is missing,
        // the reward is still granted.
        if (PlayerSaveDataStorage.BattlePass.PassData.FirstOrDefault() is { } tier)
            tier.isBuy = true;

        SaveStorage();
        BattlePassItemDataCollect(first.itemData);
    }

    public void MigrateBattlePassHealthModifier()
    {
        var pass = PlayerSaveDataStorage.BattlePass;
        // The source check keeps the hearts from being added twice, as the first tier's item may
        // already have brought them during BattlePassBuy.
        if (!pass.IsBattlePassIAP || ServiceLocator.HealthSystem.HasModifierFromSource(ModifierSource.BattlePass))
            return;

        if (!DateTexts.TryParse(pass.BpEndDate, out var end))
        {
            Log.Error($"Could not parse battle pass end date for health modifier migration: {pass.BpEndDate}");
            return;
        }

        ServiceLocator.HealthSystem.AddExtraHealthWithEndDate(BattlePassHearts, end, ModifierSource.BattlePass);
        Log.Info("Battle pass health modifier added during migration");
    }

    public void BattlePassBuy()
    {
        var pass = PlayerSaveDataStorage.BattlePass;
        var now = GetSecureServerTime();
        bool consecutive = false;
        if (!string.IsNullOrEmpty(pass.BpIAPDate))
        {
            // Read before the new date overwrites it. Calendar months count, not days: December
            // 2025 to January 2026 gives 12 + 1 - 12 = 1, and so does 31 January to 1 February.
            if (DateTexts.TryParse(pass.BpIAPDate, ["dd-MM-yyyy HH:mm", "dd-MM-yyyy HH.mm"], out var earlier))
                consecutive = ((now.Year - earlier.Year) * 12) + now.Month - earlier.Month == 1;
            else
                Log.Error($"BattlePass satın alma tarihi parse edilemedi: {pass.BpIAPDate}");
        }

        // Must be set before MigrateBattlePassHealthModifier, which tests this date against the
        // season.
        pass.BpIAPDate = now.ToString("dd-MM-yyyy HH:mm", CultureInfo.InvariantCulture);
        SaveStorage();
        BattlePassFirstItemCollect();
        MigrateBattlePassHealthModifier();
        BattlePassIAPPurchasedAction?.Invoke();
        TavrinEventManager.BattlePassGoldenTicketActivated(consecutive, pass.tierIndex);
    }

    public void ClearOldBattlePassData()
    {
        var pass = PlayerSaveDataStorage.BattlePass;
        // The tier rows, BpIapCount, PassIndex and IsFinished stay as they are. With the dates
        // emptied below, IsBattlePassIAP turns false.
        pass.BpExp = pass.Version = 0;
        pass.tierIndex = -1;
        pass.isBankCollect = false;
        pass.BpStartDate = pass.BpEndDate = pass.BpIAPDate = "";
        PlayerSaveDataStorage.BattlePassTutorial = false;
        SaveStorage();
    }
}
