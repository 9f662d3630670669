/*
 * Carries the chat client's news to its listeners, one record for each kind of event. Those that
 * name a channel let a listener drop what is meant for another, as PersonalNotificationManager
 * does with its player's channel and TeamChatManager with its team's.
 */
namespace Scurry.Game.RarodoSocial.Chat;

/// The reason is empty when the connection has come.
public sealed record ConnectionStatusEventArgs(bool IsConnected, string Reason);

public sealed record ErrorEventArgs(string Title, string Message);

public sealed record MessageCreatedEventArgs(string ChannelId, MessageContentPayload Message);

public sealed record MessageUpdatedEventArgs(string ChannelId, MessageContentPayload Message);

public sealed record MessageDeletedEventArgs(string ChannelId, DeletedMessagePayload DeletionInfo);

public sealed record HistoryReceivedEventArgs(string ChannelId, HistoryDeliveredPayload History);

public sealed record MessageAcknowledgedEventArgs(string ChannelId, AckPayloadWrapper AckInfo);

public sealed record RequestDeniedEventArgs(string ChannelId, DeniedPayload DenialInfo);
