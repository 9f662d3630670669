using System.Net.WebSockets;
using System.Text;

namespace Scurry.Engine;

/// What came back. Status 0: nothing did, and Text says why.
public readonly record struct WebAnswer(int Status, string Text)
{
    public bool IsGood => Status is >= 200 and < 300;
}

public delegate Task<WebSocket> SocketOpener(Uri address, IEnumerable<(string Name, string Value)> headers, CancellationToken token);

/// Sends requests through the platform's network and answers on the main thread. It never throws for the
/// network's faults.
public static class Web
{
    public static Task<WebAnswer> Get(string address, float timeout = 10, params IEnumerable<(string Name, string Value)> headers) =>
        Send(HttpMethod.Get, address, null, timeout, headers);

    public static Task<WebAnswer> Post(string address, string json, float timeout = 10, params IEnumerable<(string Name, string Value)> headers) =>
        Send(HttpMethod.Post, address, json, timeout, headers);

    /// The headers go out in the given order.
    public static async Task<WebAnswer> Send(
        HttpMethod method, string address, string? json, float timeout, IEnumerable<(string Name, string Value)> headers, CancellationToken token = default)
    {
        using var message = new HttpRequestMessage(method, address);
        if (json != null)
            message.Content = new StringContent(json, Encoding.UTF8, "application/json");

        foreach (var (name, value) in headers)
        {
            if (!message.Headers.TryAddWithoutValidation(name, value) && message.Content is { } content)
            {
                content.Headers.Remove(name);
                content.Headers.TryAddWithoutValidation(name, value);
            }
        }

        // The game's own time, so that a test need not wait for real.
        using var giveUp = CancellationTokenSource.CreateLinkedTokenSource(token);
        using var answered = new CancellationTokenSource();
        CancelAfter(giveUp, timeout, answered.Token).Forget();
        try
        {
            using var client = new HttpMessageInvoker(Platform.Current.Network, disposeHandler: false);
            using var answer = await client.SendAsync(message, giveUp.Token);
            return new WebAnswer((int)answer.StatusCode, await answer.Content.ReadAsStringAsync(giveUp.Token));
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
            return new WebAnswer(0, $"No answer within {timeout} seconds.");
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            return new WebAnswer(0, e.Message);
        }
        finally
        {
            answered.Cancel();
        }
    }

    /// An open websocket. Unlike the requests above it throws when there is no connection, now or later. What is awaited
    /// on it goes on on the main thread.
    public static Task<WebSocket> Connect(string address, IEnumerable<(string Name, string Value)>? headers = null, CancellationToken token = default) =>
        Platform.Current.Sockets(new Uri(address), headers ?? [], token);

    internal static async Task<WebSocket> OpenSocket(Uri address, IEnumerable<(string Name, string Value)> headers, CancellationToken token)
    {
        var socket = new ClientWebSocket();
        try
        {
            foreach (var (name, value) in headers)
                socket.Options.SetRequestHeader(name, value);

            await socket.ConnectAsync(address, token);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static async Task CancelAfter(CancellationTokenSource source, float seconds, CancellationToken token)
    {
        await Wait.RealSeconds(seconds, token);
        source.Cancel();
    }
}
