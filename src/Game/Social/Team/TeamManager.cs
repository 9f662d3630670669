/*
 * The entry to teams for game code, a thin layer over TeamService that settles what a failure
 * looks like. Questions go through Ask, which logs any exception and returns a stand-by value, so
 * they don't throw. Changes go through Do, or through CreateTeam's own catches, which log and
 * throw again. Server models become Team objects here, while events, rankings and statistics are
 * passed on as they come. The signals are those of TeamService itself, so a listener may subscribe
 * at either class.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.RarodoSocial;

/// Teams for the rest of the game. Who asks always gets an answer, an empty one if need be; who changes something hears
/// when it failed.
public static class TeamManager
{
    /// <summary>
    /// Hands out the very object that TeamService holds; it is raised there by JoinTeamAsync when
    /// the team is open.
    /// </summary>
    public static Signal OnTeamJoined => TeamService.OnTeamJoined;

    public static Signal OnPlayerKicked => TeamService.OnPlayerKicked;

    public static Signal<JoinAcceptMessage> OnMemberJoined => TeamService.OnMemberJoined;

    public static Signal<MemberLeftMessage> OnMemberLeft => TeamService.OnMemberLeft;

    public static Signal<MemberRoleUpdatedMessage> OnMemberRoleUpdated => TeamService.OnMemberRoleUpdated;

    /// <summary>
    /// The empty term travels down to TeamApi.ListTeamsAsync, which takes it as a wish for
    /// suggestions.
    /// </summary>
    public static Task<List<Team>> SuggestedTeams() => Search("");

    /// <summary>
    /// The conversion happens inside the question, so if one team can't be converted the whole list
    /// comes back empty. An empty list can therefore mean no match or a failure.
    /// </summary>
    public static Task<List<Team>> Search(string? term) =>
        Ask("Error getting suggested teams", async () => (await TeamService.GetTeamsAsync(term)).ConvertAll(Team.FromTeamResponse), []);

    /// <summary>
    /// Takes its arguments in another order than TeamService.CreateTeamAsync, which wants capacity
    /// and requiredLevel before type, badge and description.
    /// </summary>
    public static async Task<Team> CreateTeam(string name, int badge, string description, TeamType type, int requiredLevel, int capacity)
    {
        try
        {
            return Read(await TeamService.CreateTeamAsync(name, capacity, requiredLevel, type, badge, description));
        }
        catch (TeamOperationException e)
        {
            // Written out in full because TeamService passes the server's own refusal on unlogged.
            // The body may be missing and goes through Discretion before it reaches the log.
            LogError($"Error creating team: http={e.HttpStatus} code={e.ErrorCode} msg=\"{e.Message}\" body=\"{Discretion.HideInJson(e.Body ?? "")}\"");
            throw;
        }
        catch (Exception e)
        {
            // Reached when the request went well but the answer was empty or couldn't be made into
            // a Team; TeamService has already turned other trouble into a TeamOperationException.
            LogError($"Error creating team: {e.Message}");
            throw;
        }
    }

    /// <summary>
    /// An empty answer makes Read throw, which Ask turns into a blank Team. The result is never
    /// null, so look at its contents to see whether there is a team.
    /// </summary>
    public static Task<Team> GetTeam(string? teamId) => Ask("Error getting team", async () => Read(await TeamService.GetTeamAsync(teamId)), new Team());

    /// Empty without a team.
    public static Task<string> GetMyTeamId() => Ask("Error getting my team ID", TeamService.GetMyTeamIdAsync, "");

    /// <summary>
    /// Ids of teams, not people. An entry is null where a request came without a team id.
    /// </summary>
    public static Task<List<string?>> GetMyJoinRequests() => Ask("Error getting my join requests ", TeamService.GetPlayerJoinRequestsAsync, []);

    /// <summary>
    /// Really asks whether the server's health check succeeds; a check that throws counts as false.
    /// </summary>
    public static Task<bool> IsUserOnline() => Ask("Error checking online status", TeamService.IsServerHealthyAsync, false);

    /// <summary>
    /// Null if the server's answer was empty, a bare instance if asking failed, since Ask replaces
    /// only exceptions.
    /// </summary>
    public static Task<TeamCoopEventResponse?> GetTeamCoopEvent(int coopEventId, int offset) =>
        Ask($"Error getting Coop Event {coopEventId}", () => TeamService.GetTeamCoopEventAsync(coopEventId, offset), new TeamCoopEventResponse());

    public static Task IncrementTeamCoopEvent(int coopEventId, int score) =>
        Do($"Error incrementing Coop Event {coopEventId} by {score}", TeamService.IncrementTeamCoopEventAsync(coopEventId, score));

    public static Task SetTeamCoopEventClaimed(int coopEventId, int rewardId, int scheduleId) =>
        Do($"Error setting Coop Event {coopEventId} reward {rewardId} claimed", TeamService.SetTeamCoopEventClaimedAsync(coopEventId, rewardId, scheduleId));

    public static Task<TeamTopStatResponse> GetTeamTopStat(string? statMetaId, int limit) =>
        Ask($"Error getting team top stat for {statMetaId}", () => TeamService.GetTeamTopStatAsync(statMetaId, limit), []);

    public static Task<PlayerTopStatResponse> GetPlayerTopStat(string? statMetaId, int limit) =>
        Ask($"Error getting player top stat for {statMetaId}", () => TeamService.GetPlayerTopStatAsync(statMetaId, limit), []);

    public static Task<TeamCoopEventResponse?> CheckTeamCoopEventRewards(int coopEventId) =>
        Ask("Error checking rewards Coop Event", () => TeamService.CheckTeamCoopEventRewardsAsync(coopEventId), new TeamCoopEventResponse());

    /// <summary>
    /// Null stands both for no state in the answer and for a failure; only the log tells which. The
    /// two rankings below do the same.
    /// </summary>
    public static Task<WarState?> GetWarState(string? teamWarId) =>
        Ask("Error getting team war state", () => TeamService.GetWarStateAsync(teamWarId), null);

    public static Task<WarRanking?> GetWarRanking(string? teamWarId, string? teamId) =>
        Ask("Error getting team war ranking", () => TeamService.GetWarRankingAsync(teamWarId, teamId), null);

    public static Task<WarRanking?> GetWarPhaseRanking(string? teamWarId, int phase, string? teamId) =>
        Ask("Error getting team war phase ranking", () => TeamService.GetWarPhaseRankingAsync(teamWarId, phase, teamId), null);

    public static Task AddWarScore(string? teamWarId, long score, int phase) =>
        Do("Error adding team war score", TeamService.AddWarScoreAsync(teamWarId, score, phase));

    /// <summary>
    /// The value for otherwise is made by the caller on each call, so a returned list or Team is
    /// fresh and may be changed without touching anybody else's.
    /// </summary>
    private static async Task<T> Ask<T>(string failure, Func<Task<T>> ask, T otherwise)
    {
        try
        {
            return await ask();
        }
        catch (Exception e)
        {
            LogError($"{failure}: {e.Message}");
            return otherwise;
        }
    }

    /// <summary>
    /// Receives a task that is already running, unlike Ask, which starts the work inside its try.
    /// That suffices because the TeamService methods used here begin in an async helper, which
    /// keeps their exceptions in the task until this await.
    /// </summary>
    private static async Task Do(string failure, Task change)
    {
        try
        {
            await change;
        }
        catch (Exception e)
        {
            LogError($"{failure}: {e.Message}");
            throw;
        }
    }

    /// <summary>
    /// Throws on null so that an empty answer takes the same way as any other failure.
    /// </summary>
    private static Team Read(TeamResponse? team) => Team.FromTeamResponse(team ?? throw new InvalidDataException("The answer is empty"));

    private static void LogError(string text) => RarodoLog.LogError("TeamManager", text);
}
