using Newtonsoft.Json;

namespace Scurry.Game.RarodoSocial;

// For those who talk to the tournament services themselves: the game looks at whole tournaments instead.

public sealed class TournamentRefreshRequest(TournamentData run) : TournamentRequest(run);

public sealed class TournamentStatesRequest : SocialRecord
{
    public List<TournamentAndScheduleId> tournamentScheduleIds = [];
}

public sealed class TournamentStatesResponse : SocialRecord
{
    public List<StateInfo> tournamentStates = [];
}

/// How far a run has come.
public sealed class StateInfo : SocialRecord
{
    public int tournamentId;
    public int scheduleId;

    /// In Unix seconds.
    [JsonProperty("start_date")]
    public long startDateUnix;

    [JsonProperty("end_date")]
    public long endDateUnix;

    [JsonProperty("state")]
    public TournamentState tournamentState;
}

/// A row as the feed of a tournament has it.
public class TournamentResponse : SocialRecord
{
    public int score;
    public int status;
    public string socialId = "";
    public string playerName = "";
    public string profilePicture = "";
    public string teamId = "";
    public string teamName = "";
}

public readonly record struct CachedScoreEntry(int Score, int TournamentId, int ScheduleId, long Date, bool Online);
