/*
 * The bodies of team requests, each filled by TeamApi and sent with what SocialBaseData brings
 * along. Several serve more than one endpoint, so a changed field reaches all of those operations.
 */
using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

public sealed class SuggestTeamsRequest : SocialBaseData
{
    public long Level;
}

public sealed class SearchTeamsRequest : SocialBaseData
{
    [JsonProperty("search")]
    public string? SearchTerm;
}

/// Names the team to see or to join.
public sealed class TeamRequest : SocialBaseData
{
    public string? TeamId;
}

public sealed class CreateTeamRequest : SocialBaseData
{
    public int Badge;
    public int Capacity;
    public string? Name;
    public int RequiredLevel;
    /// <summary>
    /// A number here, cast from TeamType by TeamService.CreateTeamAsync.
    /// </summary>
    public int TeamType;
    public string? Description;
}

public sealed class UpdateTeamRequest : SocialBaseData
{
    public int Badge;
    public int Capacity;
    public string? Description;
    public string? Name;
    public int RequiredLevel;
    public int TeamType;
}

/// Names the one to promote, demote, kick, accept or reject.
public sealed class MemberRequest : SocialBaseData
{
    public string? TargetSocialId;
}

public sealed class IncrementStatRequest : SocialBaseData
{
    [JsonProperty("incr_val")]
    public int IncrementValue { get; init; }

    /// <summary>
    /// The name sent differs from the property's, so renaming the property is harmless but changing
    /// the attribute is not.
    /// </summary>
    [JsonProperty("stat_meta_id")]
    public string? StatId { get; init; }
}

/// <summary>
/// Used for team and player statistics alike.
/// </summary>
public sealed class UpdateStatRequest : SocialBaseData
{
    public string? StatMetaId { get; init; }

    /// <summary>
    /// The converter decides how the operation is written, in place of Newtonsoft's default of a
    /// number.
    /// </summary>
    [JsonConverter(typeof(StatOpJsonConverter))]
    public StatOp Op { get; init; }

    public long Val { get; init; }
}

public sealed class TopStatRequest : SocialBaseData
{
    public string? StatMetaId { get; init; }

    public int Limit { get; init; }
}
