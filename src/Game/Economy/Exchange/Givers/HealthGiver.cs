/*
 * Hands out three heart items through the shared HealthSystem: minutes of infinite hearts, a full
 * refill, or a raised heart limit. The raised limit needs a season to end with, so CanGive and
 * Give both ask SeasonEnd, and Give looks again by itself rather than rely on an earlier CanGive.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

internal sealed class HealthGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.HeartMinutes, ItemType.FullHeart, ItemType.MaxHealth];

    /// Extra hearts last as long as the season.
    private static DateTime? SeasonEnd => ServiceLocator.BattlePassManager.GetCurrentBattlePass()?.EndDate;

    /// <summary>
    /// Refused only for MaxHealth while there is no season; the other two kinds need no end date.
    /// </summary>
    public bool CanGive(ItemData item) => item.ItemType != ItemType.MaxHealth || SeasonEnd != null;

    public void Give(ExchangeData data)
    {
        var hearts = ServiceLocator.HealthSystem;
        int amount = data.ItemData.Quantity;
        switch (data.ItemData.ItemType)
        {
            case ItemType.HeartMinutes:
                hearts.AddInfiniteHealth(amount);
                Log.Info($"[HealthGiver] Gave {amount} minutes of infinite health from {data.ExchangeZone}");
                break;
            case ItemType.FullHeart:
                // The quantity plays no part here: one FullHeart or three fill up to the same
                // limit.
                hearts.SetCurrentHealth(hearts.GetMaxHealth());
                Log.Info($"[HealthGiver] Fully restored health to {hearts.GetCurrentHealth()} hearts from {data.ExchangeZone}");
                break;
            // The pattern reads SeasonEnd once and keeps it in end. Without a season the case
            // below catches the item and gives nothing.
            case ItemType.MaxHealth when SeasonEnd is { } end:
                hearts.AddExtraHealthWithEndDate(amount, end, ModifierSource.BattlePass);
                Log.Info(string.Create(CultureInfo.InvariantCulture, $"[HealthGiver] Added {amount} extra health until {end:yyyy-MM-dd HH:mm:ss} from {data.ExchangeZone}"));
                break;
            case ItemType.MaxHealth:
                Log.Warning("[HealthGiver] Cannot add MaxHealth reward - no active battle pass found");
                break;
        }
    }
}
