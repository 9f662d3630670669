using Newtonsoft.Json;

namespace Scurry.Game.App;

/// Begins every request to the social services.
public class SocialBaseData : BaseData
{
    [JsonProperty("request_id")]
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
    [property: JsonProperty("msg")] string? Message);

public static class SocialUtils
{
    public static TournamentErrorResponse GetTournamentErrorResponse(FinishedRequest request)
    {
        try
        {
            return JsonConvert.DeserializeObject<TournamentErrorResponse>(request.Text) ?? new(0, "Error code is null");
        }
        catch (JsonException e)
        {
            return new(-1, $"Error parsing response, error: {e.Message}");
        }
    }
}

/// What the clients of the social services share.
public abstract class GenericResponseOps
{
    protected static void HandleResponse<T>(GenericResponse<T>? response, Action<T?>? onResponse, Action<string>? onError)
    {
        if (response == null)
            onError?.Invoke("Response is null");
        else if (response.responseCode == 200)
            onResponse?.Invoke(response.data);
        else if (response.responseCode == 201)
            onResponse?.Invoke(default);
        else
            onError?.Invoke(response.errorMessage);
    }

    protected static void HandleErrorResponse(FinishedRequest request, Action<long, string?>? error)
    {
        var answer = SocialUtils.GetTournamentErrorResponse(request);
        error?.Invoke(answer.ErrorCode, answer.Message);
    }

    protected static string PrepareBodyJson<T>(T data) => JsonConvert.SerializeObject(data);
}
