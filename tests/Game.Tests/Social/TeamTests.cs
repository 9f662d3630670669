using System.Net;
using Scurry.Game.RarodoSocial;
using Mood = Scurry.SocialServer.Mood;
using Teams = Scurry.SocialServer.Teams;

namespace Scurry.Game.Tests.Social;

public sealed class TeamTests : IDisposable
{
    private readonly SocialGame _game = new();

    public TeamTests() => _game.Init();

    /// What is asked, where, and what is in the body beside the envelope.
    public static TheoryData<Func<Task>, string, string> Requests { get; } = new()
    {
        { () => TeamManager.SuggestedTeams(), "/team/suggest", """{"level":0}""" },
        { () => TeamManager.Search(" "), "/team/search", """{"search":" "}""" },
        { () => TeamManager.GetTeam(null), "/team/detail", """{"team_id":null}""" },
        { () => TeamManager.GetMyTeamId(), "/player", "{}" },
        { () => TeamManager.GetMyJoinRequests(), "/team/player_join_requests", "{}" },
        { () => TeamManager.CreateTeam("Owls", 3, "Hoo", TeamType.CLOSED, 4, 20), "/team/create", """{"badge":3,"capacity":20,"name":"Owls","required_level":4,"team_type":1,"description":"Hoo"}""" },
        { () => new Team().UpdateTeamInfoAsync("Owls", 4, TeamType.CLOSED, "Hoo", 3, 20), "/team/update", """{"badge":3,"capacity":20,"description":"Hoo","name":"Owls","required_level":4,"team_type":1}""" },
        { () => TeamService.JoinTeamAsync("t1"), "/team/join", """{"team_id":"t1"}""" },
        { () => TeamService.LeaveTeamAsync(), "/team/leave", "{}" },
        { () => TeamService.PromoteMemberAsync("s"), "/team/promote_member", """{"target_social_id":"s"}""" },
        { () => TeamService.DemoteMemberAsync("s"), "/team/demote_member", """{"target_social_id":"s"}""" },
        { () => TeamService.KickMemberAsync("s"), "/team/kick_member", """{"target_social_id":"s"}""" },
        { () => TeamService.AcceptJoinRequestAsync("s"), "/team/accept", """{"target_social_id":"s"}""" },
        { () => TeamService.RejectJoinRequestAsync("s"), "/team/reject", """{"target_social_id":"s"}""" },
        { () => TeamService.GetJoinRequestsAsync(), "/team/join_requests", "{}" },
        { () => TeamService.IncrementStatAsync(5, "wins"), "/team/stat/increment", """{,"incr_val":5,"stat_meta_id":"wins"}""" },
        { () => TeamService.UpdateTeamStatAsync("wins", StatOp.Set, 5), "/team/update_stat", """{,"stat_meta_id":"wins","op":"set","val":5}""" },
        { () => TeamService.UpdatePlayerStatAsync("wins", StatOp.Incr, 5), "/player/update_stat", """{,"stat_meta_id":"wins","op":"incr","val":5}""" },
        { () => TeamManager.GetTeamTopStat("wins", 9), "/team/top_stat", """{,"stat_meta_id":"wins","limit":9}""" },
        { () => TeamManager.GetPlayerTopStat("wins", 9), "/player/top_stat", """{,"stat_meta_id":"wins","limit":9}""" },
        { () => TeamManager.GetTeamCoopEvent(7, 1), "/team_coop_event", """{"coop_event_id":7,"offset":1}""" },
        { () => TeamManager.IncrementTeamCoopEvent(7, 20), "/team_coop_event/increment", """{"coop_event_id":7,"score":20}""" },
        { () => TeamManager.SetTeamCoopEventClaimed(7, 1, 2), "/team_coop_event/set_claimed", """{"coop_event_id":7,"reward_id":1,"schedule_id":2}""" },
        { () => TeamManager.CheckTeamCoopEventRewards(7), "/team_coop_event/check_rewards", """{"coop_event_id":7}""" },
        { () => TeamManager.GetWarState("w"), "/team_war/state", """{"team_war_id":"w"}""" },
        { () => TeamManager.GetWarRanking("w", null), "/team_war/ranking", """{"team_war_id":"w"}""" },
        { () => TeamManager.GetWarPhaseRanking("w", 2, ""), "/team_war/phase_ranking", """{"phase":2,"team_id":"","team_war_id":"w"}""" },
        { () => TeamManager.AddWarScore("w", 50, 2), "/team_war/add_score", """{"score":50,"phase":2,"team_war_id":"w"}""" },
    };

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The rows hold delegates, which cannot be written out as test data, so they are not listed
    /// one by one at discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Requests), DisableDiscoveryEnumeration = true)]
    public void EveryRequestGoesToItsPlaceInItsWords(Func<Task> ask, string path, string words)
    {
        // Planted for the whole API, so one reply fits whichever path is asked. It must have the
        // shape the call reads: a list for suggestions, searches, join requests and top stats,
        // such as /team/player_join_requests, and an object for the others.
        _game.Network.Answer(SocialGame.Api, path is "/team/suggest" or "/team/search" || path.Contains("requests") || path.EndsWith("top_stat") ? "[]" : "{}");
        var asking = ask();
        // Checked first, so that a call that failed shows its own exception and not just a
        // difference in the path.
        Assert.True(asking.IsCompletedSuccessfully, asking.Exception?.ToString());
        Assert.Equal($"{SocialGame.Api}{path}", _game.Network.Requests[^1].Address.AbsoluteUri);
        // Compared as text, so the order of the fields counts too. Where a call puts its fields
        // after the envelope, OwnWords keeps the opening brace before it and the comma behind it,
        // which is why some rows begin with {, and a comma.
        Assert.Equal(words, _game.OwnWords());
    }

    [Theory]
    [InlineData(403, """{"error_code":12,"msg":"Full"}""", "Full 12 403")]
    [InlineData(500, "", "Error code is null 0 500")]
    [InlineData(500, "<html>", "Error parsing response, error: ")]
    [InlineData(200, "[1]", "Cannot deserialize")]
    [InlineData(204, "", " 0 0")]
    public void RefusalsTellWhatTheServerSaid(int status, string reply, string expected)
    {
        // Covers all the team calls below, so they meet the same reply and differ only in how they
        // pass it on.
        _game.Network.Answer("/team/", reply, (HttpStatusCode)status);
        _game.ExpectError("<Team");

        var refused = Refused(TeamManager.CreateTeam("Owls", 1, "", TeamType.OPEN, 1, 20));
        // The three parts are joined to one text and only its beginning is compared, so a row can
        // leave out the parser's own words. For the 403 it reads "Full 12 403"; a 204 gives an
        // empty message and two zeros, and an empty 500 keeps its status but has 0 as code.
        Assert.StartsWith(expected, $"{refused.Message} {refused.ErrorCode} {refused.HttpStatus}");

        // The service wraps the refusal in an exception that names the team, and what the server
        // said is one level down in InnerException.
        var wrapped = Refused(TeamService.JoinTeamAsync("t1"));
        Assert.Equal("Failed to join team t1", wrapped.Message);
        Assert.StartsWith(expected, $"{wrapped.InnerException!.Message} {((TeamOperationException)wrapped.InnerException).ErrorCode} {((TeamOperationException)wrapped.InnerException).HttpStatus}");

        // These three do not throw: the caller gets a team without an id, an empty list or false.
        Assert.Null(TeamManager.GetTeam("t1").Result.id);
        Assert.Empty(TeamManager.Search("Owls").Result);
        Assert.False(new TeamMember { id = "s" }.PromoteMemberAsync().Result);
    }

    [Fact]
    public void ATeamLivesOnTheServer()
    {
        var server = _game.Server;
        var friend = server.Players.Of("friend");
        friend.PlayerName = "Otter";

        var team = TeamManager.CreateTeam("Owls", 3, "Hoo", TeamType.CLOSED, 0, 20).Result;
        Assert.Equal((team.id, true), (TeamManager.GetMyTeamId().Result, team.IsMember()));

        // The team is closed, so joining only leaves a request: the friend shows up among the
        // requests while the team still has one member.
        Teams.Join(friend, server.Teams.Find(team.id!));
        Assert.Equal("Otter", Assert.Single(team.GetJoinRequestsAsync().Result).name);
        Assert.Single(TeamManager.GetTeam(team.id).Result.GetTeamMembers());

        team.AcceptJoinRequestAsync(friend.SocialId);
        // Fetched anew, because the friend is a member only since the request was accepted. Index
        // 0 is the founder.
        var member = TeamManager.GetTeam(team.id).Result.GetTeamMembers()[1];
        // The tuple is filled from left to right, so the role is read before the promotion is
        // sent.
        Assert.Equal(("Otter", TeamMemberRole.MEMBER, true), (member.name, member.role, member.PromoteMemberAsync().Result));

        team.UpdateStatAsync("wins", StatOp.Set, 5);
        team.IncrementStatAsync(2, "wins");
        // Reads the outcome back from the server: 5 set plus 2 added makes 7, a stat nobody has
        // set reads as 0, and the friend is now co-leader.
        team = Assert.Single(TeamManager.Search("owl").Result);
        Assert.Equal((7, 0), (team.GetStatValue("wins"), team.GetStatValue("")));
        Assert.Equal(TeamMemberRole.COLEADER, team.members[1].role);

        TeamManager.IncrementTeamCoopEvent(7, 120);
        Assert.Equal((120, false), (TeamManager.GetTeamCoopEvent(7, 0).Result!.TotalScore, TeamManager.GetTeamCoopEvent(7, 0).Result!.Rewards![0].Claimed));
        TeamManager.AddWarScore("w", 50, 2);
        // Phases are numbered from 1 but listed from 0, so the 50 points for phase 2 are found at
        // index 1.
        Assert.Equal((50, false), (TeamManager.GetWarState("w").Result!.Phases![1].Mine!.PhaseScore, TeamManager.GetWarState("w").Result!.IsFinished));
        Assert.Equal(50, Assert.Single(TeamManager.GetWarRanking("w", team.id).Result!.Board!).Score);

        int left = 0;
        // Listens before leaving, since the event comes during LeaveAsync. It must come once, and
        // afterwards the player's team id is empty.
        using var leaving = TeamService.OnDispose.Listen(() => left++);
        team.LeaveAsync();
        Assert.Equal((1, ""), (left, TeamManager.GetMyTeamId().Result));

        _game.ExpectError("Server health check failed");
        Assert.True(TeamManager.IsUserOnline().Result);
        // A failing server makes the answer false; the error is logged and not thrown.
        server.Mood = Mood.Failing;
        Assert.False(TeamManager.IsUserOnline().Result);
    }

    [Theory]
    [InlineData("2026-03-01T10:00:00", 10)]
    [InlineData("2026-03-01T10:00:00+02:00", 8)]
    [InlineData("soon", 0)]
    [InlineData(null, 0)]
    public void WarsEndInUniversalTime(string? text, int hour)
    {
        var end = new WarState { EndDate = text }.EndDateUtc;
        // A time without an offset is taken as universal, so 10 stays 10, while 10 at +02:00
        // becomes 8. Text that is no date, or none at all, gives DateTime.MinValue, which the rows
        // mark with hour 0. The kind is compared on its own because == on DateTime looks only at
        // the ticks.
        Assert.Equal((hour, DateTimeKind.Utc, hour == 0), (end.Hour, end.Kind, end == DateTime.MinValue));
    }

    /// <summary>
    /// The task must already have failed: Exception is null while it runs or after a success. It
    /// wraps what was thrown in an AggregateException, hence the step to InnerException.
    /// </summary>
    private static TeamOperationException Refused(Task asking) => Assert.IsType<TeamOperationException>(asking.Exception!.InnerException);
}
