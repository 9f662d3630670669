using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// What all clients of the social services share.
public abstract class GenericResponseOps
{
    protected static RarodoEnvironment RarodoEnvironment => Social.Instance.SocialConfig.rarodoEnvironment;

    protected static SocialConst Endpoints => IsProductionEnvironment() ? SocialConst.Production : SocialConst.Development;

    protected static bool IsProductionEnvironment() => RarodoEnvironment == RarodoEnvironment.Production;

    protected static string PrepareBodyJson(object data) => JsonConvert.SerializeObject(data);

    /// For answers whose body counts only with 200.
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
        var reason = TournamentErrorResponse.Read(request.Text);
        error?.Invoke(reason.ErrorCode, reason.Message);
    }

    /// Sends in the background.
    protected static void Post<T>(
        string url,
        object data,
        int timeout,
        Action<GenericResponse<T>> onResponse,
        Action<string>? onError,
        Action<FinishedRequest> onFailedResponse) =>
        new GenericNetworkManager<T>()
            .PostWithResponseSocial(url, PrepareBodyJson(data), onResponse, onError, timeout, onFailedResponse: onFailedResponse)
            .Forget();

    /// The usual way: the answer's data, why the server refused, or what went wrong on the way.
    protected static void Post<T>(string url, object data, Action<T?>? onResponse, Action<string>? onFailed, Action<string>? onError) =>
        Post<T>(
            url,
            data,
            timeout: 0,
            response => HandleResponse(response, onResponse, onError),
            onError,
            request => HandleErrorResponse(request, (_, message) => onFailed?.Invoke(message ?? "")));

    /// For who would rather await: the answer's data, or an exception of the caller's making.
    protected static async Task<T?> MakeRequestAsync<T>(string url, object data, int timeout, Func<string, Exception> fail, Func<FinishedRequest, Exception> refuse)
    {
        T? answer = default;
        Exception? failure = null;
        await new GenericNetworkManager<T>().PostWithResponseSocial(
            url,
            PrepareBodyJson(data),
            response =>
            {
                if (response.responseCode is 200 or 201)
                    answer = response.data;
                else
                    failure = fail(response.errorMessage);
            },
            error => failure = fail(error),
            timeout,
            onFailedResponse: request => failure = refuse(request));
        return failure == null ? answer : throw failure;
    }
}
