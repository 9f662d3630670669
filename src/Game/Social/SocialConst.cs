/*
 * Puts together the addresses of the social services, each from a base such as Api or TeamEp and a
 * path of its own. Every address ends in Url, which asks the current BackendSettings with the
 * service, the path and IsDevelopment. Nothing is stored: an address is built anew whenever it is
 * read. The two shared instances differ only in IsDevelopment.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Which services the client talks to.
public sealed record SocialConfig(RarodoEnvironment rarodoEnvironment);

/// Where the social services are.
public class SocialConst
{
    public static readonly SocialConst Production = new();

    public static readonly SocialConst Development = new SocialConstDev();

    /// <summary>
    /// Url reads this at each call, so the one override in SocialConstDev switches all addresses
    /// together.
    /// </summary>
    protected virtual bool IsDevelopment => false;

    /// <summary>
    /// Nearly everything below hangs on this path, so a new version here moves players, boards,
    /// tournaments, teams and inbox at once. LocalProfile spells the player paths out by itself and
    /// has to change along with it.
    /// </summary>
    public string Api => Url("social", "/proxy/api/v1");
    public string HealthCheckEp => Url("social", "");
    /// <summary>
    /// Chat is a service with a path of its own and does not follow Api.
    /// </summary>
    public string ChatEp => Url("chat", "/chat_server/api/v1");
    public string ReportURL => Url("liveops", "/social");

    public string PlayerApi => $"{Api}/player";
    /// <summary>
    /// The own profile has no further path; LocalProfile answers here and at PlayerUp when there is
    /// no server.
    /// </summary>
    public string PlayerEp => PlayerApi;
    public string PlayerUp => $"{PlayerApi}/save";
    /// <summary>
    /// The doubled braces leave a literal "{socialId}" in the text, which Social and
    /// SocialIdPlayerCache replace. Renaming it here alone would send the placeholder itself to the
    /// server.
    /// </summary>
    public string GetPlayerWithSocialIDEp => $"{PlayerApi}/{{socialId}}/detail";
    public string UpdatePlayerStatEp => $"{PlayerApi}/update_stat";
    public string PlayerTopStatEp => $"{PlayerApi}/top_stat";

    public string LeaderboardEp => $"{Api}/leaderboard";
    /// <summary>
    /// Leaderboard replaces the literal "{id}" with its number: board 12 gives a path ending in
    /// "/leaderboard/12/score".
    /// </summary>
    public string PlayerScoreEp => $"{LeaderboardEp}/{{id}}/score";
    public string BoardEp => $"{LeaderboardEp}/get_board_ext";
    public string UserEp => $"{LeaderboardEp}/get_user";
    public string EventGroupEp => $"{LeaderboardEp}/get_group";

    public string TournamentEp => $"{Api}/tournament";
    public string TournamentsAll => $"{TournamentEp}/all";
    public string TournamentsMine => $"{TournamentEp}/mine";
    public string TournamentsResult => $"{TournamentEp}/result";
    public string TournamentAddScoreEp => $"{TournamentEp}/score";
    public string TournamentAddScoresEp => $"{TournamentEp}/scores";
    public string TournamentInit => $"{TournamentEp}/init";
    public string TournamentGetBoardEp => $"{TournamentEp}/get_board";
    public string TournamentJoinEp => $"{TournamentEp}/join";
    /// <summary>
    /// Spelled out from TournamentEp, so it does not follow a change to TournamentsResult.
    /// </summary>
    public string TournamentClaimEp => $"{TournamentEp}/result/claim";
    public string TournamentAddMatchEp => $"{TournamentEp}/add_match";
    public string TournamentListMatchesEp => $"{TournamentEp}/list_matches";
    public string TournamentRefreshEp => $"{TournamentEp}/refresh";
    public string TournamentGetStatesEp => $"{TournamentEp}/states";

    public string HonorWallEp => $"{Api}/honorwall";
    public string HonorWallGrantEp => $"{HonorWallEp}/grant";

    public string TeamEp => $"{Api}/team";
    public string GetTeamsEp => $"{TeamEp}/suggest";
    public string SearchTeamsEp => $"{TeamEp}/search";
    public string GetTeamDetailEp => $"{TeamEp}/detail";
    public string JoinTeamEp => $"{TeamEp}/join";
    public string CreateTeamEp => $"{TeamEp}/create";
    public string UpdateTeamEp => $"{TeamEp}/update";
    public string LeaveTeamEp => $"{TeamEp}/leave";
    public string PromoteTeamMemberEp => $"{TeamEp}/promote_member";
    public string DemoteTeamMemberEp => $"{TeamEp}/demote_member";
    public string KickTeamMemberEp => $"{TeamEp}/kick_member";
    public string AcceptJoinEp => $"{TeamEp}/accept";
    public string RejectJoinEp => $"{TeamEp}/reject";
    public string JoinRequestsEp => $"{TeamEp}/join_requests";
    public string PlayerJoinRequestsEp => $"{TeamEp}/player_join_requests";
    public string IncrementStatEp => $"{TeamEp}/stat/increment";
    public string UpdateTeamStatEp => $"{TeamEp}/update_stat";
    public string TeamTopStatEp => $"{TeamEp}/top_stat";

    /// <summary>
    /// Stands beside TeamEp, not below it, as does TeamWarEp; a change to the team path leaves both
    /// alone.
    /// </summary>
    public string TeamCoopEventEp => $"{Api}/team_coop_event";
    public string TeamCoopEventIncrementEp => $"{TeamCoopEventEp}/increment";
    public string TeamCoopEventSetClaimedEp => $"{TeamCoopEventEp}/set_claimed";
    public string TeamCoopEventCheckRewardsEp => $"{TeamCoopEventEp}/check_rewards";

    public string TeamWarEp => $"{Api}/team_war";
    public string TeamWarStateEp => $"{TeamWarEp}/state";
    public string TeamWarRankingEp => $"{TeamWarEp}/ranking";
    public string TeamWarPhaseRankingEp => $"{TeamWarEp}/phase_ranking";
    public string TeamWarAddScoreEp => $"{TeamWarEp}/add_score";

    /// <summary>
    /// The inbox has no base of its own, so its path must be changed in both lines.
    /// </summary>
    public string GetInboxEp => $"{Api}/inbox/get";
    public string InboxReadEp => $"{Api}/inbox/mark_as_read";

    /// <summary>
    /// The single way to BackendSettings, which picks the host by service name and by whether this
    /// is the development instance.
    /// </summary>
    private string Url(string service, string path) => BackendSettings.Current.Url(service, path, IsDevelopment);
}

/// The same services, for trying things out.
public sealed class SocialConstDev : SocialConst
{
    protected override bool IsDevelopment => true;
}
