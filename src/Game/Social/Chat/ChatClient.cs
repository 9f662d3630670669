/*
 * Wraps payloads in frames with an id, a type and a channel, and sends them as JSON over a web
 * socket. SendMessageAsync sends at once when the socket is open; otherwise the frame goes into
 * _pendingMessages, which SendPending empties after HandleOpen. A caller that wants an answer
 * waits in Send until MessageAcknowledged brings an ack with the same channel and id. Connection
 * news and errors go to listeners through Notify, often in addition to the exception that the
 * caller gets.
 */
using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

/// Speaks with the chat server in frames: sends them, now or as soon as there is a connection, and tells what comes in.
public sealed partial class ChatClient : IDisposable
{
    private const string Tag = "ChatClient";
    private const float LongestAck = 10;
    private const int Tries = 3;
    /// <summary>
    /// In seconds, so queued frames leave at no more than about 20 a second.
    /// </summary>
    private const float PauseBetweenFrames = 0.05f;
    /// <summary>
    /// Not a limit: from the 51st frame on, the size is logged, and the frame is kept all the same.
    /// </summary>
    private const int ManyPending = 50;

    /// <summary>
    /// Serves outgoing and incoming frames alike. Null properties are left out of what is sent.
    /// </summary>
    private static readonly JsonSerializerSettings _jsonSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,

        // A player may write what looks like a date.
        DateParseHandling = DateParseHandling.None,
    };

    private readonly IWebSocketClient _webSocketClient;
    private readonly Queue<Frame> _pendingMessages = [];
    /// <summary>
    /// True while a SendPending runs. It spends most of its time waiting, so the socket may open
    /// again meanwhile, and a second loop would then send from the same queue.
    /// </summary>
    private bool _processingPendingMessages;
    private bool _disposed;

    /// <summary>
    /// The client takes the socket over: Dispose unhooks these handlers, closes the connection and
    /// disposes the socket if it can be disposed.
    /// </summary>
    public ChatClient(IWebSocketClient webSocketClient)
    {
        ArgumentNullException.ThrowIfNull(webSocketClient);
        _webSocketClient = webSocketClient;
        webSocketClient.OnOpen += HandleOpen;
        webSocketClient.OnClose += HandleClose;
        webSocketClient.OnError += HandleError;
        webSocketClient.OnMessage += HandleMessage;
    }

    public event EventHandler<ConnectionStatusEventArgs>? ConnectionStatusChanged;

    public event EventHandler<ErrorEventArgs>? ErrorOccurred;

    public WebSocketState ConnectionState => _webSocketClient.State;

    /// How it went is told by ConnectionStatusChanged and ErrorOccurred.
    public async Task ConnectAsync(string url, string authToken)
    {
        ThrowIfEmpty(url, nameof(url));
        ThrowIfEmpty(authToken, nameof(authToken));
        RarodoLog.Log(Tag, $"ConnectAsync called with URL: {Discretion.HideInUrl(url)}");
        // Neither event is raised in this case, so a caller can't count on ConnectionStatusChanged
        // after each call.
        if (ConnectionState == WebSocketState.Open)
        {
            RarodoLog.Log(Tag, "Already connected.");
            return;
        }

        try
        {
            await _webSocketClient.ConnectAsync(url, new Dictionary<string, string> { ["Authorization"] = $"Bearer {authToken}" });
        }
        catch (Exception e)
        {
            // The failure is told three ways: ErrorOccurred, ConnectionStatusChanged, and the
            // exception itself, which the caller has to catch.
            RarodoLog.LogError(Tag, $"Connection failed: {e.Message}");
            NotifyError("Connection Failed", e.Message);
            NotifyConnectionStatusChanged(false, "Connection Exception");
            throw;
        }
    }

    /// <summary>
    /// Unlike ConnectAsync, this doesn't pass a failed close on as an exception; listeners hear of
    /// it. After a close that succeeds, the news comes through HandleClose.
    /// </summary>
    public async Task DisconnectAsync()
    {
        if (ConnectionState is WebSocketState.Closed or WebSocketState.Closing)
            return;

        try
        {
            await _webSocketClient.CloseAsync();
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Disconnection error - {e.Message}");
            NotifyError("Disconnection Error", e.Message);
            NotifyConnectionStatusChanged(false, "Disconnection Exception");
        }
    }

    /// The server's answer, if one is waited for. Without a connection the frame is kept for later, and there is none.
    public async Task<AckPayloadWrapper?> SendMessageAsync(
        string channelId,
        string messageType,
        object payload,
        bool waitForAck = false,
        CancellationToken token = default)
    {
        ThrowIfEmpty(channelId, nameof(channelId));
        ThrowIfEmpty(messageType, nameof(messageType));
        ArgumentNullException.ThrowIfNull(payload);

        var frame = new Frame($"{Guid.NewGuid()}", messageType, channelId, payload);
        try
        {
            return await SendOrKeep(frame, waitForAck, token);
        }
        catch (Exception e) when (IsFaultOfTheLine(e))
        {
            // The frame is kept although the caller gets the exception, so a caller that sends the
            // message again may deliver it twice. Timeouts are not kept, as the server may already
            // have the frame; neither are payloads that can't be serialised, nor cancelled sends.
            _pendingMessages.Enqueue(frame);
            throw;
        }
    }

    public void Dispose()
    {
        if (_disposed)
            return;

        // The handlers come off before HangUp closes the socket, so listeners aren't told of this
        // close. Frames still in the queue are given up.
        _disposed = true;
        _webSocketClient.OnOpen -= HandleOpen;
        _webSocketClient.OnClose -= HandleClose;
        _webSocketClient.OnError -= HandleError;
        _webSocketClient.OnMessage -= HandleMessage;
        _pendingMessages.Clear();
        HangUp().Forget();
    }

    /// <summary>
    /// An empty text is refused just like null, with the same ArgumentNullException.
    /// </summary>
    private static void ThrowIfEmpty(string text, string name)
    {
        if (string.IsNullOrEmpty(text))
            throw new ArgumentNullException(name);
    }

    /// The same message may get through later.
    private static bool IsFaultOfTheLine(Exception e) => e is not (TimeoutException or JsonException or OperationCanceledException);

    /// <summary>
    /// Null has two meanings: with waitForAck it says that the frame was queued, without it the
    /// frame may have been queued or sent.
    /// </summary>
    private async Task<AckPayloadWrapper?> SendOrKeep(Frame frame, bool waitForAck, CancellationToken token)
    {
        if (ConnectionState != WebSocketState.Open)
        {
            KeepForLater(frame);
            return null;
        }

        try
        {
            return await Send(frame, waitForAck, token);
        }
        catch (TimeoutException)
        {
            // A timeout doesn't raise ErrorOccurred and reaches the caller as an exception only.
            // Other failures do both, a cancelled wait included.
            RarodoLog.LogError(Tag, $"Timeout waiting for acknowledgment for message ID: {frame.Id}");
            throw;
        }
        catch (JsonException e)
        {
            RarodoLog.LogError(Tag, $"JSON Serialization Error - {e.Message}");
            NotifyError("Serialization Error", e.Message);
            throw;
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Failed to send message - {e.Message}");
            NotifyError("Send Error", e.Message);
            throw;
        }
    }

    private async Task<AckPayloadWrapper?> Send(Frame frame, bool waitForAck, CancellationToken token)
    {
        // Serialised before anything else, so a payload that fails leaves no listener behind and
        // nothing half sent.
        string text = JsonConvert.SerializeObject(frame, _jsonSettings);
        RarodoLog.Log(Tag, $"Sending {frame} with ID: {frame.Id}");
        if (!waitForAck)
        {
            await _webSocketClient.SendTextAsync(text);
            return null;
        }

        var answer = new TaskCompletionSource<AckPayloadWrapper>();
        // Listening starts before the frame is sent, or a quick ack could arrive while nobody
        // hears it.
        MessageAcknowledged += Hear;
        try
        {
            await _webSocketClient.SendTextAsync(text);
            var ack = await answer.Task.Within(LongestAck, token);
            RarodoLog.Log(Tag, $"Successfully received ack for message ID: {frame.Id}");
            return ack;
        }
        catch (TimeoutException)
        {
            RarodoLog.LogError(Tag, $"Acknowledgment timed out for message ID: {frame.Id}");
            throw new TimeoutException("Server acknowledgment timed out");
        }
        finally
        {
            // Runs after success, timeout and failure alike; otherwise each send with an ack would
            // leave a listener on the event.
            MessageAcknowledged -= Hear;
        }

        void Hear(object? sender, MessageAcknowledgedEventArgs news)
        {
            RarodoLog.Log(Tag, $"Received ack for channel {Discretion.HideInChannel(news.ChannelId)}, client message ID: {news.AckInfo.SourceEventId}, message ID: {frame.Id}");
            // Each waiting Send hears the acks of the others too, so channel and id must both
            // match. With two frames waiting, an ack naming the second's id ends only that wait.
            // TrySetResult lets a repeated ack pass without an exception.
            if (news.ChannelId == frame.Channel && news.AckInfo.SourceEventId == frame.Id)
                answer.TrySetResult(news.AckInfo);
        }
    }

    private void KeepForLater(Frame frame)
    {
        // The frame holds the payload object itself and is serialised when it is sent, so changing
        // that object in the meantime changes the message.
        _pendingMessages.Enqueue(frame);
        RarodoLog.Log(Tag, $"WebSocket not open, message queued: {frame}");
        if (_pendingMessages.Count > ManyPending)
            RarodoLog.Log(Tag, $"Pending messages queue is large: {_pendingMessages.Count} messages");

        // While the socket is connecting or closing, the frame is queued with a log line but no
        // error.
        if (ConnectionState == WebSocketState.Closed)
            NotifyError("Send Error", "Not connected to the server. Message queued for delivery after reconnection.");
    }

    /// Sends what waits, as long as there is a connection.
    private async Task SendPending()
    {
        if (_processingPendingMessages)
            return;

        _processingPendingMessages = true;
        try
        {
            // The state is asked first, so no frame is taken out once the connection is gone; the
            // rest waits for the next HandleOpen. Frames added during the loop are sent by it too.
            while (ConnectionState == WebSocketState.Open && _pendingMessages.TryDequeue(out var frame))
            {
                if (!await SendAgain(frame))
                {
                    RarodoLog.LogError(Tag, $"Message dropped after {Tries} retries: {frame.Type}");
                    NotifyError("Send Error", "Failed to send message after multiple retries.");
                }

                await Wait.Seconds(PauseBetweenFrames);
            }
        }
        finally
        {
            _processingPendingMessages = false;
        }
    }

    /// While it is tried again it waits nowhere else, or team mates would read it more than once.
    private async Task<bool> SendAgain(Frame frame)
    {
        for (int tries = 1; tries <= Tries; tries++)
        {
            RarodoLog.Log(Tag, $"Attempt {tries}: Sending queued message: {frame}");
            try
            {
                // Each try gets a new id, and no ack is awaited, since the first caller has long
                // had its result. If the connection is gone, SendOrKeep queues this copy and
                // returns normally, so true can also mean kept.
                await SendOrKeep(frame with { Id = $"{Guid.NewGuid()}" }, waitForAck: false, default);
                return true;
            }
            catch (Exception e)
            {
                RarodoLog.LogError(Tag, $"Retry {tries} failed: {e.Message}");
                // Earlier tries must not put the frame back, or a copy would wait in the queue
                // while the next try sends it. It returns to the end of the queue, behind newer
                // frames.
                if (tries == Tries && IsFaultOfTheLine(e))
                    _pendingMessages.Enqueue(frame);
            }

            // Doubles from try to try: 2, 4, then 8 seconds. The last failure is followed by its
            // pause too, so a frame that fails each time holds up those behind it for at least 14
            // seconds.
            await Wait.Seconds(1 << tries);
        }

        return false;
    }

    private async Task HangUp()
    {
        // The close is awaited first, so the socket isn't disposed in the middle of it.
        if (ConnectionState is WebSocketState.Open or WebSocketState.Connecting)
            await _webSocketClient.CloseAsync();

        (_webSocketClient as IDisposable)?.Dispose();
    }

    private void HandleOpen()
    {
        // Listeners are told before the queue is started, so what they send at once can go ahead
        // of older frames.
        NotifyConnectionStatusChanged(true, "");
        SendPending().Forget();
    }

    private void HandleClose(string reason) => NotifyConnectionStatusChanged(false, reason);

    private void HandleError(string message)
    {
        // The socket isn't closed here. If it still counts as open or connecting, listeners are
        // told that the connection is lost as well.
        NotifyError("WebSocket Error", message);
        if (ConnectionState is WebSocketState.Open or WebSocketState.Connecting)
            NotifyConnectionStatusChanged(false, "WebSocket Error Occurred");
    }

    private void NotifyConnectionStatusChanged(bool isConnected, string reason) =>
        Notify(ConnectionStatusChanged, new ConnectionStatusEventArgs(isConnected, reason), nameof(ConnectionStatusChanged));

    private void NotifyError(string title, string message) =>
        Notify(ErrorOccurred, new ErrorEventArgs(title, message), nameof(ErrorOccurred));

    /// <summary>
    /// A listener's exception is logged and goes no further. That matters in the catch blocks
    /// above, where it would otherwise replace the exception about to be rethrown. The name is for
    /// the log only.
    /// </summary>
    private void Notify<T>(EventHandler<T>? listeners, T news, string name)
    {
        try
        {
            listeners?.Invoke(this, news);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error in {name} handler: {e.Message}");
        }
    }

    /// <summary>
    /// The attributes fix the names in the JSON, so the properties can be renamed without changing
    /// what the server reads. ToString is overridden because a record's own would write the payload
    /// and the full channel into the log.
    /// </summary>
    private sealed record Frame(
        [property: JsonProperty("id")] string Id,
        [property: JsonProperty("type")] string Type,
        [property: JsonProperty("channel")] string Channel,
        [property: JsonProperty("payload")] object Payload)
    {
        /// For the log.
        public override string ToString() => $"{Type} to {Discretion.HideInChannel(Channel)}";
    }
}
