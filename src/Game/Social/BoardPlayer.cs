/*
 * Holds the data of one board row and of its optional team, in plain fields that start out empty
 * or zero.
 */
namespace Scurry.Game.RarodoSocial;

/// One row of a leaderboard or a tournament.
public sealed class BoardPlayer : SocialRecord
{
    public string playerName = "";
    public string country = "";
    public string socialId = "";
    public string profilePicture = "";
    public int status;
    public int badge;
    public int score;
    public int serverId;
    public TeamInfo? teamInfo;

    /// <summary>
    /// Without a team each call makes a new empty one and doesn't store it, so changes made to that
    /// one don't reach the row.
    /// </summary>
    public TeamInfo GetTeamInfo() => teamInfo ?? new TeamInfo();

    /// <summary>
    /// The copy is shallow: both rows then share one TeamInfo object, and a change to its fields
    /// shows in both.
    /// </summary>
    public BoardPlayer Clone() => (BoardPlayer)MemberwiseClone();

    /// Score and team stay.
    public void FillBaseData(Player player) =>
        (playerName, profilePicture, status, socialId, country, badge, serverId) =
        (player.playerName, player.profilePicture, player.status, player.socialId, player.country, player.badge, player.serverId);
}

public sealed class TeamInfo : SocialRecord
{
    public string teamId = "";
    public string teamName = "";
}
