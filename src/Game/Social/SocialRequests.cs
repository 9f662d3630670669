using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Asks for the own profile or, by the address, for somebody else's.
public sealed class PlayerRequest : SocialBaseData;

/// What a player can choose.
public sealed class PlayerUpdateRequest(Player player) : SocialBaseData
{
    public string playerName = player.playerName;
    public string profilePicture = player.profilePicture;
    public string content = player.content;
    public int status = player.status;
    public int badge = player.badge;
    public long level = player.level;
}
