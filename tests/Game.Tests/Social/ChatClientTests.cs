/*
 * Plays the server by hand against the game's chat client. The constructor catches the server's
 * end of the socket, writes each event of the client as a line into one list, and takes the
 * opening frame off the line. A test then sends raw frames with Say, or reads what the game sent
 * with Receive, and compares the list. Both helpers let the game run, for the client handles
 * nothing while its loop stands still.
 */
using System.Net.WebSockets;
using System.Text;
using Newtonsoft.Json.Linq;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.Tests.Social;

/// The game's end of the line, against a server that says what the test wants.
public sealed class ChatClientTests : IDisposable
{
    private readonly ChatGame _game = new();
    private readonly List<string> _heard = [];
    /// <summary>
    /// Set by the callback during Connect, so connecting again replaces it with the socket of the
    /// new line.
    /// </summary>
    private LocalSocket _server = null!;

    public ChatClientTests()
    {
        _game.Answering = server => _server = server;
        _game.Connect();
        var chat = _game.Chat;
        chat.MessageCreated += (_, news) => _heard.Add($"created {news.ChannelId} {news.Message.SenderId}: {news.Message.SpecificPayload?.TextMessage}, deleted {news.Message.DeletedAt}");
        chat.MessageDeleted += (_, news) => _heard.Add($"deleted {news.DeletionInfo.Id}");
        chat.HistoryReceived += (_, news) => _heard.Add($"history of {news.History.Messages?.Count}, more: {news.History.HasMore}");
        chat.MessageAcknowledged += (_, news) => _heard.Add($"acked {news.AckInfo.SourceEventId}");
        chat.RequestDenied += (_, news) => _heard.Add($"denied {news.DenialInfo.Reason}");
        chat.ErrorOccurred += (_, error) => _heard.Add(error.Title);
        chat.ConnectionStatusChanged += (_, status) => _heard.Add($"{status.IsConnected} {status.Reason}");
        // Takes away the frame that the game sends on connecting, so that the next Receive gets
        // what the test itself caused.
        Receive();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A null in news means that no event is raised, and no error means that nothing is logged as
    /// one. The type is read without regard to case, and a text that looks like a date stays as it
    /// was written. An "acked" frame is a history or a plain acknowledgment, depending on its
    /// payload_type. An unknown type or a null payload is dropped in silence.
    /// </summary>
    [Theory]
    [InlineData("""{"type":"MESSAGE_created","channel":"team_7","more":1,"payload":{"sender":"otter","new":[],"deleted_at":null,"payload":{"text_message":"2026-01-05T10:00:00Z"}}}""", "created team_7 otter: 2026-01-05T10:00:00Z, deleted ")]
    [InlineData("""{"type":"message_deleted","channel":"team_7","payload":{"id":"5"}}""", "deleted 5")]
    [InlineData("""{"type":"acked","channel":"team_7","payload":{"payload_type":"History_Delivered","payload":{"messages":[{},{}],"has_more":true}}}""", "history of 2, more: True")]
    [InlineData("""{"type":"acked","channel":"team_7","payload":{"payload_type":null,"source_event_id":"8"}}""", "acked 8")]
    [InlineData("""{"type":"denied","channel":"team_7","payload":{"reason":"No"}}""", "denied No")]
    [InlineData("""{"type":"denied","channel":"team_7","payload":null}""", null)]
    [InlineData("""{"type":"dance","channel":"team_7","payload":{}}""", null)]
    [InlineData("{}", null, "missing type")]
    [InlineData("""{"type":"denied"}""", null, "missing channel")]
    [InlineData("[1]", null, "non-JSON message: [1]")]
    [InlineData("", null, "Received empty message")]
    [InlineData("""{"type":"denied","channel":"team_7","payload":[1]}""", "Message Parse Error", "Error")]
    [InlineData("""{"type":"message_created","channel":"team_7","payload":{"version":"old"}}""", null, "Error processing message of type message_created")]
    public void FramesAreUnderstoodOrLeftOut(string frame, string? news, string? error = null)
    {
        if (error != null)
            _game.ExpectError(error);

        Say(frame);
        Assert.Equal(news == null ? [] : [news], _heard);
        Assert.Equal(error != null, _game.LogLines.Any(static line => line.Level == LogLevel.Error));
        // Whatever the frame was, it must not cost the player the connection.
        Assert.Equal(Game.RarodoSocial.Chat.WebSocketState.Open, _game.Chat.ConnectionState);
    }

    [Fact]
    public void AMessageInPartsIsOne()
    {
        // The frame has 57 bytes before the first letter, and each letter takes two. Both cuts, at
        // 8192 and 16384, therefore fall inside a letter, and decoding the parts one by one would
        // spoil it. The last part has 100 bytes.
        string reason = new('é', 8212);
        byte[] bytes = Encoding.UTF8.GetBytes($$$"""{"type":"denied","channel":"team_7","payload":{"reason":"{{{reason}}}"}}""");
        _server.SendAsync(bytes[..8192], WebSocketMessageType.Text, false, default);
        _server.SendAsync(bytes[8192..16384], WebSocketMessageType.Text, false, default);
        _game.Driver.Wait(0.1f);
        Assert.Empty(_heard);

        _server.SendAsync(bytes[16384..], WebSocketMessageType.Text, true, default);
        _game.Driver.Wait(0.1f);
        Assert.Equal([$"denied {reason}"], _heard);
    }

    [Fact]
    public void AnEndlessMessageEndsTheLine()
    {
        // Five parts of one MiB, none marked as the last. The client must give up by itself, as it
        // would otherwise gather bytes without end.
        for (int i = 0; i < 5; i++)
            _server.SendAsync(new byte[1 << 20], WebSocketMessageType.Text, false, default);

        _game.Driver.Wait(0.5f);
        Assert.Equal(["False MessageTooBig"], _heard);
    }

    [Fact]
    public void AServerThatNeverPausesLeavesTimeForTheGame()
    {
        for (int i = 0; i < 1000; i++)
            _server.SendAsync("""{"type":"denied","channel":"team_7","payload":{}}"""u8.ToArray(), WebSocketMessageType.Text, true, default);

        // After two frames some messages have arrived but not the whole thousand, so the reading
        // is spread over the game's frames. The two seconds below are enough for the rest, and
        // none is lost.
        _game.Driver.Wait(2 * Driver.FrameLength);
        Assert.InRange(_heard.Count, 1, 999);
        _game.Driver.Wait(2);
        Assert.Equal(1000, _heard.Count);
    }

    [Fact]
    public void OnlyItsOwnAnswerEndsTheWait()
    {
        var first = _game.Chat.SendMessageAsync("team_7", "grant_reward", new { max_receiver = 3, reward_id = (string?)null }, waitForAck: true);
        var second = _game.Chat.SendMessageAsync("team_7", "new_message", new { body = "é" }, waitForAck: true);
        string text = Receive();
        string id = (string)JObject.Parse(text)["id"]!;
        // The null reward_id is left out of the payload, not sent as null.
        Assert.Equal($$$"""{"id":"{{{id}}}","type":"grant_reward","channel":"team_7","payload":{"max_receiver":3}}""", text);
        Assert.True(Guid.TryParseExact(id, "D", out _));
        Assert.EndsWith("""{"body":"é"}}""", Receive());

        // The id is right but the channel is not, so the first message goes on waiting.
        Say($$$"""{"type":"acked","channel":"team_8","payload":{"source_event_id":"{{{id}}}"}}""");
        Assert.False(first.IsCompleted);
        Say($$$"""{"type":"acked","channel":"team_7","payload":{"source_event_id":"{{{id}}}"}}""");
        Assert.Equal(id, first.Result?.SourceEventId);

        // The other one is never answered.
        _game.ExpectError("for message ID");
        // The two calls of Say took about 0.2 seconds, so the second message has now waited some
        // 9.7 seconds. One more second takes it past its limit of about ten.
        _game.Driver.Wait(9.5f);
        Assert.False(second.IsCompleted);
        _game.Driver.Wait(1);
        Assert.Equal("Server acknowledgment timed out", Assert.IsType<TimeoutException>(second.Exception?.InnerException).Message);
    }

    [Fact]
    public void BothEndsSayGoodbye()
    {
        var leaving = _game.Chat.DisconnectAsync();
        var part = _server.ReceiveAsync(new byte[10], default);
        _game.Driver.Wait(0.1f);
        Assert.Equal((WebSocketMessageType.Close, WebSocketCloseStatus.NormalClosure), (part.Result.MessageType, part.Result.CloseStatus));
        // The game has sent its close frame but waits for the server's, so leaving is not done
        // until both have spoken.
        Assert.False(leaving.IsCompleted);
        _server.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        _game.Driver.Wait(0.1f);
        Assert.True(leaving.IsCompletedSuccessfully);
        // Leaving by one's own wish raises no event, unlike the server's goodbye further down.
        Assert.Empty(_heard);
        Assert.Equal(System.Net.WebSockets.WebSocketState.Closed, _server.State);

        // The handlers from the constructor still report after this, so they need not be added
        // again. The list is cleared because connecting may have written to it.
        _game.Connect();
        _heard.Clear();
        Receive();
        _server.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
        _game.Driver.Wait(0.1f);
        Assert.Equal(["False NormalClosure"], _heard);
        Assert.Equal(System.Net.WebSockets.WebSocketState.Closed, _server.State);
    }

    private void Say(string text)
    {
        _server.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);
        _game.Driver.Wait(0.1f);
    }

    /// <summary>
    /// Reads once, up to 1000 bytes, so a longer message would come back cut. It fails the test
    /// when nothing arrives within the 20 seconds that Finish allows.
    /// </summary>
    private string Receive()
    {
        var part = new byte[1000];
        return Encoding.UTF8.GetString(part, 0, _game.Finish(_server.ReceiveAsync(part, default)).Count);
    }
}
