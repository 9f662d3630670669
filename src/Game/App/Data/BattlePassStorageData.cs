/*
 * Holds the saved state of one battle pass season: experience, dates as text, and a free and a
 * paid row of tiers. Whether the pass is bought follows from the three dates, while each tier
 * carries its own mark. Buying a tier notifies DataManager's listeners but does not save.
 */
using Scurry.Engine;

namespace Scurry.Game.App;

/// The player's progress in the first version of the battle pass, kept for those who come from it.
public sealed class BattlePassStorageData
{
    private const string DateError = "BattlePass tarih kontrolü hatası: Tarih parse edilemedi";

    public int BpExp { get; set; }

    public int Version;
    public bool isAutoReloadData;

    public string BpStartDate { get; set; } = "";

    public string BpEndDate { get; set; } = "";

    public string BpIAPDate { get; set; } = "";

    public int BpIapCount { get; set; }

    /// Bought within the season. Written for readers of the save; what it holds is worked out anew.
    public bool IsBattlePassIAP
    {
        get
        {
            // A missing date simply means not bought; only a date that is there but unreadable is
            // logged.
            if (string.IsNullOrEmpty(BpIAPDate) || string.IsNullOrEmpty(BpStartDate) || string.IsNullOrEmpty(BpEndDate))
                return false;

            if (DateTexts.TryParse(BpIAPDate, out var bought)
                && DateTexts.TryParse(BpStartDate, out var start)
                && DateTexts.TryParse(BpEndDate, out var end))
                return start <= bought && bought <= end;

            Log.Error(DateError);
            return false;
        }

        // Drops the value, so a stored true cannot outweigh the dates.
        set
        {
        }
    }

    /// By tier.
    public BpData?[] FreeData = [];
    public BpData?[] PassData = [];

    public bool isBankCollect;
    public int tierIndex = -1;
    public int PassIndex = -1;
    public bool IsFinished;

    public void SetDate(string startDate, string endDate, int version) =>
        (BpStartDate, BpEndDate, Version) = (startDate, endDate, version);

    /// <summary>
    /// Replaces both rows, so earlier marks are lost. A negative count gives empty rows.
    /// </summary>
    public void AddBPDefaultData(int count)
    {
        FreeData = [.. Enumerable.Range(0, Math.Max(0, count)).Select(_ => new BpData())];
        PassData = [.. Enumerable.Range(0, Math.Max(0, count)).Select(_ => new BpData())];
    }

    /// <summary>
    /// A null tier counts as not bought, but id must lie within the row.
    /// </summary>
    public bool IsBuyFree(int id) => FreeData[id] is { isBuy: true };

    public bool IsBuyIAP(int id) => PassData[id] is { isBuy: true };

    public void BuyFree(int id) => Buy(FreeData[id] ??= new BpData());

    public void BuyIAP(int id) => Buy(PassData[id] ??= new BpData());

    private static void Buy(BpData tier)
    {
        // Marked first, so listeners already see the tier as bought.
        tier.isBuy = true;
        ServiceLocator.DataManager.BattlePassInfoAction?.Invoke();
    }

    public sealed class BpData
    {
        public bool isBuy;
    }
}
