using System.Text;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;
using Scurry.Game.RarodoSocial.Chat;
using Scurry.SocialServer;

namespace Scurry.Game.Tests.Social;

public sealed class ChatConnectionTests : IDisposable
{
    private readonly ChatGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AServerThatComesBackHearsEverything()
    {
        Assert.True(_game.Connect());
        _game.ExpectError("<");
        double lost = Time.Now;
        _game.Server.Mood = Mood.HangingUp;
        _game.Server.Chat.Break();
        _game.Driver.Wait(1);
        // Both messages are sent while the line is down, so they must be kept and delivered after
        // the return.
        _ = _game.Chat.SendMessageAsync("team_7", "new_message", new { body = "one" });
        _ = _game.Chat.SendMessageAsync("team_7", "new_message", new { body = "two" });
        _game.Driver.Wait(60);

        // A refused attempt is given up after 15 seconds, then the next pause begins.
        Assert.Equal([2, 21, 44], _game.Attempts.Skip(1).Select(time => (int)Math.Round(time - lost)));
        _game.Server.Mood = Mood.Good;
        // The third attempt began at 44 and ended at 59, and the next pause is 16 seconds. The
        // fourth comes at 75, inside these 20 seconds, which begin at 61.
        _game.Driver.Wait(20);
        Assert.Equal(WebSocketState.Open, RarodoChat.ConnectionState);
        Assert.Equal(
            [$"connect player_{_game.SocialId} {{}}", """new_message team_7 {"body":"one"}""", """new_message team_7 {"body":"two"}"""],
            _game.Sent.Skip(1).Order());

        // The next loss begins with a short pause again.
        _game.Server.Chat.Break();
        _game.Driver.Wait(2.5f);
        Assert.Equal(WebSocketState.Open, RarodoChat.ConnectionState);
    }

    [Fact]
    public void AfterFiveAttemptsTheGameWaitsToBeAsked()
    {
        _game.Connect();
        _game.ExpectError("<");
        _game.Server.Mood = Mood.HangingUp;
        _game.Server.Chat.Break();
        double lost = Time.Now;
        _game.Driver.Wait(300);
        // The pauses are 2, 4, 8, 16 and 30 seconds, with 15 seconds of trying between them: 2 +
        // 15 + 4 = 21, 21 + 15 + 8 = 44, and so on to 120.
        Assert.Equal([2, 21, 44, 75, 120], _game.Attempts.Skip(1).Select(time => (int)Math.Round(time - lost)));
        Assert.False(RarodoChat.IsAttemptingReconnection);

        _game.Server.Mood = Mood.Good;
        Assert.True(_game.Connect());
    }

    [Fact]
    public void ALineThatBreaksAtOnceComesBackToo()
    {
        _game.Connect();
        _game.ExpectError("Not connected to the server");
        _game.Answering = static server => server.Dispose();
        _game.Server.Chat.Break();
        _game.Driver.Wait(2.5f);
        Assert.NotEqual(WebSocketState.Open, RarodoChat.ConnectionState);

        _game.Answering = null;
        // The line opened at 2 seconds and broke at once. It is open again by 5, so the short
        // pause was used and not the 4 seconds that follow a refusal, which would end at 6.
        _game.Driver.Wait(2.5f);
        Assert.Equal(WebSocketState.Open, RarodoChat.ConnectionState);
    }

    [Fact]
    public void TeamMatesReadOnceWhatWasTriedInVain()
    {
        _game.Connect();
        _game.ExpectError("<");
        var open = _game.Platform.Sockets;
        // Each connection seems to open but is already dead, so whatever is sent on it is lost.
        // The kept message must survive twenty such rounds and still arrive once, not once for
        // each round.
        _game.Platform.Sockets = static (_, _, _) =>
        {
            var (client, _) = LocalSocket.Pair();
            client.Abort();
            return Task.FromResult<System.Net.WebSockets.WebSocket>(client);
        };
        _game.Server.Chat.Break();
        _game.Driver.Wait(0.1f);
        _ = _game.Chat.SendMessageAsync("team_7", "new_message", new { body = "one" });
        for (int i = 0; i < 20; i++)
        {
            _game.Connect();
            _game.Driver.Wait(10);
        }

        _game.Platform.Sockets = open;
        _game.Connect();
        _game.Driver.Wait(60);
        Assert.Single(_game.Sent, static frame => frame.Contains("one", StringComparison.Ordinal));
    }

    [Fact]
    public void AServerThatNeverAnswersIsLeftAtLast()
    {
        _game.ExpectError("<");
        var open = _game.Platform.Sockets;
        var late = new TaskCompletionSource<System.Net.WebSockets.WebSocket>();
        // This never answers by itself and ends only when the game cancels its token.
        _game.Platform.Sockets = (_, _, token) => late.Task.WaitAsync(token);
        Assert.False(_game.Connect());
        Assert.Equal(WebSocketState.Connecting, RarodoChat.ConnectionState);

        _game.Platform.Sockets = open;
        // A good server does not help yet, as the old attempt is still under way and a new call
        // does not replace it. After the 30 seconds it has been given up.
        Assert.False(_game.Connect());
        _game.Driver.Wait(30);
        Assert.True(_game.Connect());
    }

    [Fact]
    public void TheTokenSaysWhoAsks()
    {
        const string secret = "a secret that is long enough for everybody";
        string token = JwtHelper.GenerateJwtToken("user \"7\"", "scurry", secret, "otter");
        var read = new JsonWebToken(token);
        var checkedToken = new JsonWebTokenHandler().ValidateTokenAsync(token, new TokenValidationParameters
        {
            IssuerSigningKey = new SymmetricSecurityKey(Encoding.UTF8.GetBytes(secret)),
            ValidAlgorithms = ["HS256"],
            ValidIssuer = "scurry",
            ValidateAudience = false,
            LifetimeValidator = (_, _, _, _) => true,
        }).Result;
        Assert.True(checkedToken.IsValid, checkedToken.Exception?.Message);

        long now = _game.Clock.GetUtcNow().ToUnixTimeSeconds();
        Assert.Equal("""{"alg":"HS256","typ":"JWT"}""", Base64UrlEncoder.Decode(read.EncodedHeader));
        Assert.Equal(
            $$"""{"sub":"user \"7\"","iss":"scurry","iat":{{now}},"exp":{{now + 31104000}},"social_id":"otter"}""",
            Base64UrlEncoder.Decode(read.EncodedPayload));
        // Without a social id its claim is left out, and sub, iss, iat and exp remain.
        Assert.Equal(4, new JsonWebToken(JwtHelper.GenerateJwtToken("user", "scurry", secret)).Claims.Count());
    }
}
