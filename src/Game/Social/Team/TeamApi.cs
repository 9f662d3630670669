/*
 * Turns each team operation into one request to the server and hands back the answer as it was
 * read, null included. A public method gives Ask a failure text and a lambda that picks the
 * address and fills the request; Ask runs the lambda and passes the pair to MakeRequestAsync,
 * which sends it through GenericResponseOps. Trouble while describing a request is logged and
 * thrown at once, while trouble in sending comes through the returned task, a
 * SocialRequestException as a TeamOperationException. The health check goes round both helpers.
 * Nothing is kept between calls, and TeamService decides what an empty answer means.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// All that can be asked about teams: where, with what, and what is said when it can't even be sent.
internal static class TeamApi
{
    /// <summary>
    /// Asked for again on each use and not stored. The methods below read it inside their lambdas,
    /// so a failure to get it is logged by Ask with the text of the operation.
    /// </summary>
    private static SocialConst Endpoints => GenericResponseOps.Endpoints;

    /// <summary>
    /// Two questions in one: null or "" asks for suggestions that fit the player's current level,
    /// any other text is a search. A single space is not empty, so " " is sent as a search term.
    /// </summary>
    public static Task<TeamsListResponse?> ListTeamsAsync(string? searchTerm) => Ask<TeamsListResponse>("Error listing teams", () => string.IsNullOrEmpty(searchTerm)
        ? (Endpoints.GetTeamsEp, new SuggestTeamsRequest { Level = MetaDataUtils.GetInstance().GetCurrentLevel() })
        : (Endpoints.SearchTeamsEp, new SearchTeamsRequest { SearchTerm = searchTerm }));

    /// <summary>
    /// The own player, with the team inside if there is one; TeamService.GetMyTeamIdAsync reads the
    /// team id from here. The request adds no id to say who is asking.
    /// </summary>
    public static Task<Player?> GetPlayerAsync() =>
        Ask<Player>("Error getting my team", static () => (Endpoints.PlayerEp, new PlayerRequest()));

    public static Task<TeamResponse?> GetTeamAsync(string? teamId) =>
        Ask<TeamResponse>($"Error getting team {teamId}", () => (Endpoints.GetTeamDetailEp, new TeamRequest { TeamId = teamId }));

    /// <summary>
    /// Four numbers in a row are easy to swap without the compiler noticing: capacity,
    /// requiredLevel, teamType, badge. UpdateTeamAsync takes the description at another place, so
    /// arguments can't be copied from one to the other. teamType is the number behind TeamType, 0
    /// for OPEN and 1 for CLOSED.
    /// </summary>
    public static Task<TeamResponse?> CreateTeamAsync(string name, string description, int capacity, int requiredLevel, int teamType, int badge) =>
        Ask<TeamResponse>("Error creating team", () => (Endpoints.CreateTeamEp, new CreateTeamRequest
        {
            Name = name,
            Capacity = capacity,
            RequiredLevel = requiredLevel,
            TeamType = teamType,
            Badge = badge,
            Description = description,
        }));

    /// <summary>
    /// Sends all six values each time, so a caller who changes just one has to pass the present
    /// values of the others too. UpdateTeamRequest has no field that names the team.
    /// </summary>
    public static Task<TeamResponse?> UpdateTeamAsync(string name, int capacity, int requiredLevel, int teamType, string description, int badge) =>
        Ask<TeamResponse>("Error", () => (Endpoints.UpdateTeamEp, new UpdateTeamRequest
        {
            Name = name,
            Capacity = capacity,
            RequiredLevel = requiredLevel,
            TeamType = teamType,
            Description = description,
            Badge = badge,
        }));

    /// <summary>
    /// Uses the same request as GetTeamAsync; only the address makes it a wish to join. The
    /// answer's TeamType tells TeamService whether the player is in at once.
    /// </summary>
    public static Task<TeamResponse?> JoinTeamAsync(string? teamId) =>
        Ask<TeamResponse>($"Error joining team {teamId}", () => (Endpoints.JoinTeamEp, new TeamRequest { TeamId = teamId }));

    public static Task<TeamResponse?> LeaveTeamAsync() =>
        Ask<TeamResponse>("Error leaving", static () => (Endpoints.LeaveTeamEp, new SocialBaseData()));

    public static Task<TeamResponse?> PromoteMemberAsync(string? targetSocialId) =>
        Ask<TeamResponse>("Error", () => (Endpoints.PromoteTeamMemberEp, new MemberRequest { TargetSocialId = targetSocialId }));

    public static Task<TeamResponse?> DemoteMemberAsync(string? targetSocialId) =>
        Ask<TeamResponse>("Error demoting member", () => (Endpoints.DemoteTeamMemberEp, new MemberRequest { TargetSocialId = targetSocialId }));

    /// <summary>
    /// The same MemberRequest also serves to promote, demote, accept and reject. The address alone
    /// tells them apart, so a wrong endpoint here would compile and do something else to the same
    /// person.
    /// </summary>
    public static Task<TeamResponse?> KickMemberAsync(string? targetSocialId) =>
        Ask<TeamResponse>("Error kicking member", () => (Endpoints.KickTeamMemberEp, new MemberRequest { TargetSocialId = targetSocialId }));

    public static Task<JoinRequestsResponse?> GetJoinRequestsAsync() =>
        Ask<JoinRequestsResponse>("Error getting join requests", static () => (Endpoints.JoinRequestsEp, new SocialBaseData()));

    public static Task<PlayerJoinRequestsResponse?> GetPlayerJoinRequestsAsync() =>
        Ask<PlayerJoinRequestsResponse>("Error getting player join requests", static () => (Endpoints.PlayerJoinRequestsEp, new SocialBaseData()));

    public static Task<TeamResponse?> AcceptJoinRequestAsync(string? targetSocialId) =>
        Ask<TeamResponse>("Error accepting join request", () => (Endpoints.AcceptJoinEp, new MemberRequest { TargetSocialId = targetSocialId }));

    public static Task<TeamResponse?> RejectJoinRequestAsync(string? targetSocialId) =>
        Ask<TeamResponse>("Error rejecting join request", () => (Endpoints.RejectJoinEp, new MemberRequest { TargetSocialId = targetSocialId }));

    /// <summary>
    /// The id travels as "stat_meta_id" and the amount as "incr_val", as the attributes on
    /// IncrementStatRequest say.
    /// </summary>
    public static Task<TeamResponse?> IncrementStat(int incrementValue, string? statId) =>
        Ask<TeamResponse>("Error incrementing objective", () => (Endpoints.IncrementStatEp, new IncrementStatRequest { IncrementValue = incrementValue, StatId = statId }));

    /// <summary>
    /// Shares UpdateStatRequest with UpdatePlayerStat; whether val is applied to the team or to the
    /// player depends on the endpoint alone. How it is applied is up to op.
    /// </summary>
    public static Task<TeamResponse?> UpdateTeamStat(string? statMetaId, StatOp op, long val) =>
        Ask<TeamResponse>("Error updating team stat", () => (Endpoints.UpdateTeamStatEp, new UpdateStatRequest { StatMetaId = statMetaId, Op = op, Val = val }));

    public static Task<TeamResponse?> UpdatePlayerStat(string? statMetaId, StatOp op, long val) =>
        Ask<TeamResponse>("Error updating player stat", () => (Endpoints.UpdatePlayerStatEp, new UpdateStatRequest { StatMetaId = statMetaId, Op = op, Val = val }));

    public static Task<TeamTopStatResponse?> GetTeamTopStatAsync(string? statMetaId, int limit) =>
        Ask<TeamTopStatResponse>("Error getting team top stat", () => (Endpoints.TeamTopStatEp, new TopStatRequest { StatMetaId = statMetaId, Limit = limit }));

    public static Task<PlayerTopStatResponse?> GetPlayerTopStatAsync(string? statMetaId, int limit) =>
        Ask<PlayerTopStatResponse>("Error getting player top stat", () => (Endpoints.PlayerTopStatEp, new TopStatRequest { StatMetaId = statMetaId, Limit = limit }));

    public static Task<TeamCoopEventResponse?> GetTeamCoopEventAsync(int coopEventId, int offset) =>
        Ask<TeamCoopEventResponse>($"Error getting coop event {coopEventId}", () => (Endpoints.TeamCoopEventEp, new TeamCoopEventRequest { CoopEventId = coopEventId, Offset = offset }));

    /// <summary>
    /// The int score is widened to the long of the request, which loses nothing.
    /// </summary>
    public static Task<TeamResponse?> IncrementTeamCoopEventAsync(int coopEventId, int score) => Ask<TeamResponse>(
        $"Error incrementing Coop Event{coopEventId} by {score}",
        () => (Endpoints.TeamCoopEventIncrementEp, new TeamCoopEventIncrementRequest { CoopEventId = coopEventId, Score = score }));

    /// <summary>
    /// A reward is named by three numbers together: event, reward and schedule. All are ints, so
    /// their order matters at every call.
    /// </summary>
    public static Task<TeamResponse?> SetTeamCoopEventClaimedAsync(int coopEventId, int rewardId, int scheduleId) => Ask<TeamResponse>(
        $"Error setting Coop Event{coopEventId} reward {rewardId} claimed",
        () => (Endpoints.TeamCoopEventSetClaimedEp, new TeamCoopEventSetClaimedRequest { CoopEventId = coopEventId, RewardId = rewardId, ScheduleId = scheduleId }));

    public static Task<TeamCoopEventResponse?> CheckTeamCoopEventRewardsAsync(int coopEventId) =>
        Ask<TeamCoopEventResponse>("Error checking rewards Coop Event", () => (Endpoints.TeamCoopEventCheckRewardsEp, new TeamCoopEventCheckRewardsRequest { CoopEventId = coopEventId }));

    public static Task<TeamWarStateResponse?> GetWarStateAsync(string? teamWarId) =>
        Ask<TeamWarStateResponse>($"Error getting war state {teamWarId}", () => (Endpoints.TeamWarStateEp, new TeamWarRequest { TeamWarId = teamWarId }));

    public static Task<TeamWarRankingResponse?> GetWarRankingAsync(string? teamWarId, string? teamId) =>
        Ask<TeamWarRankingResponse>($"Error getting war ranking {teamWarId}", () => (Endpoints.TeamWarRankingEp, new TeamWarRankingRequest { TeamWarId = teamWarId, TeamId = teamId }));

    /// <summary>
    /// Like GetWarRankingAsync but for a single phase, which also goes into the failure text. Both
    /// read the same kind of answer.
    /// </summary>
    public static Task<TeamWarRankingResponse?> GetWarPhaseRankingAsync(string? teamWarId, int phase, string? teamId) => Ask<TeamWarRankingResponse>(
        $"Error getting war phase ranking {teamWarId} phase {phase}",
        () => (Endpoints.TeamWarPhaseRankingEp, new TeamWarPhaseRankingRequest { TeamWarId = teamWarId, Phase = phase, TeamId = teamId }));

    public static Task<TeamWarStateResponse?> AddWarScoreAsync(string? teamWarId, long score, int phase) => Ask<TeamWarStateResponse>(
        $"Error adding war score {teamWarId} +{score} (phase {phase})",
        () => (Endpoints.TeamWarAddScoreEp, new TeamWarAddScoreRequest { TeamWarId = teamWarId, Score = score, Phase = phase }));

    /// <summary>
    /// Doesn't pass through Ask or MakeRequestAsync, so neither the log line nor the change to a
    /// TeamOperationException applies. The second argument names the setting for the timeout, not
    /// the timeout itself.
    /// </summary>
    public static Task<bool> IsServerHealthyAsync() => GenericResponseOps.IsServerHealthy("TEAM", "team_health_check_timeout");

    /// <summary>
    /// Not async on purpose of its catch: it covers only what happens before a task exists, that is
    /// describe and the plain call. Failures of the request itself sit in the returned task and are
    /// left to whoever awaits it.
    /// </summary>
    private static Task<T?> Ask<T>(string failure, Func<(string Url, SocialBaseData Data)> describe)
    {
        try
        {
            var (url, data) = describe();
            return MakeRequestAsync<T>(url, data);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(nameof(TeamApi), $"{failure}: {e.Message}");
            // Thrown straight at the caller and not through a task. TeamService calls these
            // methods inside its own try, so it catches both kinds.
            throw;
        }
    }

    /// <summary>
    /// Being async, it puts everything that goes wrong into its task, even a failure to read the
    /// timeout setting. The timeout is read for each request, with 30 when the setting is missing.
    /// </summary>
    private static async Task<T?> MakeRequestAsync<T>(string url, SocialBaseData data)
    {
        try
        {
            return await GenericResponseOps.Ask<T>(url, data, RemoteConfig.GetInt("team_base_timeout", 30), readsCreated: true);
        }
        catch (SocialRequestException e)
        {
            // Callers above know only TeamOperationException as the word for a refused request.
            // Other exceptions pass unchanged and are wrapped by TeamService.
            throw new TeamOperationException(e);
        }
    }
}
