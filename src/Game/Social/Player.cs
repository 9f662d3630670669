namespace Scurry.Game.RarodoSocial;

/// A player's profile, as others see it.
public sealed class Player : SocialRecord
{
    public string playerName = "";
    public string country = "";

    /// The player's name on the server. Empty before the server has given one.
    public string socialId = "";

    /// The numbers of a face and a frame, "7-3". Empty for somebody who has never chosen.
    public string profilePicture = "";
    public string content = "";
    public int status;
    public int badge;
    public long level;
    public int serverId;
    public TeamResponse? team;
    public MemberStat[]? stats;

    public long GetStatValue(string? statMetaId) =>
        string.IsNullOrEmpty(statMetaId) ? 0 : stats?.FirstOrDefault(stat => stat?.StatMetaId == statMetaId)?.Value ?? 0;

    public Task UpdateStatAsync(string statMetaId, StatOp op, long val) => TeamService.UpdatePlayerStatAsync(statMetaId, op, val);

    /// Team and stats are shared.
    public Player Clone() => (Player)MemberwiseClone();

    /// Takes over what a player can choose.
    internal void Edit(Player chosen) =>
        (playerName, profilePicture, content, status, badge, level) =
        (chosen.playerName, chosen.profilePicture, chosen.content, chosen.status, chosen.badge, chosen.level);

    /// A name and a face that somebody has chosen outlive a server that knows of none. True when it was so.
    internal bool KeepChoice(Player chosen)
    {
        var known = (playerName, profilePicture);
        playerName = playerName.Length > 0 ? playerName : chosen.playerName;
        profilePicture = profilePicture.Length > 0 ? profilePicture : chosen.profilePicture;
        return known != (playerName, profilePicture);
    }
}
