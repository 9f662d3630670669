using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;

namespace Scurry.Game.Economy;

internal sealed class MeteorHuntTokenGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.MeteorHuntToken];

    private static MeteorHuntMediator? Hunt => ServiceLocator.MeteorHuntManager.Mediator;

    public bool CanGive(ItemData item) => Hunt != null;

    public void Give(ExchangeData data)
    {
        if (Hunt is not { } hunt)
        {
            Log.Warning("[MeteorHuntTokenGiver] MeteorHuntManager or Mediator not available");
            return;
        }

        hunt.AddTokens(data.ItemData.Quantity);
        Log.Info($"[MeteorHuntTokenGiver] Gave {data.ItemData.Quantity} MeteorHunt Tokens from {data.ExchangeZone}");
    }
}
