using Newtonsoft.Json;

namespace Scurry.Game.RarodoSocial;

public enum TournamentState
{
    Pending,
    Running,
    Completed,
}

/// One run of a tournament. The tournament keeps its id from run to run, each run has a schedule id of its own.
public sealed class TournamentData : SocialRecord
{
    [JsonProperty("id")]
    public int tournamentID;

    public int scheduleID;

    /// In Unix seconds.
    [JsonProperty("start_date")]
    public long startDateUnix;

    [JsonProperty("end_date")]
    public long endDateUnix;

    [JsonProperty("state")]
    public TournamentState tournamentState;

    public bool IsSameRun(TournamentData other) => (tournamentID, scheduleID) == (other.tournamentID, other.scheduleID);

    public bool IsEqual(TournamentData other) =>
        IsSameRun(other) && (startDateUnix, endDateUnix, tournamentState) == (other.startDateUnix, other.endDateUnix, other.tournamentState);
}

public sealed class TournamentAndScheduleId : SocialRecord
{
    public int tournamentId;
    public int scheduleId;

    /// Some answers say it so.
    [JsonProperty("id")]
    private int Id
    {
        set => tournamentId = value;
    }
}

public sealed class TournamentsResponse : SocialRecord
{
    /// In Unix seconds.
    public long serverTime;

    [JsonConverter(typeof(FullList<TournamentData>))]
    public List<TournamentData> tournaments = [];
}

/// The runs that the player takes part in.
public sealed class MyTournamentsResponse : SocialRecord
{
    [JsonProperty("tournaments")]
    [JsonConverter(typeof(FullList<TournamentAndScheduleId>))]
    public List<TournamentAndScheduleId> myTournamentIds = [];
}

/// The finished runs in which the player has a place.
public sealed class MyTournamentResultsResponse : SocialRecord
{
    [JsonProperty("tournaments")]
    [JsonConverter(typeof(FullList<TournamentData>))]
    public List<TournamentData> myTournamentResults = [];
}

/// Also what one hears when joining.
public sealed class TournamentBoardResponse : SocialRecord
{
    [JsonConverter(typeof(FullList<BoardPlayer>))]
    public List<BoardPlayer> boardPlayers = [];
}

public sealed class TournamentAddScoreResponse : SocialRecord
{
    public int addedScore;
}

/// Everything at once.
public sealed class TournamentInitResponse : SocialRecord
{
    public Tournament[]? tournaments;
    public Tournament[]? playerTournaments;
}

/// A match of several players that is over.
public sealed class TournamentMatchItem : SocialRecord
{
    public int GameId;
    public int ServerId;
    public int TournamentId;
    public int ScheduleId;
    public string? Metadata;
    public List<TournamentScoreUpdateWithInfo>? ScoreUpdates;
    public string? CreatedAt;
}

public sealed class TournamentScoreUpdateWithInfo : SocialRecord
{
    public int Score;
    public string? SocialId;
    public PlayerInfo? PlayerInfo;
}
