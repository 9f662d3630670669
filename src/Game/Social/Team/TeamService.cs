/*
 * Carries out team operations through TeamApi, checks the answers where an empty one won't do, and
 * tells listeners when the own player joins or leaves. Nearly everything runs through one of two
 * helpers: Try logs each failure and replaces it with a TeamOperationException in general words,
 * while TryOrTellWhy lets a TeamOperationException from TeamApi through untouched, so that its
 * details survive. GetMyTeamIdAsync answers "" instead of throwing, and the health check is passed
 * on bare. The shared state is the set of signals, created once and never replaced.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.RarodoSocial;

/// What players do in and with their teams. Whatever fails is logged and becomes a TeamOperationException.
public static class TeamService
{
    /// The own player is in a team now.
    public static Signal OnTeamJoined { get; } = new();

    public static Signal OnPlayerKicked { get; } = new();

    /// The own player's team is none of their business any more.
    public static Signal OnDispose { get; } = new();

    public static Signal<JoinAcceptMessage> OnMemberJoined { get; } = new();

    public static Signal<MemberLeftMessage> OnMemberLeft { get; } = new();

    public static Signal<MemberRoleUpdatedMessage> OnMemberRoleUpdated { get; } = new();

    /// <summary>
    /// May be null, as an empty answer is no failure here.
    /// </summary>
    public static Task<Player?> GetPlayerAsync() =>
        Try("Error getting my team", "Failed to retrieve team information", TeamApi.GetPlayerAsync);

    /// Empty without a team, and when nobody can tell.
    public static async Task<string> GetMyTeamIdAsync()
    {
        try
        {
            return (await TeamApi.GetPlayerAsync())?.team?.TeamId ?? "";
        }
        catch (Exception e)
        {
            LogError("Error getting my team ID", e);
            return "";
        }
    }

    /// Suggested ones without a word to search for.
    public static Task<List<TeamResponse>> GetTeamsAsync(string? searchTerm) =>
        Try("Error getting teams", "Failed to retrieve teams list", async () => (List<TeamResponse>?)await TeamApi.ListTeamsAsync(searchTerm) ?? []);

    public static Task<TeamResponse?> GetTeamAsync(string? teamId) =>
        Try($"Error getting team {teamId}", $"Failed to retrieve team {teamId}", () => TeamApi.GetTeamAsync(teamId));

    /// <summary>
    /// Passes the arguments on in a different order, with the description second and the badge
    /// last. The enum becomes its number here.
    /// </summary>
    public static Task<TeamResponse?> CreateTeamAsync(string name, int capacity, int requiredLevel, TeamType teamType, int badge, string description) => TryOrTellWhy(
        "Error creating team",
        "Failed to create team",
        () => TeamApi.CreateTeamAsync(name, description, capacity, requiredLevel, (int)teamType, badge));

    public static Task<TeamResponse> JoinTeamAsync(string? teamId) => Try($"Error joining team {teamId}", $"Failed to join team {teamId}", async () =>
    {
        // Must not be null, because the type is read next; an empty answer ends as "Failed to join
        // team".
        var team = Something(await TeamApi.JoinTeamAsync(teamId));
        // Only an open team makes the player a member at once. For a CLOSED one the answer is
        // returned without a signal, so callers can't take a finished call as membership.
        if (team.TeamType == (int)TeamType.OPEN)
            OnTeamJoined.Raise();

        return team;
    });

    public static Task LeaveTeamAsync() => Try("Error leaving team", "Failed to leave team", static async () =>
    {
        var team = await TeamApi.LeaveTeamAsync();
        // Comes after the await, so a failed request raises nothing and the listeners keep their
        // team. An empty answer still counts as having left.
        OnDispose.Raise();
        return team;
    });

    /// <summary>
    /// Takes the type as a number, unlike CreateTeamAsync.
    /// </summary>
    public static Task<TeamResponse?> UpdateTeamAsync(string name, int capacity, int requiredLevel, int teamType, string description, int badge) => TryOrTellWhy(
        "Error updating team",
        "Failed to update team",
        () => TeamApi.UpdateTeamAsync(name, capacity, requiredLevel, teamType, description, badge));

    /// <summary>
    /// The server's answer is dropped, here and in the other member operations, which return a bare
    /// Task. No signal is raised either, so whoever shows the team has to ask for it again.
    /// </summary>
    public static Task PromoteMemberAsync(string? targetSocialId) =>
        Try("Error promoting member", "Failed to promote team member", () => TeamApi.PromoteMemberAsync(targetSocialId));

    public static Task DemoteMemberAsync(string? targetSocialId) =>
        Try("Error demoting member", "Failed to demote team member", () => TeamApi.DemoteMemberAsync(targetSocialId));

    public static Task KickMemberAsync(string? targetSocialId) =>
        Try("Error kicking member", "Failed to kick team member", () => TeamApi.KickMemberAsync(targetSocialId));

    /// <summary>
    /// Fails as a whole when the answer is empty or one entry has no player.
    /// </summary>
    public static Task<List<TeamMember>> GetJoinRequestsAsync() => Try(
        "Error getting join requests",
        "Failed to get team join requests",
        static async () => Something(await TeamApi.GetJoinRequestsAsync()).ConvertAll(TeamMember.FromServerModel));

    /// The teams that the own player would like to join.
    public static Task<List<string?>> GetPlayerJoinRequestsAsync() => Try(
        "Error getting player join requests",
        "Failed to get team join requests",
        static async () => Something(await TeamApi.GetPlayerJoinRequestsAsync()).ConvertAll(static request => request.TeamId));

    public static Task AcceptJoinRequestAsync(string? targetSocialId) =>
        Try("Error accepting join request", "Failed to accept join request", () => TeamApi.AcceptJoinRequestAsync(targetSocialId));

    public static Task RejectJoinRequestAsync(string? targetSocialId) =>
        Try("Error rejecting join request", "Failed to reject join request", () => TeamApi.RejectJoinRequestAsync(targetSocialId));

    /// <summary>
    /// Not wrapped, so an exception keeps its own type; TeamManager.IsUserOnline catches it.
    /// </summary>
    public static Task<bool> IsServerHealthyAsync() => TeamApi.IsServerHealthyAsync();

    /// <summary>
    /// Uses TryOrTellWhy, as the two updates below do, so a refusal by the server arrives with its
    /// own message and isn't logged here.
    /// </summary>
    public static Task IncrementStatAsync(int incrementValue, string? statId) =>
        TryOrTellWhy("Error incrementing objective", "Failed to increment objective", () => TeamApi.IncrementStat(incrementValue, statId));

    public static Task UpdateTeamStatAsync(string? statMetaId, StatOp op, long val) =>
        TryOrTellWhy("Error updating team stat", "Failed to update team stat", () => TeamApi.UpdateTeamStat(statMetaId, op, val));

    public static Task UpdatePlayerStatAsync(string? statMetaId, StatOp op, long val) =>
        TryOrTellWhy("Error updating player stat", "Failed to update player stat", () => TeamApi.UpdatePlayerStat(statMetaId, op, val));

    /// <summary>
    /// No answer becomes an empty ranking, so the result is never null.
    /// </summary>
    public static Task<TeamTopStatResponse> GetTeamTopStatAsync(string? statMetaId, int limit) =>
        Try($"Error getting team top stat for {statMetaId}", "Failed to retrieve team top stat", async () => await TeamApi.GetTeamTopStatAsync(statMetaId, limit) ?? []);

    public static Task<PlayerTopStatResponse> GetPlayerTopStatAsync(string? statMetaId, int limit) =>
        Try($"Error getting player top stat for {statMetaId}", "Failed to retrieve player top stat", async () => await TeamApi.GetPlayerTopStatAsync(statMetaId, limit) ?? []);

    public static Task<TeamCoopEventResponse?> GetTeamCoopEventAsync(int coopEventId, int offset) =>
        Try($"Error getting Coop Event{coopEventId}", "Failed to get team coop_event", () => TeamApi.GetTeamCoopEventAsync(coopEventId, offset));

    public static Task IncrementTeamCoopEventAsync(int coopEventId, int score) =>
        Try($"Error incrementing Coop Event{coopEventId}", "Failed to increment team coop_event", () => TeamApi.IncrementTeamCoopEventAsync(coopEventId, score));

    public static Task SetTeamCoopEventClaimedAsync(int coopEventId, int rewardId, int scheduleId) => Try(
        $"Error claiming Coop Event{coopEventId} reward {rewardId}",
        "Failed to claim team Coop Eventreward",
        () => TeamApi.SetTeamCoopEventClaimedAsync(coopEventId, rewardId, scheduleId));

    public static Task<TeamCoopEventResponse?> CheckTeamCoopEventRewardsAsync(int coopEventId) =>
        Try("Error checking rewards Coop Event", "Failed to check team coop_event rewards", () => TeamApi.CheckTeamCoopEventRewardsAsync(coopEventId));

    /// <summary>
    /// Null when the answer or the state in it is missing. That isn't a failure and isn't logged.
    /// </summary>
    public static Task<WarState?> GetWarStateAsync(string? teamWarId) =>
        Try("Error getting team war state", "Failed to get team war state", async () => (await TeamApi.GetWarStateAsync(teamWarId))?.State);

    public static Task<WarRanking?> GetWarRankingAsync(string? teamWarId, string? teamId) =>
        Try("Error getting team war ranking", "Failed to get team war ranking", async () => (await TeamApi.GetWarRankingAsync(teamWarId, teamId))?.Ranking);

    public static Task<WarRanking?> GetWarPhaseRankingAsync(string? teamWarId, int phase, string? teamId) => Try(
        "Error getting team war phase ranking",
        "Failed to get team war phase ranking",
        async () => (await TeamApi.GetWarPhaseRankingAsync(teamWarId, phase, teamId))?.Ranking);

    public static Task AddWarScoreAsync(string? teamWarId, long score, int phase) =>
        Try("Error adding team war score", "Failed to add team war score", () => TeamApi.AddWarScoreAsync(teamWarId, score, phase));

    /// <summary>
    /// Calls ask inside the try because TeamApi can throw before it returns a task. The cause goes
    /// to the log and into the new exception, whose message is the general one. If joining team 7
    /// fails with "x", the log says "Error joining team 7: x" and the caller sees "Failed to join
    /// team 7".
    /// </summary>
    private static async Task<T> Try<T>(string log, string failure, Func<Task<T>> ask)
    {
        try
        {
            return await ask();
        }
        catch (Exception e)
        {
            LogError(log, e);
            throw new TeamOperationException(failure, e);
        }
    }

    /// Where callers want to know what the server has said.
    private static async Task<T> TryOrTellWhy<T>(string log, string failure, Func<Task<T>> ask)
    {
        try
        {
            // The await is needed: returning the task itself would let its failure escape the
            // catch below.
            return await ask();
        }
        catch (Exception e) when (e is not TeamOperationException)
        {
            LogError(log, e);
            throw new TeamOperationException(failure, e);
        }
    }

    /// <summary>
    /// For answers that are used right away. It is called inside Try, so its exception is logged
    /// and reaches callers as a TeamOperationException.
    /// </summary>
    private static T Something<T>(T? answer) => answer ?? throw new InvalidDataException("The answer is empty");

    private static void LogError(string log, Exception e) => RarodoLog.LogError("TeamService", $"{log}: {e.Message}");
}
