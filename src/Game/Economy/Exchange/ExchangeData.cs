namespace Scurry.Game.Economy;

/// An item on its way to or from the player, and what it is given or taken for.
public sealed record ExchangeData(ItemData ItemData, string ExchangeZone);
