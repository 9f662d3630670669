/*
 * Carries what is said about a war between two teams: the state with its phases, the ranking, and
 * the requests for them. Dates travel as text and are parsed only when a UTC property is read. The
 * requests build on one another, so whatever names a war also has its id, and a phase ranking can
 * be narrowed to a team as well.
 */
using System.Globalization;
using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Two teams against each other, in several phases.
public sealed class WarState : SocialRecord
{
    public string? EndDate;

    /// <summary>
    /// The digit stands between underscores in the JSON, which the field's own name does not show,
    /// so renaming the field must leave this string alone.
    /// </summary>
    [JsonProperty("phase_1_start_date")]
    public string? Phase1StartDate;

    public string? MyTeamId;
    public string? EnemyTeamId;
    public List<WarPhase>? Phases;
    public string? Outcome;

    /// <summary>
    /// Worked out anew at each reading. Text without an offset counts as UTC, and
    /// "2024-05-01T12:00:00+02:00" gives 10:00 UTC.
    /// </summary>
    [JsonIgnore]
    public DateTime EndDateUtc => ParseUtc(EndDate);

    [JsonIgnore]
    public DateTime StartDateUtc => ParseUtc(Phase1StartDate);

    /// <summary>
    /// A missing, empty or "unfinished" outcome means the war goes on; any other text ends it. The
    /// dates play no part.
    /// </summary>
    [JsonIgnore]
    public bool IsFinished => !string.IsNullOrEmpty(Outcome) && Outcome != "unfinished";

    /// The beginning of all time when it is no date.
    private static DateTime ParseUtc(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);
}

public sealed class WarPhase : SocialRecord
{
    public int Phase;
    public string? PhaseEndsAt;
    public WarTeamPhase? Mine;
    public WarTeamPhase? Enemy;
}

public sealed class WarTeamPhase : SocialRecord
{
    public string? TeamId;
    public long PhaseScore;
    public string? MvpSocialId;
}

public sealed class WarRanking : SocialRecord
{
    public List<WarRankingEntry>? Board;
}

public sealed class WarRankingEntry : SocialRecord
{
    public string? SocialId;
    public long Score;
}

public sealed class TeamWarStateResponse : SocialRecord
{
    public WarState? State;
}

public sealed class TeamWarRankingResponse : SocialRecord
{
    public WarRanking? Ranking;
}

public class TeamWarRequest : SocialBaseData
{
    public string? TeamWarId;
}

public class TeamWarRankingRequest : TeamWarRequest
{
    /// <summary>
    /// Left out of the JSON altogether when null, so a ranking without a team does not send an
    /// empty one.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public string? TeamId;
}

public sealed class TeamWarPhaseRankingRequest : TeamWarRankingRequest
{
    public int Phase;
}

public sealed class TeamWarAddScoreRequest : TeamWarRequest
{
    public long Score;
    public int Phase;
}
