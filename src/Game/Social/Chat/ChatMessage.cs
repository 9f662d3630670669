namespace Scurry.Game.RarodoSocial.Chat;

public enum ChatMessageType
{
    TEXT = 0,
    HELP = 1,
    REWARD = 2,
    JOIN_REQUEST = 3,
    JOIN_ACCEPT = 4,
    TEAM_UPDATES = 5,
    JOIN_REJECT = 6,
    KICK = 7,
    MEMBER_LEFT = 8,
    MEMBER_ROLE_UPDATED = 9,
}

/// Something to show in a team's chat.
public abstract class ChatMessage(ChatMessageType type)
{
    /// Grows with time: messages are sorted by it.
    public string ID = "";

    public string? Channel;
    public TeamMember? Sender;
    public readonly ChatMessageType Type = type;

    /// The server's time, or this machine's ticks for join requests: not to be compared.
    public long CreatedAt;
    public long UpdatedAt;
}

public sealed class TextMessage() : ChatMessage(ChatMessageType.TEXT)
{
    public string Text = "";
}

/// Somebody asks the team for help.
public sealed class HelpMessage(int requestedAmount) : ChatMessage(ChatMessageType.HELP)
{
    public int Max = requestedAmount;
    public int Received;
    public List<string> Senders = [];
    public bool IsHelpedByMe;

    public void Help() => IsHelpedByMe = true;
}

/// A present for the first of the team who take it.
public sealed class RewardMessage() : ChatMessage(ChatMessageType.REWARD)
{
    public string RewardId = "";
    public int MaxReceiver;
    public List<string> Receivers = [];
    public bool IsClaimedByMe;

    public void Claim() => IsClaimedByMe = true;
}

public sealed class JoinRequestMessage() : ChatMessage(ChatMessageType.JOIN_REQUEST)
{
    public string RequestingSocialId = "";
    public string RequestingPlayerName = "";
    public string RequestingProfilePicture = "";
}

/// One member did something to another.
public abstract class MemberMessage(ChatMessageType type, TargetData data) : ChatMessage(type)
{
    public string SocialId = data.SocialId;
    public string PlayerName = data.PlayerName;
    public string ProfilePicture = data.ProfilePicture;
    public string TargetSocialId = data.TargetSocialId;
    public string TargetPlayerName = data.TargetPlayerName;
    public string TargetProfilePicture = data.TargetProfilePicture;
}

public sealed class JoinAcceptMessage(JoinAcceptData data) : MemberMessage(ChatMessageType.JOIN_ACCEPT, data)
{
    /// The team is open: nobody had to agree.
    public bool AutoAccepted => string.IsNullOrEmpty(SocialId);
}

public sealed class JoinRejectMessage(JoinRejectData data) : MemberMessage(ChatMessageType.JOIN_REJECT, data);

public sealed class KickMessage(KickData data) : MemberMessage(ChatMessageType.KICK, data);

public sealed class MemberLeftMessage(MemberLeftData data) : ChatMessage(ChatMessageType.MEMBER_LEFT)
{
    public string SocialId = data.SocialId;
    public string PlayerName = data.PlayerName;
    public string ProfilePicture = data.ProfilePicture;
    public string TeamId = data.TeamId;
}

public sealed class MemberRoleUpdatedMessage(MemberRoleUpdatedData data) : MemberMessage(ChatMessageType.MEMBER_ROLE_UPDATED, data)
{
    public string TeamId = data.TeamId;

    /// Numbers of TeamMemberRole.
    public int OldRole = data.OldRole;
    public int NewRole = data.NewRole;
}
