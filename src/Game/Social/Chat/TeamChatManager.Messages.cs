/*
 * Keeps the local list of a team channel's messages in step with the created, updated and deleted
 * events of the chat client. The three event handlers run their work through Handle, which drops
 * news of other channels and logs exceptions. ConvertPayloadToChatMessage turns a payload into a
 * typed message, or into null when the handler has nothing to show. Join requests in created
 * events are not added directly but lead to RefreshJoinRequestsAsync. The helped and claimed ID
 * sets are filled when the player answers a message and read again at each conversion, so the
 * marks survive a message being replaced.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

public sealed partial class TeamChatManager
{
    private readonly List<ChatMessage> _messages = [];

    /// Outlive what the server says about a message.
    private readonly HashSet<string> _helpedMessageIds = [];
    /// <summary>
    /// Gets an ID once the server has acknowledged the claim, so a RewardMessage built later from
    /// that payload ID starts out as claimed.
    /// </summary>
    private readonly HashSet<string> _claimedMessageIds = [];

    /// In the order in which they were written, join requests last.
    public IReadOnlyList<ChatMessage> Messages => _messages;

    /// <summary>
    /// Raised after the message has its place in the list; join requests do not raise it.
    /// </summary>
    public Signal<ChatMessage> OnNewMessage { get; } = new();

    public Signal<ChatMessage> OnMessageUpdate { get; } = new();

    /// <summary>
    /// Raised after the removal, so a listener no longer finds the message in Messages.
    /// </summary>
    public Signal<ChatMessage> OnMessageDelete { get; } = new();

    private void HandleMessageCreated(object? sender, MessageCreatedEventArgs news) => Handle(news.ChannelId, "created", () =>
    {
        var message = ConvertPayloadToChatMessage(news.Message);
        // News of an ID that is already listed is dropped whole, so neither the signals nor the
        // team events below are raised for it again.
        if (message == null || _messages.Exists(known => known.ID == message.ID))
            return;

        if (message is not JoinRequestMessage)
        {
            _messages.Add(message);
            SortJoinRequests();
            OnNewMessage.Raise(message);
        }

        // Those who want to join are shown as the team's list has them.
        if (message is JoinRequestMessage or JoinAcceptMessage or JoinRejectMessage)
            RefreshJoinRequestsAsync().Forget();

        switch (message)
        {
            // The player's own acceptance matches no case here, so it is listed as a message but
            // not announced as another member who joined.
            case JoinAcceptMessage accepted when accepted.TargetSocialId != _socialId:
                TeamService.OnMemberJoined.Raise(accepted);
                break;
            case MemberLeftMessage left:
                TeamService.OnMemberLeft.Raise(left);
                break;
            case MemberRoleUpdatedMessage updated:
                TeamService.OnMemberRoleUpdated.Raise(updated);
                break;
        }
    });

    private void HandleMessageUpdated(object? sender, MessageUpdatedEventArgs news) => Handle(news.ChannelId, "updated", () =>
    {
        RarodoLog.Log(_channelId, $"Message updated: {news.Message.Id}");
        if (ConvertPayloadToChatMessage(news.Message) is not { } message)
            return;

        // An index of -1 means the message was not listed yet; such an update adds it instead of
        // being dropped.
        int known = _messages.FindIndex(known => known.ID == message.ID);
        if (known >= 0)
        {
            // The object itself is exchanged, so a reference taken from the list earlier keeps
            // showing the old content.
            _messages[known] = message;
        }
        else
        {
            _messages.Add(message);
            _messages.Sort(static (a, b) => string.CompareOrdinal(a.ID, b.ID));
        }

        // Kinds outside both branches, such as KickMessage, change in the list without a signal.
        if (message is JoinRequestMessage)
            RefreshJoinRequestsAsync().Forget();
        else if (message is TextMessage or HelpMessage or RewardMessage or JoinAcceptMessage or JoinRejectMessage)
            OnMessageUpdate.Raise(message);
    });

    private void HandleMessageDeleted(object? sender, MessageDeletedEventArgs news) => Handle(news.ChannelId, "deleted", () =>
    {
        RarodoLog.Log(_channelId, $"Message deleted: {news.DeletionInfo.Id}");
        // The deletion of an unknown ID does nothing and raises nothing.
        if (_messages.Find(message => message.ID == news.DeletionInfo.Id) is { } message)
            Remove(message);
    });

    /// <summary>
    /// An exception in the answer ends here as a log line, but what the answer had changed by then
    /// stays changed. Refreshes it started are not awaited, so their failures do not arrive here.
    /// </summary>
    private void Handle(string channel, string what, Action answer)
    {
        if (channel != _channelId)
            return;

        try
        {
            answer();
        }
        catch (Exception e)
        {
            RarodoLog.LogError(_channelId, $"Error handling message {what}: {e.Message}");
        }
    }

    private void Remove(ChatMessage message)
    {
        _messages.Remove(message);
        OnMessageDelete.Raise(message);
    }

    /// <summary>
    /// Requests go behind everything else, and within each group the IDs are compared as text: a
    /// request "a" with messages "c" and "b" gives b, c, a. The order of writing therefore depends
    /// on IDs that sort that way character by character.
    /// </summary>
    private void SortJoinRequests() => _messages.Sort(static (a, b) =>
        (a is JoinRequestMessage, b is JoinRequestMessage) switch
        {
            (false, true) => -1,
            (true, false) => 1,
            _ => string.CompareOrdinal(a.ID, b.ID),
        });

    /// Null for what this game cannot show.
    private ChatMessage? ConvertPayloadToChatMessage(MessageContentPayload payload)
    {
        var content = payload.SpecificPayload ?? new MessagePayload();
        // The type and its matching content must both be there: "Reward" in any casing with a
        // reward inside becomes a RewardMessage, while "reward" without one becomes null.
        ChatMessage? message = payload.PayloadType.ToLowerInvariant() switch
        {
            "text" when content.TextMessage is { } text => new TextMessage { Text = text },
            "help_request" when content.HelpRequest is { } help => new HelpMessage(help.Requested)
            {
                Received = help.Received,
                Senders = help.Senders ?? [],
                IsHelpedByMe = _helpedMessageIds.Contains(payload.Id),
            },
            "reward" when content.Reward is { } reward => new RewardMessage
            {
                RewardId = reward.RewardId,
                MaxReceiver = reward.MaxReceiver,
                Receivers = reward.Receivers ?? [],
                IsClaimedByMe = _claimedMessageIds.Contains(payload.Id),
            },
            "join_request" when content.JoinRequest is { } request => new JoinRequestMessage
            {
                RequestingSocialId = request.SocialId,
                RequestingPlayerName = request.PlayerName,
                RequestingProfilePicture = request.ProfilePicture,
            },
            "join_accept" when content.JoinAccept is { } accepted => new JoinAcceptMessage(accepted),
            "join_reject" when content.JoinReject is { } rejected => new JoinRejectMessage(rejected),
            "kick" when content.Kick is { } kick => new KickMessage(kick),
            "member_left" when content.MemberLeft is { } left => new MemberLeftMessage(left),
            "member_role_updated" when content.MemberRoleUpdated is { } updated => new MemberRoleUpdatedMessage(updated),
            _ => null,
        };
        if (message == null)
            return null;

        message.ID = payload.Id;
        message.Channel = _channelId;
        message.CreatedAt = payload.CreatedAt;
        message.UpdatedAt = payload.UpdatedAt;
        // The two admin IDs serve as their own names, whatever name was sent along; other senders
        // without a name become "Unknown".
        message.Sender = new TeamMember
        {
            id = payload.SenderId,
            name = payload.SenderId is "dashboard-admin" or "system-admin" ? payload.SenderId
                : string.IsNullOrEmpty(payload.SenderName) ? "Unknown"
                : payload.SenderName,
            profilePicture = payload.SenderProfilePicture,
        };
        return message;
    }
}
