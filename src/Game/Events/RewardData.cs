namespace Scurry.Game.Events;

/// A reward as the weekly quest and the dynamic quest describe it.
public sealed class RewardData
{
    /// Name of a reward type, in any letter case.
    public string? rewardType;
    public int amount;

    /// The event a waiting reward came from.
    public string sourceEventId = "";
}
