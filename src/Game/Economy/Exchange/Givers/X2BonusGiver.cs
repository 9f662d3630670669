/*
 * Hands the quantity, as minutes, and the zone on to X2BonusService, which does the work.
 */
namespace Scurry.Game.Economy;

internal sealed class X2BonusGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.X2BonusMinutes];

    public void Give(ExchangeData data) => X2BonusService.Activate(data.ItemData.Quantity, data.ExchangeZone);
}
