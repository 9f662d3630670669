/*
 * One person as a team list shows them, made by FromServerModel from the server's member entry and
 * the player nested in it. Missing texts become "" and missing statistics an empty list, so
 * readers needn't check for null. Promoting and demoting go through TeamService and report a bool;
 * they leave the fields here as they were.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Somebody in a team, or at its door.
public sealed class TeamMember
{
    public string id = "";
    public string name = "";
    public int score;
    public int helps;
    public TeamMemberRole role;
    public int badge;
    public string profilePicture = "";
    public int status;
    public long level;
    public bool isOnline;
    public long lastSeen;
    public List<MemberStat> stats = [];

    /// <summary>
    /// False for REQUESTED, and also for a number that no role has, since the cast in
    /// FromServerModel lets any number through.
    /// </summary>
    public bool BelongsToTeam => role is TeamMemberRole.MEMBER or TeamMemberRole.COLEADER or TeamMemberRole.LEADER;

    public static TeamMember FromServerModel(TeamMemberResponse serverModel)
    {
        // Name, badge and level come from here, so an entry without it can't be used. In a
        // ConvertAll, one such entry fails the whole list.
        var player = serverModel.PlayerInfo ?? throw new InvalidDataException("A member without a player");
        return new TeamMember
        {
            id = serverModel.SocialId ?? "",
            name = player.PlayerName ?? "",
            score = serverModel.Score,
            helps = serverModel.Helps,
            role = (TeamMemberRole)serverModel.Role,
            badge = player.Badge,
            profilePicture = player.ProfilePicture ?? "",
            status = player.Status,
            level = player.Level,
            isOnline = player.IsOnline,
            lastSeen = player.LastSeen,
            stats = [.. serverModel.Stats ?? []],
        };
    }

    /// <summary>
    /// Only these six values go along; score, helps, role and statistics stay behind.
    /// </summary>
    public Player GetProfile() => new()
    {
        playerName = name,
        socialId = id,
        badge = badge,
        profilePicture = profilePicture,
        status = status,
        level = level,
    };

    /// <summary>
    /// The early null matters: without it a null id would match a null entry or one without an id.
    /// The first match wins, and ScheduleId isn't compared.
    /// </summary>
    public MemberStat? GetStat(string? statMetaId) =>
        string.IsNullOrEmpty(statMetaId) ? null : stats.Find(stat => stat?.StatMetaId == statMetaId);

    /// <summary>
    /// 0 both for a statistic of 0 and for one that isn't there; use GetStat to tell them apart.
    /// </summary>
    public long GetStatValue(string? statMetaId) => GetStat(statMetaId)?.Value ?? 0;

    /// False when the server refuses. The new role comes with the next look at the team.
    public Task<bool> PromoteMemberAsync() => Try("Failed to promote member", () => TeamService.PromoteMemberAsync(id));

    public Task<bool> DemoteMemberAsync() => Try("Failed to demote member", () => TeamService.DemoteMemberAsync(id));

    /// <summary>
    /// Catching one type is enough, as TeamService turns whatever fails into a
    /// TeamOperationException. So false also covers a request that never got through.
    /// </summary>
    private static async Task<bool> Try(string failure, Func<Task> ask)
    {
        try
        {
            await ask();
            return true;
        }
        catch (TeamOperationException e)
        {
            RarodoLog.LogError("TeamMember", $"{failure}: {e.Message}");
            return false;
        }
    }
}
