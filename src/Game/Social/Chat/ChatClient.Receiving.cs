/*
 * Turns the bytes that come in from the socket into events. HandleMessage checks and parses the
 * outer frame, Dispatch chooses by its type what the payload is read as, and Tell converts the
 * payload and passes it on. Acknowledgments take one more step through HandleAck, which separates
 * delivered history from answers to sent messages; a waiting Send listens for the latter. Trouble
 * with the outer frame can reach listeners as ErrorOccurred, while trouble inside Dispatch is only
 * logged.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

public sealed partial class ChatClient
{
    private static readonly JsonSerializer _reader = JsonSerializer.Create(_jsonSettings);

    public event EventHandler<MessageCreatedEventArgs>? MessageCreated;

    public event EventHandler<MessageUpdatedEventArgs>? MessageUpdated;

    public event EventHandler<MessageDeletedEventArgs>? MessageDeleted;

    public event EventHandler<HistoryReceivedEventArgs>? HistoryReceived;

    public event EventHandler<MessageAcknowledgedEventArgs>? MessageAcknowledged;

    public event EventHandler<RequestDeniedEventArgs>? RequestDenied;

    private void HandleMessage(byte[] bytes)
    {
        if (bytes.Length == 0)
        {
            RarodoLog.LogError(Tag, "Received empty message");
            return;
        }

        try
        {
            RarodoLog.Log(Tag, $"Received message bytes (first 10): {BitConverter.ToString(bytes, 0, Math.Min(10, bytes.Length))}");
            string text = Encoding.UTF8.GetString(bytes);
            // A cheap test before parsing: the text must begin and end with a brace exactly, so an
            // array or a frame followed by a line break is refused too.
            if (!text.StartsWith('{') || !text.EndsWith('}'))
            {
                RarodoLog.LogError(Tag, $"Received non-JSON message: {Discretion.HideInJson(Cut(text, 50))}");
                return;
            }

            RarodoLog.Log(Tag, $"Received: {Discretion.HideInJson(Cut(text, 200))}");
            var frame = JsonConvert.DeserializeObject<IncomingMessageWrapper>(text, _jsonSettings);
            if (frame == null)
                RarodoLog.LogError(Tag, "Received message with invalid format");
            else if (string.IsNullOrEmpty(frame.Type))
                RarodoLog.LogError(Tag, "Received message with missing type");
            else if (string.IsNullOrEmpty(frame.Channel))
                RarodoLog.LogError(Tag, "Received message with missing channel");
            else
                Dispatch(frame);
        }
        catch (JsonException e)
        {
            // Dispatch catches its own exceptions, so what arrives here comes from reading the
            // frame itself.
            RarodoLog.LogError(Tag, $"JSON Deserialization Error - {e.Message}");
            NotifyError("Message Parse Error", e.Message);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error handling received message - {e.Message}");
            NotifyError("Message Handling Error", e.Message);
        }
    }

    private void Dispatch(IncomingMessageWrapper frame)
    {
        // Kept in a local because the lambdas below put it into the event arguments; the payload
        // doesn't supply it.
        string channel = frame.Channel;
        try
        {
            // Lower case makes the match independent of how the server writes the type:
            // "Message_Created" finds the first case.
            switch (frame.Type.ToLowerInvariant())
            {
                case "message_created":
                    Tell<MessageContentPayload>(frame.Payload, message => MessageCreated?.Invoke(this, new(channel, message)));
                    break;
                case "message_updated":
                    Tell<MessageContentPayload>(frame.Payload, message => MessageUpdated?.Invoke(this, new(channel, message)));
                    break;
                case "message_deleted":
                    Tell<DeletedMessagePayload>(frame.Payload, message => MessageDeleted?.Invoke(this, new(channel, message)));
                    break;
                case "denied":
                    Tell<DeniedPayload>(frame.Payload, denial => RequestDenied?.Invoke(this, new(channel, denial)));
                    break;
                case "acked":
                    Tell<AckPayloadWrapper>(frame.Payload, ack => HandleAck(channel, ack));
                    break;
                default:
                    RarodoLog.Log(Tag, $"Received unhandled message type: {frame.Type}");
                    break;
            }
        }
        catch (Exception e)
        {
            // Exceptions from converting a payload end here, and so do those of listeners, so one
            // bad message doesn't stop the next from being handled.
            RarodoLog.LogError(Tag, $"Error processing message of type {frame.Type}: {e.Message}");
        }
    }

    private void HandleAck(string channel, AckPayloadWrapper ack)
    {
        // Delivered history doesn't raise MessageAcknowledged, so it doesn't answer a Send that
        // waits for its ack. Its payload lies one level deeper, inside the ack, and is unpacked by
        // a second Tell.
        if (ack.PayloadType.Equals("history_delivered", StringComparison.OrdinalIgnoreCase))
        {
            Tell<HistoryDeliveredPayload>(ack.Payload, history => HistoryReceived?.Invoke(this, new(channel, history)));
            return;
        }

        try
        {
            MessageAcknowledged?.Invoke(this, new(channel, ack));
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error invoking MessageAcknowledged: {e.Message}");
        }
    }

    /// <summary>
    /// A missing payload, or one that converts to null, is passed over without a word; a failed
    /// conversion throws to the caller.
    /// </summary>
    private static void Tell<T>(JObject? payload, Action<T> tell)
        where T : class
    {
        if (payload?.ToObject<T>(_reader) is { } content)
            tell(content);
    }

    /// <summary>
    /// The dots count towards the length: 60 characters cut to 50 leave the first 47 and "...". The
    /// length must be at least 3.
    /// </summary>
    private static string Cut(string text, int length) => text.Length > length ? $"{text[..(length - 3)]}..." : text;
}
