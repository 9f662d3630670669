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

    public DateTime StartDate { get; set => field = InUtc(value); }

    /// Its last moment.
    public DateTime EndDate { get; set => field = InUtc(value); }

    public List<PrizeData>? Levels;

    /// For a normal, hard and very hard level.
    public List<int>? ExpPerLevel;

    /// Coins for the bank by experience beyond the last tier.
    public float ExcessXpCoinMultiplier;

    /// Dates that are written with a time zone are read as local ones.
    private static DateTime InUtc(DateTime date) => date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : date;
}

/// One tier.
public sealed class PrizeData
{
    /// On top of all earlier tiers.
    public int RequiredPoints;
    public BattlePassItemDataList? FreeItem;
    public BattlePassItemDataList? PremiumItem;
}

public sealed class BattlePassItemDataList
{
    public List<ItemData?>? Items;

    /// "Small", "Medium", "Large" or none: how the reward looks.
    public string? ChestType;
}
