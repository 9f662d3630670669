/*
 * Holds what is sent and received about events that a team scores for together: one answer with
 * its members and rewards, and a request for each operation in TeamApi.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Something that a whole team collects for.
public sealed class TeamCoopEventResponse : SocialRecord
{
    public int Id;
    public int GroupId;
    public string? Name;
    public string? Description;
    public long TotalScore;
    public string? Contribution;
    public long EndDate;
    /// <summary>
    /// Null when the answer has none. TeamManager also hands out a bare instance after a failure,
    /// with both lists null and the numbers 0, so check before looping.
    /// </summary>
    public List<TeamCoopEventMember>? Members;
    public List<TeamCoopEventReward>? Rewards;
    public int ScheduleId;
}

public sealed class TeamCoopEventMember : SocialRecord
{
    public string? SocialId;
    public int Score;
    public string? Contribution;
    public PlayerInfo? PlayerInfo;
}

public sealed class TeamCoopEventReward : SocialRecord
{
    public int RewardId;
    public long Goal;
    public bool Claimed;
}

public sealed class TeamCoopEventRequest : SocialBaseData
{
    public int CoopEventId;
    public int Offset;
}

public sealed class TeamCoopEventIncrementRequest : SocialBaseData
{
    public int CoopEventId;
    /// <summary>
    /// Wider than the int that TeamApi passes in.
    /// </summary>
    public long Score;
}

public sealed class TeamCoopEventSetClaimedRequest : SocialBaseData
{
    public int CoopEventId;
    public int RewardId;
    public int ScheduleId;
}

public sealed class TeamCoopEventCheckRewardsRequest : SocialBaseData
{
    public int CoopEventId;
}
