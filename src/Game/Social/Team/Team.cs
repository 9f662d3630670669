/*
 * Holds a team's data and passes actions on it to TeamService. Most actions go through Try, which
 * logs a refusal and lets the task end normally, so a caller can't tell from the task whether the
 * server agreed. UpdateTeamInfoAsync is the exception and throws. Only joining and editing bring
 * the fields up to date from an answer; after the other actions they stay as they were.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// A team as this machine has last seen it.
public sealed class Team
{
    public string? id;
    public string? name;
    public int capacity = 50;
    public int size;
    public string? description;
    public int teamScore;
    public int requiredLevel;
    public TeamType type;
    public int badgeId;

    /// Those who would like to join among them.
    public List<TeamMember> members = [];

    /// Of the members, those who are online.
    public int count;
    public string? country;
    public TeamStat? TeamStat;

    /// <summary>
    /// Id, online count, country and stats are taken over only here; a later UpdateFromResponse
    /// leaves them alone.
    /// </summary>
    public static Team FromTeamResponse(TeamResponse response)
    {
        var team = new Team { id = response.TeamId, count = response.OnlineCount, country = response.Country, TeamStat = response.TeamStat };
        team.UpdateFromResponse(response);
        return team;
    }

    /// <summary>
    /// A new list without those who only ask to join; changing it does not change the team.
    /// </summary>
    public List<TeamMember> GetTeamMembers() => members.FindAll(static member => member.BelongsToTeam);

    public Objective? GetStat(string? statMetaId) =>
        string.IsNullOrEmpty(statMetaId) ? null : TeamStat?.CurrentObjectives?.Find(stat => stat?.Id == statMetaId);

    /// <summary>
    /// A missing stat counts as 0, the same as one whose value is 0.
    /// </summary>
    public long GetStatValue(string? statMetaId) => GetStat(statMetaId)?.Value ?? 0;

    /// Whether the own player is one of them.
    public bool IsMember()
    {
        // An own row is not enough: it may be a request to join, so BelongsToTeam has to hold as
        // well.
        string own = Social.Instance.GetPlayer().socialId;
        return members.Exists(member => member.id == own && member.BelongsToTeam);
    }

    /// <summary>
    /// The fields change only after the answer has come, so a refused join leaves the team as it
    /// was.
    /// </summary>
    public Task JoinAsync() => Try("Failed to join team", async () => UpdateFromResponse(await TeamService.JoinTeamAsync(id)));

    public Task LeaveAsync() => Try("Failed to leave team", TeamService.LeaveTeamAsync);

    /// Throws when the server refuses.
    public async Task UpdateTeamInfoAsync(string name, int requiredLevel, TeamType teamType, string description, int badgeId, int capacity)
    {
        var changed = await TeamService.UpdateTeamAsync(name, capacity, requiredLevel, (int)teamType, description, badgeId);
        // An empty answer is thrown like a refusal, before any field is touched.
        UpdateFromResponse(changed ?? throw new TeamOperationException("The answer is empty"));
    }

    public Task KickMemberAsync(TeamMember member) => Try("Failed to kick member", () => TeamService.KickMemberAsync(member.id));

    public async Task<List<TeamMember>> GetJoinRequestsAsync()
    {
        // Stays empty when the server refuses, which looks to the caller like a team without
        // requests.
        List<TeamMember> requests = [];
        await Try("Failed to get join requests", async () => requests = await TeamService.GetJoinRequestsAsync());
        return requests;
    }

    public Task AcceptJoinRequestAsync(string requestingSocialId) =>
        Try("Failed to accept join request", () => TeamService.AcceptJoinRequestAsync(requestingSocialId));

    public Task RejectJoinRequestAsync(string requestingSocialId) =>
        Try("Failed to reject join request", () => TeamService.RejectJoinRequestAsync(requestingSocialId));

    public Task IncrementStatAsync(int incrementValue, string statId) =>
        Try("Error incrementing objective", () => TeamService.IncrementStatAsync(incrementValue, statId));

    public Task UpdateStatAsync(string statMetaId, StatOp op, long val) =>
        Try("Error updating team stat", () => TeamService.UpdateTeamStatAsync(statMetaId, op, val));

    /// Refusals are logged; nobody else hears of them.
    private static async Task Try(string failure, Func<Task> ask)
    {
        // Only TeamOperationException is caught; any other exception still reaches the caller.
        try
        {
            await ask();
        }
        catch (TeamOperationException e)
        {
            RarodoLog.LogError("Team", $"{failure}: {e.Message}");
        }
    }

    private void UpdateFromResponse(TeamResponse response)
    {
        // Converted before the first field is set, so that a failure in it leaves the old state
        // whole. An answer without members empties the list.
        var present = response.TeamMembers?.ConvertAll(TeamMember.FromServerModel) ?? [];
        (name, capacity, size, description) = (response.Name, response.Capacity, response.Size, response.Description);
        (requiredLevel, type, badgeId) = (response.RequiredLevel, (TeamType)response.TeamType, response.Badge);
        // The list is refilled, not replaced, so whoever holds it sees the new members.
        members.Clear();
        members.AddRange(present);
    }
}
