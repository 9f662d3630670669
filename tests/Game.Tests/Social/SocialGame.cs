using System.Net;
using System.Text;
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial;
using Scurry.SocialServer;

namespace Scurry.Game.Tests.Social;

/// A game whose social services are the stand-in, in the same program and at the game's own speed.
internal class SocialGame : TestGame
{
    public const string Host = "http://social.test";
    public const string Api = $"{Host}/proxy/api/v1";

    /// Without a scene only the services run, and the test starts the client.
    public SocialGame(SocialServer.SocialServer? server = null, string? scene = null, string? data = null)
        : base(data: data)
    {
        Server = server ?? new SocialServer.SocialServer();
        Platform.Data.WriteText(BackendSettings.FileName, JsonConvert.SerializeObject(new
        {
            hosts = new { report = "https://report.test" },
            development_hosts = new { social = Host, chat = Host },
            game_id = Server.GameId,
            game_secret = Server.Secret,
        }));
        Network.Answer(Host, Ask);
        if (scene == null)
            _ = RarodoCore.Start();
        else
            ScurryGame.Begin(Loop, scene);

        Driver.Wait(2 * Driver.FrameLength);
    }

    public SocialServer.SocialServer Server { get; }

    public static Game.RarodoSocial.Social Client => Game.RarodoSocial.Social.Instance;

    /// How the start ended: "started", "failed" with the reason, or nothing.
    public string Init()
    {
        string ending = "";
        using var started = Client.OnInitializeCallback.Listen(() => ending += "started");
        using var failed = Client.OnInitializeFailedCallback.Listen(reason => ending += $"failed: {reason}");
        Client.Init(new SocialConfig(RarodoEnvironment.Development));
        Driver.Wait(Driver.FrameLength);
        return ending;
    }

    /// What the last request said beside its envelope, as it was on the wire.
    public string OwnWords()
    {
        string body = Network.Requests[^1].Body;
        const string end = "\"locale\":\"en-US\"";
        return body[..body.IndexOf("\"request_id\"", StringComparison.Ordinal)].TrimEnd(',') + body[(body.IndexOf(end, StringComparison.Ordinal) + end.Length)..];
    }

    private HttpResponseMessage Ask(TestNetwork.Request request)
    {
        if (Server.Mood is Mood.HangingUp or Mood.Slow)
            throw new HttpRequestException("The line is dead.");

        var headers = request.Headers.ToDictionary();
        var reply = Server.Answer(request.Address.AbsolutePath, headers.GetValueOrDefault("GameID"), headers.GetValueOrDefault("Authorization"), request.Body);
        return new HttpResponseMessage(reply.Status) { Content = new StringContent(reply.Text, Encoding.UTF8, "application/json") };
    }
}
