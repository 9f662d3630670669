using System.Net.WebSockets;

namespace Scurry.Engine;

public delegate Task<WebSocket> SocketOpener(Uri address, IEnumerable<(string Name, string Value)> headers, CancellationToken token);

/// Opens connections that stay open.
public static class Web
{
    /// A line that was cut without a word shows only by its silence.
    private static readonly TimeSpan _longestSilence = TimeSpan.FromSeconds(20);

    /// An open websocket. It throws when there is no connection, now or later. What is awaited on it goes on on the
    /// main thread.
    public static Task<WebSocket> Connect(string address, IEnumerable<(string Name, string Value)>? headers = null, CancellationToken token = default) =>
        Platform.Current.Sockets(new Uri(address), headers ?? [], token);

    internal static async Task<WebSocket> OpenSocket(Uri address, IEnumerable<(string Name, string Value)> headers, CancellationToken token)
    {
        var socket = new ClientWebSocket();
        socket.Options.KeepAliveTimeout = _longestSilence;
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
}
