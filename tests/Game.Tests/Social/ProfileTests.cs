/*
 * Checks that the player's profile survives missing servers, odd replies, restarts and requests
 * that arrive out of order. The server and the data folder belong to the test and outlive a single
 * game, so disposing one game and calling Open again acts as a restart with the same player. Tests
 * without a scene start the client themselves through Init, while those with ScurryGame.FirstScene
 * let the game run for five seconds first and then edit through ProfileManager. Results are read
 * both from the client and from what the server has stored.
 */
using System.Net;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial;
using Scurry.Game.Screens;
using Scurry.SocialServer;
using Player = Scurry.Game.RarodoSocial.Player;

namespace Scurry.Game.Tests.Social;

public sealed class ProfileTests : IDisposable
{
    private readonly SocialServer.SocialServer _server = new();
    private readonly string _data = Directory.CreateTempSubdirectory("scurry-test-").FullName;

    /// <summary>
    /// By now the games have to be disposed, since they keep their data in this folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_data, recursive: true);

    [Fact]
    public void WhoHasBeenHereCanStartWithoutAConnection()
    {
        // With nothing stored yet, a dead line makes the start fail and leaves the id empty. The
        // same game can then try again, but a start after a successful one is refused.
        _server.Mood = Mood.HangingUp;
        using (var game = Open())
        {
            game.ExpectError("The line is dead.");
            Assert.Equal("failed: The line is dead.", game.Init());
            Assert.Equal("", SocialGame.Client.GetPlayer().socialId);

            _server.Mood = Mood.Good;
            Assert.Equal("started", game.Init());
            game.ExpectError("Multiple init requested");
            Assert.Equal("failed: Multiple init requested", game.Init());
        }

        // The folder now holds a profile, so the start succeeds in each of these moods and the id
        // is there. Each game is disposed at the end of its round, before the next one opens the
        // same folder.
        foreach (var mood in new[] { Mood.HangingUp, Mood.Failing, Mood.Confused })
        {
            _server.Mood = mood;
            using var game = Open();
            game.ExpectError("<Social>");
            Assert.Equal("started", game.Init());
            Assert.NotEmpty(SocialGame.Client.GetPlayer().socialId);
        }
    }

    [Theory]
    [InlineData(200, """{"social_id":"otter","player_name":"Server's Robin","profile_picture":null}""", "saved", "Server's Robin")]
    [InlineData(200, "", "saved", "Robin")]
    [InlineData(200, "{}", "saved", "Robin")]
    [InlineData(201, """{"social_id":"otter","player_name":"Nobody"}""", "saved", "Robin")]
    [InlineData(204, "", "error ", "")]
    [InlineData(200, "[1]", "error Cannot deserialize", "")]
    [InlineData(409, """{"error_code":3,"msg":"Taken"}""", "failed Taken", "")]
    public void NoAnswerWipesTheProfile(int status, string reply, string expected, string name)
    {
        using var game = Open();
        game.Init();
        // Only a 200 with fields in it replaces what was sent, and its null picture becomes an
        // empty one. An empty 200, an empty object and a 201 count as saved with the name Robin,
        // even though the 201 says Nobody. The other rows leave the name as it was before, and in
        // no row does the player lose the id.
        game.Network.Answer("/player/save", reply, (HttpStatusCode)status);

        string ending = "";
        SocialGame.Client.UpdatePlayer(
            new Player { playerName = "Robin" },
            () => ending += "saved",
            reason => ending += $"failed {reason}",
            error => ending += $"error {error}");
        var player = SocialGame.Client.GetPlayer();
        // Only the beginning is compared, because the parser's message goes on after the expected
        // words.
        Assert.StartsWith(expected, ending);
        Assert.Equal((name, false, ""), (player.playerName, player.socialId.Length == 0, player.profilePicture));
        Assert.StartsWith(
            """{"player_name":"Robin","profile_picture":"","content":"","status":0,"badge":0,"level":0,"request_id":""",
            game.Network.Requests[^1].Body);
    }

    [Fact]
    public void OthersAreAskedForOnce()
    {
        using var game = Open();
        game.Init();
        var other = _server.Players.Of("somebody");
        other.PlayerName = "Otter";
        string names = "";
        // The first call fetches Otter and the second repeats it from memory despite the new name.
        // The forced one fetches Badger, which the last repeats: four answers from two requests.
        Ask();
        other.PlayerName = "Badger";
        Ask();
        Ask(forceRefresh: true);
        Ask();
        Assert.Equal("Otter Otter Badger Badger ", names);
        Assert.Equal(2, _server.Heard.Count(static heard => heard.Path.EndsWith("/detail")));

        void Ask(bool forceRefresh = false) =>
            SocialGame.Client.GetPlayer(other.SocialId, player => names += $"{player!.playerName} ", null, null, forceRefresh);
    }

    [Theory]
    [InlineData(Mood.HangingUp)]
    [InlineData(Mood.Failing)]
    [InlineData(Mood.Confused)]
    public void EditsArriveEvenIfTheServerWasAway(Mood mood)
    {
        using (var game = Open(ScurryGame.FirstScene))
        {
            // The start has to be over while the server is still well, so that only the edits meet
            // the bad mood.
            game.Driver.Wait(5);
            game.ExpectError("");
            _server.Mood = mood;
            ProfileManager.SetName("Robin");
            ProfileManager.SetPicture(new(7, 5));
        }

        // Nobody edits anything in this second game, so the name and picture can reach the server
        // only from what the first one stored.
        _server.Mood = Mood.Good;
        using (var game = Open(ScurryGame.FirstScene))
        {
            game.Driver.Wait(5);
            Assert.Equal(("Robin", "7-5"), (ProfileManager.Player.playerName, ProfileManager.Player.profilePicture));
            var known = _server.Players.Of(RarodoCore.Instance!.userId);
            Assert.Equal(("Robin", "7-5"), (known.PlayerName, known.ProfilePicture));
        }
    }

    [Fact]
    public void AServerThatHasForgottenEverythingHearsItAgain()
    {
        using (var game = Open(ScurryGame.FirstScene))
        {
            game.Driver.Wait(5);
            ProfileManager.SetName("Robin");
            ProfileManager.SetPicture(new(7, 5));
        }

        // Same folder, new server: the profile has to come from the player's side, and the start
        // must not replace it with the blank one the server has.
        var empty = new SocialServer.SocialServer();
        using (var game = new SocialGame(empty, ScurryGame.FirstScene, _data))
        {
            game.Driver.Wait(5);
            var known = empty.Players.Of(RarodoCore.Instance!.userId);
            Assert.Equal(("Robin", "7-5"), (ProfileManager.Player.playerName, ProfileManager.Player.profilePicture));
            Assert.Equal(("Robin", "7-5"), (known.PlayerName, known.ProfilePicture));
        }
    }

    [Fact]
    public void TheNewestEditStaysWhenAnEarlierOneComesLast()
    {
        using var game = Open(ScurryGame.FirstScene);
        game.Driver.Wait(5);
        // Put in after the start, so that the request held back is the one for Robin and not one
        // of the start's own.
        var late = new LateRequest(game.Network);
        game.Platform.Network = late;
        ProfileManager.SetName("Robin");
        ProfileManager.SetName("Otter");
        late.GoOn();
        game.Driver.Wait(1);
        // The server must end with Otter as well, so it is not enough for the client to ignore a
        // late answer to Robin.
        Assert.Equal(("Otter", "Otter"), (SocialGame.Client.GetPlayer().playerName, _server.Players.Of(RarodoCore.Instance!.userId).PlayerName));
    }

    private SocialGame Open(string? scene = null) => new(_server, scene, _data);
}
