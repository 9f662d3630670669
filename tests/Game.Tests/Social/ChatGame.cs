using System.Net.WebSockets;
using System.Web;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;
using Scurry.SocialServer;

namespace Scurry.Game.Tests.Social;

/// A game that talks with the stand-in's chat, at the game's own speed.
internal sealed class ChatGame : SocialGame
{
    public ChatGame(SocialServer.SocialServer? server = null, string switchedOn = "")
        : base(server)
    {
        // The switches, the clock and the socket opener must be in place before Init, because a
        // game with the chat switched on connects without being asked.
        RemoteConfig.Init(JsonConvert.SerializeObject(new { data = new { keys = new[] { switchedOn }, values = new[] { "true" } } }));
        Server.Chat.Clock = Clock;
        Platform.Sockets = (address, headers, _) => Task.FromResult(Open(address, headers.Single()));
        Init();
        SocialId = Client.GetPlayer().socialId;
    }

    public string SocialId { get; }

    /// When the game tried to connect, in its own seconds.
    public List<double> Attempts { get; } = [];

    /// <summary>
    /// Read anew from the server's record at each use, for example "new_message team_7
    /// {"body":"one"}". The payload must be an object.
    /// </summary>
    public IEnumerable<string> Sent => Server.Chat.Heard.Select(static frame => $"{frame["type"]} {frame["channel"]} {((JObject)frame["payload"]!).ToString(Formatting.None)}");

    public ChatClient Chat => RarodoChat.Client!;

    /// What the other end does instead of serving the player.
    public Action<LocalSocket>? Answering { get; set; }

    public bool Connect()
    {
        bool isOpen = Finish(RarodoChat.ConnectAsync());
        // Gives the first frames time to cross the line.
        Driver.Wait(0.1f);
        return isOpen;
    }

    public void Finish(Task task) => Assert.True(Driver.WaitUntil(() => task.IsCompleted, 20), "It takes too long.");

    public T Finish<T>(Task<T> task, float seconds = 20)
    {
        Assert.True(Driver.WaitUntil(() => task.IsCompleted, seconds), "It takes too long.");
        // A failed task throws its own exception here, while the overload without a result looks
        // only at completion.
        return task.GetAwaiter().GetResult();
    }

    private WebSocket Open(Uri address, (string Name, string Value) header)
    {
        // Noted before the checks, so refused attempts count too.
        Attempts.Add(Time.Now);
        var query = HttpUtility.ParseQueryString(address.Query);
        Assert.Equal((ChatRooms.Path, "Authorization"), (address.AbsolutePath, header.Name));
        if (Server.Mood == Mood.HangingUp || !Server.Chat.Admits(query["social_id"], query["token"], header.Value))
            throw new WebSocketException("The server refuses.");

        var (client, server) = LocalSocket.Pair();
        if (Answering != null)
            Answering(server);
        else
            Server.Chat.Serve(server, query["social_id"]!).Forget();

        return client;
    }
}
