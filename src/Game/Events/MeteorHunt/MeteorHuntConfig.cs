namespace Scurry.Game.Events.MeteorHunt;

public sealed class MeteorHuntEventConfig
{
    public bool IsActive;

    /// The first one that fits runs.
    public MeteorHuntEventData[]? Events;
}

public sealed class MeteorHuntEventData
{
    public bool IsActive;
    public string? EventName;
    public int EntranceLevel;
    public int RevealLevel;
    public string? StartDayOfWeek;
    public string? StartTime;
    public string? EndDayOfWeek;
    public string? EndTime;

    /// A bonus stage follows every so many claimed milestones; 0 for never.
    public int BonusStageFrequency;
    public int TutorialTokenAmount;

    /// Tokens by wins in a row.
    public List<int>? TokenMultipliers;
    public List<int>? GemMultipliers;
    public List<MeteorRewardData>? RewardList;

    /// When there are some, the gems of normal stages are indices into this list.
    public List<int>? StackSizes;
}

/// A milestone on the way of collected gems.
public sealed class MeteorRewardData
{
    public int TargetGems;
    public List<MeteorRewardItem>? Items;
}

public sealed class MeteorRewardItem
{
    /// Number of an item type.
    public int ItemType;
    public int Quantity;
}

public sealed class MeteorHuntStageConfig
{
    public List<NormalStageData>? NormalStages;
    public List<BonusStageData>? BonusStages;
}

public abstract class MeteorStageData
{
    public int StageID;

    /// Width and height in cells; 3 x 4 when absent.
    public int[]? StageSize;
}

public sealed class NormalStageData : MeteorStageData
{
    /// One per cell, row by row.
    public List<int>? StageGems;
    public int Difficulty;
}

public sealed class BonusStageData : MeteorStageData
{
    public List<MeteorRewardItem>? StageItems;
    public int Difficulty;
}
