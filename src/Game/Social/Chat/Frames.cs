using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Scurry.Game.RarodoSocial.Chat;

/// What the chat server says. The type tells what to read the payload as.
public sealed class IncomingMessageWrapper : SocialRecord
{
    public string Id = "";
    public string Type = "";
    public string Channel = "";
    public JObject? Payload;
}

/// The server has taken what was sent, or brings the history that was asked for.
public sealed class AckPayloadWrapper : SocialRecord
{
    public string PayloadType = "";
    public JObject? Payload;

    /// The id of the frame that is answered.
    public string SourceEventId = "";
}

public sealed class HistoryDeliveredPayload : SocialRecord
{
    public List<MessageContentPayload>? Messages = [];
    public bool HasMore;
}

public sealed class DeletedMessagePayload : SocialRecord
{
    public string Id = "";
}

public sealed class DeniedPayload : SocialRecord
{
    public string Reason = "";
    public string SourceEventId = "";
}

/// One message as the server keeps it.
public sealed class MessageContentPayload : SocialRecord
{
    public string Id = "";

    [JsonProperty("sender")]
    public string SenderId = "";

    public string SenderName = "";
    public string SenderProfilePicture = "";
    public int SenderStatus;
    public int SenderBadge;
    public int SenderLevel;

    /// Names the member of SpecificPayload that is filled.
    public string PayloadType = "";

    [JsonProperty("payload")]
    public MessagePayload? SpecificPayload;

    public long CreatedAt;
    public long UpdatedAt;
    public long Version;
    public long? DeletedAt;
}

public sealed class MessagePayload : SocialRecord
{
    public string? TextMessage;
    public HelpRequestData? HelpRequest;
    public RewardData? Reward;
    public JoinRequestData? JoinRequest;
    public JoinAcceptData? JoinAccept;
    public JoinRejectData? JoinReject;
    public KickData? Kick;
    public MemberLeftData? MemberLeft;
    public MemberRoleUpdatedData? MemberRoleUpdated;
}

public sealed class HelpRequestData : SocialRecord
{
    public int Requested;
    public int Received;
    public List<string>? Senders;
}

public sealed class RewardData : SocialRecord
{
    public string RewardId = "";
    public int MaxReceiver;
    public List<string>? Receivers;
}

/// Who did something.
public abstract class ActorData : SocialRecord
{
    public string SocialId = "";
    public string PlayerName = "";
    public string ProfilePicture = "";
}

/// And to whom.
public abstract class TargetData : ActorData
{
    public string TargetSocialId = "";
    public string TargetPlayerName = "";
    public string TargetProfilePicture = "";
}

public sealed class JoinRequestData : ActorData;

public sealed class JoinAcceptData : TargetData;

public sealed class JoinRejectData : TargetData;

public sealed class KickData : TargetData;

public sealed class MemberLeftData : ActorData
{
    public string TeamId = "";
}

public sealed class MemberRoleUpdatedData : TargetData
{
    public string TeamId = "";
    public int OldRole;
    public int NewRole;
}
