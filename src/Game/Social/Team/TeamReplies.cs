/*
 * Describes what the server answers about teams, members, join requests and statistics. The
 * classes only carry data: TeamApi has them read, and TeamService, TeamManager and TeamMember turn
 * them into what the game uses. Roles and team types arrive as plain numbers and get their meaning
 * from the two enums.
 */
using Newtonsoft.Json;

namespace Scurry.Game.RarodoSocial;

/// <summary>
/// The position is the value sent to the server: OPEN is 0, CLOSED is 1. TeamService casts to int
/// and compares with it, so don't reorder or insert.
/// </summary>
public enum TeamType
{
    OPEN,
    CLOSED,
}

/// <summary>
/// Cast from the number in TeamMemberResponse.Role: 0 is REQUESTED, 3 is LEADER. An answer without
/// a role leaves 0, which counts as not belonging to the team. New roles must not shift the old
/// ones.
/// </summary>
public enum TeamMemberRole
{
    REQUESTED,
    MEMBER,
    COLEADER,
    LEADER,
}

/// What others see of a player beside a team or a message.
public sealed class PlayerInfo : SocialRecord
{
    public string? PlayerName;
    public string? ProfilePicture;
    public int Status;
    public int Badge;
    public string? Country;
    public long Level;
    public bool IsOnline;
    public long LastSeen;
}

public sealed class MemberStat : SocialRecord
{
    public string? Name;
    public string? StatMetaId;
    public long ScheduleId;
    public long Value;
}

/// A member, or somebody who would like to be one.
public sealed class TeamMemberResponse : SocialRecord
{
    public int Helps;
    /// <summary>
    /// TeamMember.FromServerModel throws when this is null, though other readers, such as the list
    /// of own join requests, do without it.
    /// </summary>
    public PlayerInfo? PlayerInfo;
    public int Role;
    public int Score;

    [JsonProperty("score_2")]
    public int Score2;

    public string? SocialId;
    /// <summary>
    /// The one field that matters when the own player's join requests are read.
    /// </summary>
    public string? TeamId;
    public int Status;
    public List<MemberStat>? Stats;
}

public sealed class TeamStat : SocialRecord
{
    [JsonProperty("previous_stats")]
    public List<Objective>? PreviousObjectives;

    [JsonProperty("current_stats")]
    public List<Objective>? CurrentObjectives;
}

public sealed class Objective : SocialRecord
{
    public string? Id;
    public string? Name;
    public string? Description;
    public long Value;
    public long Goal;
    public long EndDate;
}

public sealed class TeamResponse : SocialRecord
{
    public int Badge;
    public int Capacity;
    public string? Description;
    public string? Name;
    public int RequiredLevel;
    public int ServerId;
    public int Size;
    public string? TeamId;
    public List<TeamMemberResponse>? TeamMembers;
    /// <summary>
    /// Compared as a number with TeamType.OPEN when joining.
    /// </summary>
    public int TeamType;
    public int OnlineCount;
    public string? Country;
    public TeamStat? TeamStat;
}

/// <summary>
/// Derived from List, so Newtonsoft reads it from a bare JSON array and not from an object. The
/// same holds for the four below.
/// </summary>
public sealed class TeamsListResponse : List<TeamResponse>;

public sealed class JoinRequestsResponse : List<TeamMemberResponse>;

/// <summary>
/// Same entries as JoinRequestsResponse, read the other way round: there the people count, here the
/// teams.
/// </summary>
public sealed class PlayerJoinRequestsResponse : List<TeamMemberResponse>;

public sealed class TeamTopStatResponse : List<TeamTopStatEntry>;

public sealed class PlayerTopStatResponse : List<PlayerTopStatEntry>;

/// <summary>
/// What both rankings share; the derived entries add only whose value it is.
/// </summary>
public abstract class TopStatEntry : SocialRecord
{
    public string? Name;
    public string? StatMetaId;
    public long ScheduleId;
    public string? Dimension;
    public long Value;
}

public sealed class TeamTopStatEntry : TopStatEntry
{
    public TeamResponse? Team;
}

public sealed class PlayerTopStatEntry : TopStatEntry
{
    public Player? Player;
}
