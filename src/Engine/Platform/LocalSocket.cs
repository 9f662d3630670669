/*
 * Joins two websocket ends in memory through a pair of channels, each end reading from the one
 * that the other writes to. Pair makes both ends; sending queues a Part, and ReceiveAsync takes
 * Parts out in order, cut to the reader's buffer. A goodbye travels as a Part of type Close behind
 * the data, so what was sent before it is heard first. The state of an end changes only by its own
 * calls: it learns of the other's goodbye when it receives.
 */
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Scurry.Engine;

/// A websocket whose other end is in this program too: for tests, and for a backend that the game brings along.
/// Who waits at one end hears in the next frame what the other has sent.
public sealed class LocalSocket : WebSocket
{
    private readonly record struct Part(ReadOnlyMemory<byte> Bytes, WebSocketReceiveResult Result);

    private readonly Channel<Part> _incoming;
    private readonly Channel<Part> _outgoing;
    private WebSocketState _state = WebSocketState.Open;
    private WebSocketReceiveResult? _goodbye;

    /// What did not fit into the last reader's buffer.
    private Part? _rest;

    private LocalSocket(Channel<Part> incoming, Channel<Part> outgoing) => (_incoming, _outgoing) = (incoming, outgoing);

    public override WebSocketState State => _state;

    public override WebSocketCloseStatus? CloseStatus => _goodbye?.CloseStatus;

    public override string? CloseStatusDescription => _goodbye?.CloseStatusDescription;

    public override string? SubProtocol => null;

    public static (LocalSocket Client, LocalSocket Server) Pair()
    {
        Channel<Part> up = Channel.CreateUnbounded<Part>(), down = Channel.CreateUnbounded<Part>();
        return (new LocalSocket(down, up), new LocalSocket(up, down));
    }

    public override Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType messageType, bool endOfMessage, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (_state is not (WebSocketState.Open or WebSocketState.CloseReceived))
            throw new WebSocketException(WebSocketError.InvalidState, $"The socket is {_state}.");

        // Copied, because the caller may use its buffer again before the other end reads.
        return Send(buffer.ToArray(), new WebSocketReceiveResult(buffer.Count, messageType, endOfMessage));
    }

    public override async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancellationToken)
    {
        // As with every websocket, to stop waiting is to give the connection up.
        using var givingUp = cancellationToken.Register(Abort);
        // The rest of a cut part comes before anything new, or the bytes would get out of order.
        var part = _rest ?? await Next(cancellationToken);
        _rest = null;
        if (part.Result.MessageType == WebSocketMessageType.Close)
        {
            _goodbye = part.Result;
            // Whoever has already said goodbye is done now; otherwise this end may still send
            // until it answers.
            _state = _state == WebSocketState.CloseSent ? WebSocketState.Closed : WebSocketState.CloseReceived;
            return part.Result;
        }

        int count = Math.Min(buffer.Count, part.Bytes.Length);
        part.Bytes[..count].CopyTo(buffer);
        bool isWhole = count == part.Bytes.Length;
        if (!isWhole)
            _rest = part with { Bytes = part.Bytes[count..] };

        // The message ends only with the last piece of its last part: 10 bytes read into a buffer
        // of 4 give 4, 4 and 2, and only the 2 can carry the end.
        return new WebSocketReceiveResult(count, part.Result.MessageType, isWhole && part.Result.EndOfMessage);
    }

    /// Ends when the other end has said goodbye too.
    public override async Task CloseAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken)
    {
        await CloseOutputAsync(closeStatus, statusDescription, cancellationToken);
        var unheard = new byte[1024];
        // Data still on its way is read and dropped. If the other end's goodbye was received
        // earlier, the state is already Closed and nothing is awaited.
        while (_state == WebSocketState.CloseSent)
            await ReceiveAsync(unheard, cancellationToken);
    }

    public override Task CloseOutputAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken)
    {
        if (_state is not (WebSocketState.Open or WebSocketState.CloseReceived))
            return Task.CompletedTask;

        _state = _state == WebSocketState.CloseReceived ? WebSocketState.Closed : WebSocketState.CloseSent;
        return Send(default, new WebSocketReceiveResult(0, WebSocketMessageType.Close, true, closeStatus, statusDescription));
    }

    public override void Abort()
    {
        if (_state != WebSocketState.Closed)
            _state = WebSocketState.Aborted;

        // Completing both channels wakes readers at both ends, though parts already queued can
        // still be read. The other end may have completed them before, which TryComplete allows.
        _outgoing.Writer.TryComplete();
        _incoming.Writer.TryComplete();
    }

    public override void Dispose() => Abort();

    private async Task<Part> Next(CancellationToken token)
    {
        try
        {
            return await _incoming.Reader.ReadAsync(token);
        }
        catch (ChannelClosedException)
        {
            // Cancelling runs Abort, which closes the channel, so the wait may end this way too;
            // the caller should still see a cancellation, not a lost connection.
            token.ThrowIfCancellationRequested();
            Abort();
            throw new WebSocketException(WebSocketError.ConnectionClosedPrematurely);
        }
    }

    private Task Send(ReadOnlyMemory<byte> bytes, WebSocketReceiveResult result)
    {
        _outgoing.Writer.TryWrite(new Part(bytes, result));
        return Task.CompletedTask;
    }
}
