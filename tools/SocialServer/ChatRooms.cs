/*
 * Runs the chat over web sockets: Admits checks who comes, and Serve then reads one player's
 * frames until the connection ends. Each frame goes through Answer, which holds the server's lock,
 * to Take, which checks the channel and acts on the frame's type. Messages are kept per channel as
 * JSON objects, and help and claims change them in place. Outgoing text is queued in the guest,
 * and its Speak task writes it to the socket. Guests, their channels, the messages and the counter
 * are shared by all connections and touched only under server.One.
 */
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Scurry.SocialServer;

/// Where players talk: "team_7" is a team's channel, "player_otter" is where Otter alone hears news.
public sealed class ChatRooms(SocialServer server)
{
    public const string Path = "/chat_server/api/v1/ws/os";

    private static readonly TimeSpan _pause = TimeSpan.FromSeconds(20);

    private readonly List<Guest> _guests = [];
    private readonly Dictionary<string, List<JObject>> _messages = [];
    private int _count;

    /// Tests have their own.
    public TimeProvider Clock { get; set; } = TimeProvider.System;

    /// All frames that players sent, in the order in which they came.
    public List<JObject> Heard { get; } = [];

    /// The token says for which game and user somebody comes; the name must be that user's.
    public bool Admits(string? socialId, string? token, string? authorization)
    {
        if (token?.Split('.') is not [var header, var claims, var signature])
            return false;

        // The signature covers header and claims as they were sent, still encoded, so it is
        // checked before the claims are decoded.
        byte[] expected = HMACSHA256.HashData(Encoding.UTF8.GetBytes(server.Secret), Encoding.UTF8.GetBytes($"{header}.{claims}"));
        if (signature != System.Buffers.Text.Base64Url.EncodeToString(expected))
            return false;

        var claimed = JObject.Parse(Encoding.UTF8.GetString(System.Buffers.Text.Base64Url.DecodeFromChars(claims)));
        lock (server.One)
        {
            // A missing exp compares as null and fails. Of hashes sub into the social id and makes
            // the player if need be, so chat may come before any other request.
            return (string?)claimed["iss"] == server.GameId
                && (long?)claimed["exp"] > Clock.GetUtcNow().ToUnixTimeSeconds()
                && server.Players.Of((string?)claimed["sub"] ?? "").SocialId == socialId
                && authorization == $"Bearer {socialId}";
        }
    }

    /// Talks with one player until the connection ends.
    public async Task Serve(WebSocket socket, string socialId)
    {
        var guest = new Guest(socket, socialId);
        lock (server.One)
            _guests.Add(guest);

        // A web socket allows one send at a time, so all text goes through this one task, which
        // runs beside the loop below.
        var speaking = guest.Speak();
        try
        {
            while (await guest.Listen() is { } text)
            {
                // Looked at when a frame arrives, so a silent player stays connected.
                if (server.Mood == Mood.HangingUp)
                    break;

                // The wait is outside the lock and inside the loop, so it holds up this player
                // alone and keeps the frames in order.
                if (server.Mood == Mood.Slow)
                    await Task.Delay(_pause);

                Answer(guest, text);
            }
        }
        catch (WebSocketException)
        {
            // The player has gone without a goodbye.
        }
        finally
        {
            // The order matters: off the list first, so that Tell passes the guest by, then Leave
            // closes the queue, and only then can Speak finish. Awaiting it earlier could wait
            // forever on an open queue.
            lock (server.One)
                _guests.Remove(guest);

            guest.Leave();
            await speaking;
            socket.Abort();
        }
    }

    /// Everybody's connection breaks.
    public void Break()
    {
        // Leave only closes the queues. Each Speak sends what is left and aborts its socket, which
        // ends the receive in Serve; Serve then takes the guest off the list.
        lock (server.One)
            _guests.ForEach(static guest => guest.Leave());
    }

    /// Says something on a channel; returns the message's id.
    public string Post(string channel, Player sender, string kind, object content)
    {
        // Take comes here with the lock already held by Answer; the same thread may enter it
        // again.
        lock (server.One)
        {
            long now = Clock.GetUtcNow().ToUnixTimeMilliseconds();
            // One counter serves all channels. Padded to twelve digits, the first id is
            // 000000000001, so ids sort as text in the order of posting. The content lies under
            // its kind, where Join looks for it; only text goes under text_message.
            var message = JObject.FromObject(new
            {
                id = $"{++_count:D12}",
                sender = sender.SocialId,
                sender_name = sender.PlayerName,
                sender_profile_picture = sender.ProfilePicture,
                sender_status = sender.Status,
                sender_badge = sender.Badge,
                sender_level = sender.Level,
                payload_type = kind,
                payload = new Dictionary<string, object> { [kind == "text" ? "text_message" : kind] = content },
                created_at = now,
                updated_at = now,
                version = 1,
            });
            On(channel).Add(message);
            Tell(channel, "message_created", message);
            return (string)message["id"]!;
        }
    }

    private void Answer(Guest guest, string text)
    {
        lock (server.One)
        {
            if (server.Mood == Mood.Confused)
            {
                guest.Say("<html>Squeak?</html>");
                return;
            }

            var frame = JObject.Parse(text);
            // Recorded before mood and channel are judged, so denied frames are here too.
            Heard.Add(frame);
            string id = (string?)frame["id"] ?? "";
            string channel = (string?)frame["channel"] ?? "";
            try
            {
                if (server.Mood == Mood.Failing)
                    throw new Refusal(500, "The server is ill");

                string type = (string?)frame["type"] ?? "";
                // Find makes no player, so the guest must be known already, as Admits sees to.
                Take(guest, id, type, channel, new(server.Players.Find(guest.SocialId), (JObject)frame["payload"]!, ""));
            }
            catch (Refusal refusal)
            {
                guest.Say("denied", channel, new { reason = refusal.Message, source_event_id = id });
            }
        }
    }

    /// <summary>
    /// Cases that break share the ack at the end; connect gets none and history carries its own. A
    /// Refusal skips the ack, and Answer turns it into a denied frame. Post and Update tell the
    /// channel first, so a sender connected to it hears of the message before the ack.
    /// </summary>
    private void Take(Guest guest, string id, string type, string channel, Question frame)
    {
        if (!IsOpenTo(guest, channel))
            throw new Refusal(403, "This channel is somebody else's");

        switch (type)
        {
            case "connect":
                guest.Channels.Add(channel);
                return;
            case "history_requested":
                guest.Say("acked", channel, new { payload_type = "history_delivered", payload = History(channel, frame), source_event_id = id });
                return;
            case "new_message":
                Post(channel, frame.Asker, "text", frame.Text("body"));
                break;
            case "request_help":
                Post(channel, frame.Asker, "help_request", new { requested = frame.Number("requested"), received = 0, senders = Array.Empty<string>() });
                break;
            case "grant_reward":
                Post(channel, frame.Asker, "reward", new { reward_id = (string?)frame.Body["reward_id"], max_receiver = frame.Number("max_receiver"), receivers = Array.Empty<string>() });
                break;
            case "send_help":
                var help = Join(channel, frame, "help_request", "senders", "requested");
                // Counted before Update sends the message: with two names among the senders,
                // received is 2.
                help["received"] = ((JArray)help["senders"]!).Count;
                Update(channel, frame);
                break;
            case "claim_reward":
                Join(channel, frame, "reward", "receivers", "max_receiver");
                Update(channel, frame);
                break;
            default:
                throw new Refusal(400, $"Nobody knows what {type} means");
        }

        guest.Say("acked", channel, new { payload_type = type, source_event_id = id });
    }

    /// <summary>
    /// Asked anew for each frame and each delivery, so somebody who leaves a team hears no more
    /// from it, though its channel is still in Guest.Channels.
    /// </summary>
    private bool IsOpenTo(Guest guest, string channel) =>
        channel == $"player_{guest.SocialId}" || (server.Players.Find(guest.SocialId).Team is { } team && channel == $"team_{team.TeamId}");

    /// <summary>
    /// Gives the newest messages before from_message_id, oldest first. With ids 1 to 10, from 8 and
    /// a limit of 3, older holds 1 to 7 and the answer is 5, 6 and 7, with has_more true. An id
    /// that is not found counts from the end of the channel.
    /// </summary>
    private object History(string channel, Question frame)
    {
        var all = On(channel);
        int end = all.FindIndex(message => (string?)message["id"] == frame.Text("from_message_id"));
        var older = all.Take(end < 0 ? all.Count : end).ToList();
        int count = Math.Clamp(frame.Number("limit"), 0, older.Count);
        return new { messages = older[^count..], has_more = older.Count > count };
    }

    /// Once for each player, as long as there is room.
    private JObject Join(string channel, Question frame, string kind, string names, string most)
    {
        // This is the stored message's own content, so the name added below stays, and the caller
        // needs only Update to make it known. With a maximum of 5 the sixth player is refused.
        var content = (JObject?)Target(channel, frame)["payload"]![kind] ?? throw new Refusal(400, "That is something else");
        var joined = (JArray)content[names]!;
        if (joined.Count >= (int)content[most]! || joined.Any(name => (string?)name == frame.Asker.SocialId))
            throw new Refusal(409, "Too late");

        joined.Add(frame.Asker.SocialId);
        return content;
    }

    /// <summary>
    /// Call it after the content has changed, since the whole message is sent as it stands. The
    /// first change takes the version from 1 to 2.
    /// </summary>
    private void Update(string channel, Question frame)
    {
        var message = Target(channel, frame);
        message["updated_at"] = Clock.GetUtcNow().ToUnixTimeMilliseconds();
        message["version"] = (int)message["version"]! + 1;
        Tell(channel, "message_updated", message);
    }

    private JObject Target(string channel, Question frame) =>
        On(channel).Find(message => (string?)message["id"] == frame.Text("target_message_id")) ?? throw new Refusal(404, "There is no such message");

    private List<JObject> On(string channel) => _messages.TryGetValue(channel, out var messages) ? messages : _messages[channel] = [];

    /// <summary>
    /// Only queues text, so a slow socket holds up nobody while the lock is held.
    /// </summary>
    private void Tell(string channel, string type, object payload)
    {
        foreach (var guest in _guests.Where(guest => guest.Channels.Contains(channel) && IsOpenTo(guest, channel)))
            guest.Say(type, channel, payload);
    }

    private sealed class Guest(WebSocket socket, string socialId)
    {
        /// <summary>
        /// Without a bound, TryWrite fails only once Leave has closed the queue; later words are
        /// dropped.
        /// </summary>
        private readonly Channel<string> _words = Channel.CreateUnbounded<string>();

        public string SocialId => socialId;

        public HashSet<string> Channels { get; } = [];

        public void Say(string text) => _words.Writer.TryWrite(text);

        /// <summary>
        /// Serialised at once, so a message that changes later leaves the queued text as it was.
        /// </summary>
        public void Say(string type, string channel, object payload) =>
            Say(JsonConvert.SerializeObject(new { id = Guid.NewGuid(), type, channel, payload }));

        public void Leave() => _words.Writer.TryComplete();

        public async Task Speak()
        {
            try
            {
                // Ends when the queue is closed and empty, so words said before Leave still go
                // out.
                while (await _words.Reader.WaitToReadAsync())
                    await socket.SendAsync(Encoding.UTF8.GetBytes(await _words.Reader.ReadAsync()), WebSocketMessageType.Text, endOfMessage: true, default);
            }
            catch (WebSocketException)
            {
                // Nobody listens any more.
            }

            socket.Abort();
        }

        /// Null when the player says goodbye.
        public async Task<string?> Listen()
        {
            var part = new byte[4096];
            using var message = new MemoryStream();
            while (true)
            {
                var received = await socket.ReceiveAsync(part, default);
                if (received.MessageType == WebSocketMessageType.Close)
                {
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
                    return null;
                }

                // Gathered as bytes and decoded once at the end, since a character of several
                // bytes may be split between two parts.
                message.Write(part, 0, received.Count);
                if (received.EndOfMessage)
                    return Encoding.UTF8.GetString(message.ToArray());
            }
        }
    }
}
