using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Scurry.Game.App;

/// Begins every request to the social services. Fields of derived requests go before it, properties behind it.
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class SocialBaseData : BaseData
{
    public long requestId;

    public SocialBaseData()
    {
        FillBaseData(RarodoCore.Instance!.GetCurrentSession().start_time);
        requestId = Utils.Timestamp();
    }
}

/// Why a social service refused.
public sealed record TournamentErrorResponse(
    [property: JsonProperty("error_code")] long ErrorCode,
    [property: JsonProperty("msg")] string? Message)
{
    public static TournamentErrorResponse Read(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<TournamentErrorResponse>(text) ?? new(0, "Error code is null");
        }
        catch (JsonException e)
        {
            return new(-1, $"Error parsing response, error: {e.Message}");
        }
    }
}
