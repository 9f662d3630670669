using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.MeteorHunt;

public sealed class MeteorHuntEventConfig
{
    public bool IsActive;

    /// The first one that fits runs.
    public MeteorHuntEventData?[]? Events;

    /// Hunts that could not be played are left out.
    public static MeteorHuntEventConfig Read()
    {
        var config = JsonController.DeserializeJson("meteor_hunt_event_config", new MeteorHuntEventConfig());
        config.Events = [.. (config.Events ?? []).Where(static hunt => MeteorHuntStageConfig.Check(hunt?.IsPlayable == true, "hunt", hunt?.EventName))];
        return config;
    }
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

    /// Nothing in it gives tokens for meteors, or takes gems away.
    internal bool IsPlayable => GemMultipliers?.TrueForAll(static times => times > 0) != false
        && StackSizes?.TrueForAll(static gems => gems >= 0) != false
        && RewardList?.TrueForAll(static reward => reward?.Items?.Contains(null!) == false) != false;
}

/// A milestone on the way of collected gems.
public sealed class MeteorRewardData
{
    public int TargetGems;
    public List<MeteorRewardItem>? Items = [];
}

public sealed class MeteorRewardItem
{
    /// Number of an item type.
    public int ItemType;
    public int Quantity;

    public ItemData ToItemData() => new() { ItemType = (ItemType)ItemType, Quantity = Quantity };
}

public sealed class MeteorHuntStageConfig
{
    public List<NormalStageData>? NormalStages;
    public List<BonusStageData>? BonusStages;

    /// Stages that could not be played to their end are left out.
    public static MeteorHuntStageConfig Read()
    {
        var config = JsonController.DeserializeJson("meteor_hunt_stage_config", new MeteorHuntStageConfig());
        config.NormalStages?.RemoveAll(static stage => !Check(stage?.Holds(stage.StageGems) == true, "stage", stage?.StageID));
        config.BonusStages?.RemoveAll(static stage => !Check(
            stage?.StageItems?.Contains(null!) != true && stage?.Holds(stage.StageItems?.ConvertAll(static item => (item.ItemType, item.Quantity))) == true, "bonus stage", stage?.StageID));
        return config;
    }

    internal static bool Check(bool isPlayable, string what, object? name)
    {
        if (!isPlayable)
            Log.Warning($"[MeteorHuntManager] The {what} '{name}' can't be played and is left out");

        return isPlayable;
    }
}

public abstract class MeteorStageData
{
    private const int MostCells = 30;

    public int StageID;

    /// Width and height in cells; 3 x 4 when absent.
    public int[]? StageSize;

    internal (int Width, int Height) Size => StageSize is [var width, var height, ..] ? (width, height) : (3, 4);

    /// As many things as cells, and three of a kind among them. Without any, the usual ones are dealt.
    internal bool Holds<T>(List<T>? things)
    {
        var (width, height) = Size;
        return StageSize is null or { Length: >= 2 }
            && width > 0 && height > 0 && (long)width * height is >= 3 and <= MostCells
            && (things is not { Count: > 0 } || things.Count == width * height && things.GroupBy(static thing => thing).Any(static same => same.Count() >= 3));
    }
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
