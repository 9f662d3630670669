/*
 * Drives tournaments through the game's public calls against a test server and checks scores,
 * boards and request bodies. Nearly every test starts from Join, which loads the tournaments and
 * enters number 1. Done and Fail append to the shared _ending, so its text shows which callbacks
 * ran and in which order. Scores that can't be delivered wait in TournamentDataStore until a later
 * poll uploads them. Polls come with game time, so tests step it with Driver.Wait, mostly by 31
 * seconds to pass one 30 second pause.
 */
using System.Net;
using Newtonsoft.Json.Linq;
using Scurry.Game.RarodoSocial;
using Mood = Scurry.SocialServer.Mood;

namespace Scurry.Game.Tests.Social;

public sealed class TournamentTests : IDisposable
{
    private readonly SocialGame _game = new();
    /// <summary>
    /// Only "done " ends in a space, so whatever follows a failure is glued to its reason, as in
    /// "state.failed Cannot".
    /// </summary>
    private string _ending = "";

    public TournamentTests()
    {
        _game.Init();
        _game.ExpectError("<TOURNAMENT> Failed to sync scores");
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Both scores are reported as done and counted on the board at once, 50 + 20 = 70, though
    /// neither has reached the server. Later they travel together in one upload, in the order given
    /// and marked as not online.
    /// </summary>
    [Fact]
    public void AScoreGivenWithoutAConnectionArrivesOnce()
    {
        var tournament = Join();
        _game.Server.Mood = Mood.HangingUp;
        tournament.AddScore(50, Done, Fail);
        tournament.AddScore(20, Done, Fail);
        Assert.Equal(("done done ", 70), (_ending, Score(tournament)));

        // Still away: the scores stay.
        _game.Driver.Wait(31);
        // The connection is back, but the upload comes only with the next poll, hence another 31
        // seconds.
        _game.Server.Mood = Mood.Good;
        _game.Driver.Wait(31);
        Assert.Equal(70, Score(tournament));
        var uploads = Uploads();
        Assert.Equal(["50 False", "20 False"], JObject.Parse(Assert.Single(uploads))["player_scores"]!.Select(static score => $"{score["score"]} {score["online"]}"));

        // One more poll finds the queue empty and uploads nothing. The 5 is sent on its own, not
        // as a queue, so the count of uploads stays 1 while the board goes to 75.
        _game.Driver.Wait(31);
        tournament.AddScore(5, Done, Fail);
        Assert.Equal((75, 1), (Score(tournament), Uploads().Count));
    }

    [Fact]
    public void OneUploadAtATimeTakesOnlyWhatItHasSent()
    {
        var tournament = Join();
        var run = tournament.TournamentData;
        TournamentDataStore.SaveOfflineScore(run, 50);
        // Holds the answer back, so that the first upload is still under way when the second is
        // asked for and when the 20 is saved.
        var sent = new TaskCompletionSource<HttpResponseMessage>();
        var network = _game.Platform.Network;
        _game.Platform.Network = new Waiting(sent.Task);
        TournamentRepository.SyncOfflineScores(run).Forget();
        TournamentRepository.SyncOfflineScores(run).Forget();
        TournamentDataStore.SaveOfflineScore(run, 20);

        // Success may take only the 50 off the queue. Clearing all of it, or letting two uploads
        // each remove an entry, would lose the 20, which was never sent.
        sent.SetResult(new HttpResponseMessage(HttpStatusCode.NoContent));
        _game.Driver.Wait(Driver.FrameLength);
        Assert.Equal(20, Assert.Single(TournamentDataStore.GetOfflineScores(run)).Score);
        _game.Platform.Network = network;
    }

    /// <summary>
    /// The queue starts with one score of 7. Error 4003 fails the new score and empties the queue,
    /// leaving 0. Any other error, and a 200 without a body, still counts as done and queues the 50
    /// beside the 7, leaving 2. Only a reply with added_score proves delivery, so just the 7 waits.
    /// </summary>
    [Theory]
    [InlineData(400, """{"error_code":4003,"msg":"Over"}""", "failed Tournament has ended", 0)]
    [InlineData(400, """{"error_code":12,"msg":"?"}""", "done ", 2)]
    [InlineData(500, "", "done ", 2)]
    [InlineData(200, "", "done ", 2)]
    [InlineData(200, """{"added_score":40}""", "done ", 1)]
    public void OnlyARunThatIsOverRefusesScores(int status, string reply, string ending, int waiting)
    {
        var tournament = Join();
        TournamentDataStore.SaveOfflineScore(tournament.TournamentData, 7);
        _game.Network.Answer("/tournament/score", reply, (HttpStatusCode)status);
        tournament.AddScore(50, Done, Fail);
        Assert.Equal((ending, waiting), (_ending, TournamentDataStore.GetOfflineScores(tournament.TournamentData).Count));
    }

    [Fact]
    public void TournamentsStayTheSameWhileTheirRunsComeAndGo()
    {
        int updates = 0;
        using var listening = TournamentManager.OnTournamentsUpdated.Listen(() => updates++);
        var tournament = Join();
        var coming = TournamentManager.GetTournamentById(2)!;
        // Tournament 2 is known but not running, so both calls fail, each with its own reason.
        coming.Join(null, Fail);
        coming.AddScore(1, Done, Fail);
        Assert.Equal("failed Tournament is not in a running state.failed Cannot add score to this tournament.", _ending);
        Assert.InRange(tournament.GetRemainingSeconds(), 1, 600);
        // The one update comes from loading the list; joining and the two refusals raise none.
        Assert.Equal(1, updates);

        // At most 600 seconds were left, so ten minutes put the run past its end. The next poll
        // changes the same Tournament object, which callers may go on holding, and HasJoined falls
        // back to false.
        _game.Server.Tournaments.Ahead = TimeSpan.FromMinutes(10);
        _game.Driver.Wait(31);
        Assert.Same(tournament, TournamentManager.GetTournamentById(1));
        Assert.Equal((false, 2), (tournament.HasJoined, updates));

        _ending = "";
        var result = TournamentManager.GetTournamentResultById(1)!;
        result.Claim(Done, Fail);
        Assert.Null(TournamentManager.GetTournamentResultById(1));
        // The first claim took the result off the manager's list, but the held object can still
        // ask, and the error then comes back through Fail.
        result.Claim(Done, Fail);
        Assert.Equal("done failed Error 4010: Claimed already", _ending);

        // A reply without a list of tournaments gives an empty list, not null, and the held
        // tournament ends as Completed with 0 seconds left.
        _game.Network.Answer("/tournament/all", """{"server_time":1000}""");
        _game.Driver.Wait(31);
        Assert.Empty(TournamentManager.GetTournaments()!);
        Assert.Equal((TournamentState.Completed, 0), (tournament.TournamentData.tournamentState, tournament.GetRemainingSeconds()));
    }

    [Fact]
    public void AScoreOnItsWayOutlivesTheGame()
    {
        var tournament = Join();
        var run = tournament.TournamentData;
        var late = new LateRequest(_game.Network);
        _game.Platform.Network = late;
        tournament.AddScore(50, Done, Fail);
        // The score is queued before its answer arrives, so that it isn't lost if the game closes
        // in between.
        Assert.Equal(50, Assert.Single(TournamentDataStore.GetOfflineScores(run)).Score);

        // A sync at this moment must leave the travelling score alone. Otherwise it would count
        // twice, 100 instead of 50.
        TournamentRepository.SyncOfflineScores(run).Forget();
        late.GoOn();
        _game.Driver.Wait(1);
        Assert.Equal(("done ", 50), (_ending, Score(tournament)));
        Assert.Empty(TournamentDataStore.GetOfflineScores(run));
        Assert.Empty(Uploads());
    }

    /// <summary>
    /// Each list holds a null entry, which must be dropped: Single would throw if one survived
    /// among the tournaments or on the board.
    /// </summary>
    [Fact]
    public void GapsInListsStopNothing()
    {
        _game.Network.Answer("/tournament/all", """{"tournaments":[null,{"id":1,"schedule_id":1,"state":1}]}""");
        _game.Network.Answer("/tournament/mine", """{"tournaments":[null,{"id":1,"schedule_id":1}]}""");
        _game.Network.Answer("/tournament/result", """{"tournaments":[null]}""");
        _game.Network.Answer("/tournament/get_board", """{"board_players":[null,{"score":3}]}""");
        TournamentManager.Init(Done);
        Assert.Equal(("done ", true, 3), (_ending, TournamentManager.GetTournaments()!.Single().HasJoined, Score(TournamentManager.GetTournamentById(1)!)));
    }

    /// <summary>
    /// With 20 seconds left the next look comes after 5. With 40 left, or with the end already
    /// reached, it comes after 30.
    /// </summary>
    [Theory]
    [InlineData(20, 5)]
    [InlineData(40, 30)]
    [InlineData(0, 30)]
    public void ItLooksMoreOftenWhenOneIsAboutToEnd(int left, int pause)
    {
        _game.Network.Answer("/tournament/all", "{\"server_time\":1000,\"tournaments\":[{\"id\":1,\"schedule_id\":1,\"end_date\":" + (1000 + left) + ",\"state\":1}]}");
        TournamentManager.Init(null);
        Assert.Equal(2, Asked());
        _game.Driver.Wait(pause - 0.5f);
        // Half a second early nothing new was asked. The server time counts whole seconds: for a
        // pause of 5, 4.5 seconds have passed and it reads 1004.
        Assert.Equal((2, 1000 + pause - 1), (Asked(), TournamentManager.GetServerTime()));
        _game.Driver.Wait(1);
        Assert.Equal(3, Asked());

        int Asked() => _game.Network.Requests.Count(static request => request.Address.AbsolutePath.EndsWith("/tournament/all"));
    }

    /// <summary>
    /// Bodies are compared as text, so the order of their fields matters too. The request_id
    /// differs between requests, so the score body is compared only up to its value.
    /// </summary>
    [Fact]
    public void BodiesAreAsTheServersReadThem()
    {
        var tournament = Join();
        int run = tournament.TournamentData.scheduleID;
        tournament.AddMatch([new("otter", 3)], Done, Fail);
        Assert.Equal($$"""{"score_updates":[{"social_id":"otter","score":3}],"tournament_id":1,"schedule_id":{{run}}}""", _game.OwnWords());
        tournament.ListMatches(matches => _ending += matches.Single().ScoreUpdates!.Single().SocialId, Fail);
        Assert.Equal("done otter", _ending);
        Assert.Equal([1, 2, 3], TournamentRepository.GetTournamentInitialConfig().Result!.tournaments!.Select(static known => known.TournamentId));

        _game.Network.Answer("/tournament/score", """{"added_score":1}""");
        tournament.AddScore(9, null, null);
        Assert.Contains(_game.Network.Requests, request => request.Body.StartsWith($$"""{"score":9,"online":true,"tournament_id":1,"schedule_id":{{run}},"request_id":"""));
        Assert.StartsWith("{\"rarodo_id\":\"", _game.Network.Requests.First(static request => request.Address.AbsolutePath.EndsWith("/all")).Body);
        Assert.DoesNotContain("request_id", _game.Network.Requests.First(static request => request.Address.AbsolutePath.EndsWith("/all")).Body);
    }

    /// <summary>
    /// The index names a null, a key without two numbers and one whose second part is no number;
    /// all three are dropped. The queue of 1_2 exists but isn't in the index until SaveOfflineScore
    /// adds its key.
    /// </summary>
    [Fact]
    public void QueuesThatNobodyCanNameAreForgotten()
    {
        _game.ExpectError("Failed to parse tournament key: OfflineScores_Tournament_1_x + ");
        _game.Platform.Settings.Set("OfflineScores_KeyIndex", """[null,"OfflineScores_Tournament_abc","OfflineScores_Tournament_1_x"]""");
        _game.Platform.Settings.Set("OfflineScores_Tournament_1_2", "[null]");
        TournamentDataStore.SaveOfflineScore(new() { tournamentID = 1, scheduleID = 2 }, 50);
        Assert.Equal((1, 2), TournamentDataStore.GetAllOfflineScoreTournaments().Select(static run => (run.tournamentID, run.scheduleID)).Single());
        Assert.Equal("""["OfflineScores_Tournament_1_2"]""", _game.Platform.Settings.GetText("OfflineScores_KeyIndex"));
    }

    /// <summary>
    /// Init has to come first, since GetTournamentById finds only loaded tournaments. Joining
    /// passes no success callback, so _ending is still empty when the test goes on.
    /// </summary>
    private Tournament Join()
    {
        TournamentManager.Init(null);
        var tournament = TournamentManager.GetTournamentById(1)!;
        tournament.Join(null, Fail);
        Assert.True(tournament.HasJoined);
        return tournament;
    }

    /// <summary>
    /// Gives -1 if the board has not arrived by the time GetBoard returns, and throws unless
    /// exactly one player is on it.
    /// </summary>
    private static int Score(Tournament tournament)
    {
        int score = -1;
        tournament.GetBoard(board => score = board.Single().score);
        return score;
    }

    /// <summary>
    /// Queued scores go to a path ending in "/scores", a single online score to "/score", so only
    /// uploads of the queue are counted.
    /// </summary>
    private List<string> Uploads() => [.. _game.Server.Heard.Where(static heard => heard.Path.EndsWith("/scores")).Select(static heard => heard.Body)];

    private void Done() => _ending += "done ";

    private void Fail(string reason) => _ending += $"failed {reason}";

    /// <summary>
    /// Every request gets the same task, so all of them stay open until the test sets its result.
    /// </summary>
    private sealed class Waiting(Task<HttpResponseMessage> answer) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => answer;
    }
}
