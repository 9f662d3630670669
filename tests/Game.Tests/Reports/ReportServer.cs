/*
 * Listens on a free local port, records the reports of the game and answers them according to its
 * mood. Listen starts a loop that hands each request to Answer without waiting for it, so a slow
 * answer holds up no other. Reports are recorded before the mood decides, which means that Records
 * also has those that were refused or never answered.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Scurry.Game.Tests.Reports;

/// <summary>
/// Moody has to stay last: its number is the count of the moods that it goes through.
/// </summary>
public enum ServerMood
{
    Good,
    Silent,
    Slow,

    /// Says yes, in words that nobody understands.
    Confused,
    Broken,

    /// One after the other.
    Moody,
}

/// A server on this machine that writes down what the game reports, and knows nothing else.
internal sealed class ReportServer(ServerMood mood) : IDisposable
{
    private readonly HttpListener _listener = new();
    private int _asked;

    /// In the order in which they came.
    public ConcurrentQueue<(string Path, JObject Data)> Records { get; } = [];

    public string Listen()
    {
        // Port 0 lets the system choose a free port. It is given back at the end of this block, so
        // that the HttpListener can take it.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            _listener.Prefixes.Add($"http://{free.LocalEndpoint}/");
        }

        _listener.Start();
        _ = AnswerAll();
        return _listener.Prefixes.Single();
    }

    public void Dispose() => _listener.Close();

    private async Task AnswerAll()
    {
        while (_listener.IsListening)
        {
            try
            {
                _ = Answer(await _listener.GetContextAsync());
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener ends the wait for a request with one of these exceptions,
                // which is the normal end of the loop.
                return;
            }
        }
    }

    private async Task Answer(HttpListenerContext request)
    {
        string path = request.Request.Url!.AbsolutePath;
        using var reader = new StreamReader(request.Request.InputStream);
        string body = await reader.ReadToEndAsync();
        bool isReport = path is "/v3/event" or "/v3/transaction";
        if (isReport)
            Records.Enqueue((path, JObject.Parse((string)JObject.Parse(body)["data"]!)));

        // The counter is raised before the division, so the first request meets Silent, the fourth
        // Broken and the fifth Good.
        var now = mood == ServerMood.Moody ? (ServerMood)(Interlocked.Increment(ref _asked) % (int)ServerMood.Moody) : mood;
        // The response is left open, so the game gets no answer at all, not even an error.
        if (now == ServerMood.Silent)
            return;

        if (now == ServerMood.Slow)
            await Task.Delay(300);

        request.Response.StatusCode = now switch
        {
            ServerMood.Confused => 200,
            ServerMood.Broken => 500,
            _ => isReport ? 200 : 404,
        };
        request.Response.Close(Encoding.UTF8.GetBytes(now == ServerMood.Confused ? "<html>?" : "{}"), willBlock: false);
    }
}
