/*
 * Adds meteor hunt tokens through the hunt's mediator, and only while the manager has a hunt;
 * otherwise nothing is given.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events.MeteorHunt;

namespace Scurry.Game.Economy;

internal sealed class MeteorHuntTokenGiver : IGiver
{
    public IReadOnlyList<ItemType> SupportedItemTypes { get; } = [ItemType.MeteorHuntToken];

    public bool CanGive(ItemData item) => ServiceLocator.MeteorHuntManager.HasHunt;

    public void Give(ExchangeData data)
    {
        // Asked again because Give can be called without CanGive; it returns before the Mediator
        // is reached.
        if (!CanGive(data.ItemData))
        {
            Log.Warning("[MeteorHuntTokenGiver] There is no meteor hunt");
            return;
        }

        ServiceLocator.MeteorHuntManager.Mediator.AddTokens(data.ItemData.Quantity);
        Log.Info($"[MeteorHuntTokenGiver] Gave {data.ItemData.Quantity} MeteorHunt Tokens from {data.ExchangeZone}");
    }
}
