/*
 * Wraps the platform's WebSocket in a client with events and its own State. ConnectAsync performs
 * the handshake and starts Receive, which reads until the server closes, something fails or the
 * connection's token is cancelled. ReadMessages joins the parts of a message and raises OnMessage
 * once per whole message. CloseAsync says goodbye and gives the loop a short time to hear the
 * reply, then cancels it. Receive owns the socket it was given and disposes it when the loop ends,
 * and OnClose is raised only when the end did not come from this side.
 */
using System.Net.WebSockets;
using System.Text;
using Scurry.Engine;
using Scurry.Game.App;
using SocketState = System.Net.WebSockets.WebSocketState;

namespace Scurry.Game.RarodoSocial.Chat;

/// <summary>
/// This is the client's own view, apart from SocketState, the platform's enum. The numbers differ,
/// since Open is 1 here and 2 there, so do not cast between them.
/// </summary>
public enum WebSocketState
{
    Connecting = 0,
    Open = 1,
    Closing = 2,
    Closed = 3,
}

/// Carries whole texts to a server and back.
public interface IWebSocketClient
{
    event Action? OnOpen;

    /// The other end has gone, with the reason.
    event Action<string>? OnClose;

    event Action<string>? OnError;

    /// <summary>
    /// Carries one whole message, text and binary alike, with its parts already joined.
    /// </summary>
    event Action<byte[]>? OnMessage;

    WebSocketState State { get; }

    /// Never fails: listen to OnOpen and OnError.
    Task ConnectAsync(string url, IReadOnlyDictionary<string, string> headers);

    Task CloseAsync();

    Task SendTextAsync(string data);
}

public sealed class WebSocketClient : IWebSocketClient, IDisposable
{
    private const string Tag = "WebSocketClient";
    private const string Goodbye = "Client closed connection";
    private const int ReceiveBufferSize = 8192;
    /// <summary>
    /// 4 &lt;&lt; 20 is 4,194,304 bytes; a message of exactly that size still passes.
    /// </summary>
    private const int LongestMessage = 4 << 20;

    /// A server that never pauses must not keep the game from drawing.
    private const int MostPartsInAFrame = 20;

    /// A server that answers late is still welcome; one that never does must not keep the next attempt from it.
    private const float LongestHandshake = 60;

    /// A server that does not answer our goodbye is left without it.
    private const float LongestGoodbye = 3;

    private WebSocket? _webSocket;
    /// <summary>
    /// Each connection attempt gets a new one, as a cancelled source cannot be used again.
    /// </summary>
    private CancellationTokenSource _lifetime = new();
    /// <summary>
    /// CloseAsync waits on this for the server's reply; it counts as finished until a first
    /// connection starts the loop.
    /// </summary>
    private Task _receiving = Task.CompletedTask;

    public event Action? OnOpen;

    public event Action<string>? OnClose;

    public event Action<string>? OnError;

    public event Action<byte[]>? OnMessage;

    public WebSocketState State { get; private set; } = WebSocketState.Closed;

    public async Task ConnectAsync(string url, IReadOnlyDictionary<string, string> headers)
    {
        RarodoLog.Log(Tag, $"ConnectAsync called with URL: {Discretion.HideInUrl(url)}");
        // A call while connecting, open or closing returns without raising any event.
        if (State != WebSocketState.Closed)
            return;

        State = WebSocketState.Connecting;
        var lifetime = _lifetime = new CancellationTokenSource();
        _webSocket = null;
        try
        {
            var handshake = Web.Connect(url, headers.Select(static header => (header.Key, header.Value)), lifetime.Token);
            _webSocket = await handshake.Within(LongestHandshake);
            // CloseAsync may have cancelled during the handshake. The check then leads to the
            // catch, which disposes the late socket instead of opening it.
            lifetime.Token.ThrowIfCancellationRequested();
            State = WebSocketState.Open;
            // Listeners run before reading starts, so no message reaches them ahead of the
            // opening. An exception from one of them counts as a failed connection.
            OnOpen?.Invoke();
            // Not awaited: the loop lives on after ConnectAsync has returned.
            _receiving = Receive(_webSocket, lifetime.Token);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Connection failed: {e.Message}");
            lifetime.Cancel();
            _webSocket?.Dispose();
            State = WebSocketState.Closed;
            OnError?.Invoke($"Connection Failed: {e.Message}");
        }
    }

    public async Task SendTextAsync(string data)
    {
        // Looks at the socket's own state, not at State. A send without an open socket throws
        // without raising OnError, while a send that fails on the way does both.
        if (_webSocket is not { State: SocketState.Open } socket)
            throw new InvalidOperationException($"WebSocket is not open. State: {_webSocket?.State ?? SocketState.None}");

        try
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(data), WebSocketMessageType.Text, endOfMessage: true, default);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Send error: {e.Message}");
            OnError?.Invoke($"Send Error: {e.Message}");
            throw;
        }
    }

    public async Task CloseAsync()
    {
        if (State is WebSocketState.Closed or WebSocketState.Closing)
            return;

        // Set before the goodbye, so that HandleClose finds the state no longer open and raises no
        // OnClose for a close asked for here.
        State = WebSocketState.Closing;
        RarodoLog.Log(Tag, "Closing WebSocket...");
        try
        {
            if (_webSocket is { State: SocketState.Open } socket)
            {
                // Only sends our close frame; the server's reply is read by the running loop,
                // whose end the next line awaits for at most LongestGoodbye seconds.
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, Goodbye, default);
                await Task.WhenAny(_receiving, Wait.RealSeconds(LongestGoodbye, _lifetime.Token));
            }
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Close error: {e.Message}");
            OnError?.Invoke($"Close Error: {e.Message}");
        }
        finally
        {
            // Ends a loop that is still reading, and also stops a handshake when the close came
            // while connecting.
            _lifetime.Cancel();
            State = WebSocketState.Closed;
            RarodoLog.Log(Tag, "CloseAsync finished");
        }
    }

    /// Hangs up at once.
    public void Dispose()
    {
        RarodoLog.Log(Tag, "Dispose called");
        // Cancelled before the socket is disposed, so the loop takes its failing read as a
        // cancellation and reports no close.
        _lifetime.Cancel();
        _webSocket?.Dispose();
    }

    /// Lives as long as its socket.
    private async Task Receive(WebSocket socket, CancellationToken token)
    {
        using (socket)
        {
            string reason;
            try
            {
                reason = await ReadMessages(socket, token);
            }
            catch (Exception e)
            {
                // Trouble of the connection itself is logged as ordinary news, anything else as an
                // error; the reason for OnClose is built the same way for both.
                bool isCommon = e is WebSocketException;
                reason = $"{(isCommon ? "WebSocket error" : "Error")}: {e.Message}";
                if (token.IsCancellationRequested)
                    RarodoLog.Log(Tag, "Receive operation cancelled");
                else if (isCommon)
                    RarodoLog.Log(Tag, reason);
                else
                    RarodoLog.LogError(Tag, $"Error during receive: {e.Message}");
            }

            if (!token.IsCancellationRequested)
                await HandleClose(socket, reason);
        }
    }

    /// Until the server says goodbye; returns why.
    private async Task<string> ReadMessages(WebSocket socket, CancellationToken token)
    {
        var part = new byte[ReceiveBufferSize];
        using var message = new MemoryStream();
        for (int parts = 1; ; parts++)
        {
            // Reads 1 to 19 run without a pause; a frame is waited for before the 20th, the 40th
            // and so on.
            if (parts % MostPartsInAFrame == 0)
                await Wait.NextFrame(token);

            var received = await socket.ReceiveAsync(part, token);
            if (received.MessageType == WebSocketMessageType.Close)
            {
                RarodoLog.Log(Tag, $"Received close frame: {received.CloseStatus}");
                return received.CloseStatus?.ToString() ?? "Connection closed by server";
            }

            // Looks only at the part that begins a message, so the same byte at the start of a
            // later part is kept as data.
            if (received is { MessageType: WebSocketMessageType.Binary, Count: > 0 } && message.Length == 0 && part[0] == 0x89)
            {
                RarodoLog.Log(Tag, "Received ping frame (unexpected)");
                continue;
            }

            // A message of 20,000 bytes needs at least three reads, as in 8192 + 8192 + 3616, and
            // is told once.
            message.Write(part, 0, received.Count);
            // Checked before the end of the message is known, so an endless message is cut off
            // while it grows.
            if (message.Length > LongestMessage)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.MessageTooBig, null, token);
                return $"{WebSocketCloseStatus.MessageTooBig}";
            }

            if (!received.EndOfMessage)
                continue;

            Tell(OnMessage, message.ToArray(), nameof(OnMessage));
            // Empties the stream for the next message but keeps its buffer; listeners hold their
            // own copy from ToArray.
            message.SetLength(0);
        }
    }

    private async Task HandleClose(WebSocket socket, string reason)
    {
        // Who closes the connection knows it already.
        if (State == WebSocketState.Open)
        {
            State = WebSocketState.Closed;
            RarodoLog.Log(Tag, $"Handling connection close: {reason}");
            Tell(OnClose, reason, nameof(OnClose));
        }

        try
        {
            // Answers a server's goodbye, or sends ours after a failure that left the socket open.
            // After a message that was too big, ours has been sent already and this is skipped.
            if (socket.State is SocketState.Open or SocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, Goodbye, default);
        }
        catch (Exception e)
        {
            RarodoLog.Log(Tag, $"Non-critical error closing WebSocket: {e.Message}");
        }
    }

    /// <summary>
    /// A listener that throws does not end the receive loop, though it keeps the listeners after it
    /// from hearing this event.
    /// </summary>
    private static void Tell<T>(Action<T>? listeners, T what, string name)
    {
        try
        {
            listeners?.Invoke(what);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error in {name} handler: {e.Message}");
        }
    }
}
