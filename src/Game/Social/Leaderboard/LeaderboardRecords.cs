using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// The best of the world, and those of one country.
public sealed class LeaderboardContainer : SocialRecord
{
    public string? country;
    public LeaderboardRecords? global;
    public LeaderboardRecords? local;
}

public sealed class LeaderboardRecords : SocialRecord
{
    /// In Unix seconds. Other than 0 only for a board that begins anew now and then.
    public long next;

    [JsonConverter(typeof(FullList<BoardPlayer>))]
    public List<BoardPlayer>? records;

    public List<BoardPlayer> GetRecords() => records ?? [];
}

public class LeaderboardRequest : SocialBaseData
{
    public int leaderboardId;
}

public sealed class LeaderboardPlayerRequest : LeaderboardRequest
{
    public int score;

    /// "set" or "incr".
    public string operation = "set";
}
