using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Asks for lists. These services take no number of the request.
public sealed class GeneralTournamentRequest : BaseData
{
    /// Goes first here.
    [JsonProperty("rarodo_id")]
    public string? rarodoId;

    public GeneralTournamentRequest()
    {
        FillBaseData(RarodoCore.Instance!.GetCurrentSession().start_time);
        rarodoId = user_id;
    }
}

/// Names one run.
public class TournamentRequest(TournamentData run) : SocialBaseData
{
    public int tournamentId = run.tournamentID;
    public int scheduleID = run.scheduleID;
}

public sealed class TournamentJoinRequest(TournamentData run, int segmentId) : TournamentRequest(run)
{
    public int SegmentId = segmentId;
}

public sealed class TournamentAddScoreRequest(TournamentData run, int scoreToAdd) : TournamentRequest(run)
{
    public int score = scoreToAdd;
    public bool Online = true;
}

/// Those that could not be sent when they were won.
public sealed class TournamentAddScoresRequest(TournamentData run, List<PlayerScore> scores) : TournamentRequest(run)
{
    public List<PlayerScore> PlayerScores = scores;
}

public sealed class TournamentAddMatchRequest(TournamentData run, List<ScoreUpdate>? updates) : TournamentRequest(run)
{
    public List<ScoreUpdate> ScoreUpdates = updates ?? [];
}

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record PlayerScore(int Score, long Date, bool Online);

/// What one player has won in a match.
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record ScoreUpdate(string SocialId, int Score);
