using Scurry.Game.Economy;

namespace Scurry.Game.Events.BattlePass;

public sealed class BattlePassRemoteDataList
{
    public Dictionary<int, BattlePassRemoteData>? BattlePasses;
}

/// One season.
public sealed class BattlePassRemoteData
{
    /// -1 marks the template for months without a season of their own.
    public int ID;
    public bool IsActive;
    public int ActivatedLevel;
    public DateTime StartDate;
    public DateTime EndDate;
    public List<PrizeData>? Levels;

    /// For a normal, hard and very hard level.
    public List<int>? ExpPerLevel;

    /// Coins for the bank by experience beyond the last tier.
    public float ExcessXpCoinMultiplier;
}

public sealed class PrizeData
{
    /// On top of all earlier tiers.
    public int RequiredPoints;
    public BattlePassItemDataList? FreeItem;
    public BattlePassItemDataList? PremiumItem;
}

public sealed class BattlePassItemDataList
{
    public List<ItemData>? Items;

    /// "Small", "Medium", "Large" or none: how the reward looks.
    public string? ChestType;
}
