using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

// For those who talk to the leaderboard services themselves: the game knows the numbers of its boards.

public enum LeaderboardType
{
    Global,
    Local,
}

public sealed class LeaderboardConfigRequest : SocialBaseData;

public sealed class LeaderboardConfigResponse : SocialRecord
{
    public int globalLeaderboardId;
}

/// A row without its player's country and badge.
public sealed class LeaderboardResponse : TournamentResponse;
