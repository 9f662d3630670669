namespace Scurry.Game.Economy;

/// An item on its way to or from the player, and what it is given or taken for.
public sealed record ExchangeData(ItemData ItemData, string ExchangeZone);

/// Why an item was not given or taken. Item is null when there was none.
public sealed record ExchangeRefusal(ItemData? Item, string Zone, string Reason);

/// What is paid and got, and what for. Refused exchanges have a reason.
public sealed record ExchangeOffer(IReadOnlyList<ItemData>? Costs, IReadOnlyList<ItemData>? Rewards, string Zone, string Reason = "");
