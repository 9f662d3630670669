/*
 * Checks that a leaderboard counts a score before the server has answered, corrects it by the
 * answer and takes it back on a refusal, and that callers share cached data. Tests that need a
 * running board call Init, which relies on the client the constructor has started, and then plant
 * replies in _game.Network. Started, Show and Fail append to _ending, so one string records which
 * callbacks ran and in what order; it has to be emptied between steps.
 */
using System.Net;
using Scurry.Game.RarodoSocial;
using Mood = Scurry.SocialServer.Mood;

namespace Scurry.Game.Tests.Social;

public sealed class LeaderboardTests : IDisposable
{
    private readonly SocialGame _game = new();
    private readonly Leaderboard _board = new(3);
    private string _ending = "";

    public LeaderboardTests()
    {
        _game.Init();
        _game.ExpectError("<Leaderboard>");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ScoresCountAtOnceUnlessTheyAreRefused()
    {
        _board.SetScore(1, null, Fail);
        _board.GetLeaderboard(null, Fail);
        Assert.Equal("Board player not initialized! Leaderboard caching system is not initialized. ", _ending);

        _ending = "";
        Init();
        _board.SetScore(100, Show, Fail);
        _board.AddScore(10, Show, Fail);
        // The callback still gets 120, the local 110 plus 10, while the score that stays is the
        // 105 from the answer.
        _game.Network.Answer("/leaderboard/3/score", """{"score":105}""");
        _board.AddScore(10, Show, Fail);
        Assert.Equal(("100 110 120 ", 105), (_ending, _board.GetBoardPlayer()!.score));
        Assert.Equal("""{"score":10,"operation":"incr","leaderboard_id":3}""", _game.OwnWords());

        // Neither 105 + 10 nor the plain 1 survives its refusal, so the score is 105 again.
        _ending = "";
        _game.Network.Answer("/leaderboard/3/score", """{"error_code":5,"msg":"No"}""", HttpStatusCode.BadRequest);
        _board.AddScore(10, Show, Fail);
        _board.SetScore(1, Show, Fail);
        Assert.Equal(("No No ", 105), (_ending, _board.GetBoardPlayer()!.score));
    }

    [Fact]
    public void AScoreOnItsWayIsNotForgottenByTheAnswerToAnother()
    {
        Init();
        var late = new LateRequest(_game.Network);
        _game.Platform.Network = late;
        _board.AddScore(5, Show, Fail);
        // This answer knows nothing of the 5 still held back, so the board has to show 10 + 5 =
        // 15.
        _game.Network.Answer("/leaderboard/3/score", """{"score":10}""");
        _board.AddScore(10, Show, Fail);
        Assert.Equal(15, _board.GetBoardPlayer()!.score);

        // The held request meets the network only after GoOn, so the refusal must be planted
        // first. It takes away the 5 and leaves 10.
        _game.Network.Answer("/leaderboard/3/score", "", HttpStatusCode.BadRequest);
        late.GoOn();
        _game.Driver.Wait(1);
        Assert.Equal(10, _board.GetBoardPlayer()!.score);
    }

    [Theory]
    [InlineData(250, "300 250 100")]
    [InlineData(50, "300 200 100")]
    [InlineData(350, "350 300 100")]
    public void ThePlayerStandsWhereTheScoreBelongs(int score, string expected)
    {
        Init();
        string own = SocialGame.Client.GetPlayer().socialId;
        _board.SetScore(score, null, null);
        // The null row is dropped, and the player's own 200 gives way to a higher score in its
        // right place: 350 moves before 300. A score of 50 leaves that row at 200, while the local
        // record shows 50. The blank between the last braces keeps them from being read as the end
        // of an interpolation.
        _game.Network.Answer("/get_board_ext", $$"""{"global":{"next":9,"records":[{"score":300},{"score":200,"social_id":"{{own}}"},null,{"score":100}]} }""");
        _game.Driver.Wait(30.5f);
        _board.GetLeaderboard(board => _ending = string.Join(' ', board.global!.records!.Select(static row => row.score)) + $" / {board.local!.records!.Single().score}", Fail);
        Assert.Equal($"{expected} / {score}", _ending);

        _ending = "";
        _board.SetScore(1, Show, Fail);
        Assert.Equal("Can not set score to scheduled tournament! ", _ending);
    }

    [Fact]
    public void WhoAsksMeanwhileSharesTheAnswer()
    {
        int asked = 0;
        Action<string> answer = null!, refuse = null!;
        var cache = new GenericCachingSystem<string>((onData, onError) => (asked, answer, refuse) = (asked + 1, onData, onError), cachingIntervalSeconds: 30);
        Ask("a");
        Ask("b");
        // Only a, whose call started the request, hears the refusal. Both a and b stay in the
        // queue, c starts the second request, and its answer serves all three.
        refuse("gone");
        Ask("c");
        answer("1");
        Assert.Equal(("a: gone a1 b1 c1 ", 2), (_ending, asked));

        _ending = "";
        // At exactly 30 seconds the value still counts as fresh, so d gets 1 without a request.
        // Half a second later e starts the third.
        _game.Clock.Advance(TimeSpan.FromSeconds(30));
        Ask("d");
        _game.Clock.Advance(TimeSpan.FromSeconds(0.5));
        Ask("e");
        // Clearing also drops the waiting e, so f has to start the fourth request and is alone in
        // getting its answer.
        cache.ClearCache();
        Ask("f");
        answer("2");
        Assert.Equal(("d1 f2 ", 4), (_ending, asked));

        void Ask(string name) => cache.GetData(value => _ending += $"{name}{value} ", error => _ending += $"{name}: {error} ");
    }

    [Fact]
    public void AFailedStartSaysSoAndCanBeRepeated()
    {
        _game.Server.Mood = Mood.Failing;
        _board.Init(Started, Fail);
        _game.Server.Mood = Mood.Good;
        _board.Init(Started, Fail);
        Assert.Equal("The server is ill started ", _ending);
    }

    private void Init()
    {
        _board.Init(Started, Fail);
        // No time passes between the call and this check, so the start must end within the call.
        Assert.Equal("started ", _ending);
        _ending = "";
    }

    private void Started() => _ending += "started ";

    private void Show(BoardPlayer player) => _ending += $"{player.score} ";

    private void Fail(string reason) => _ending += $"{reason} ";
}
