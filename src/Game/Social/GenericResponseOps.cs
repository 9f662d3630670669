using Newtonsoft.Json;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// How all clients of the social services ask and are answered.
internal static class GenericResponseOps
{
    public static SocialConst Endpoints =>
        Social.Instance.SocialConfig.rarodoEnvironment == RarodoEnvironment.Production ? SocialConst.Production : SocialConst.Development;

    /// Throws a SocialRequestException when there is no answer, or none that can be read.
    public static async Task<GenericResponse<T>> Send<T>(string url, object data, int timeout = 0)
    {
        GenericResponse<T>? answer = null;
        SocialRequestException? failure = null;
        await new GenericNetworkManager<T>().PostWithResponseSocial(
            url,
            JsonConvert.SerializeObject(data),
            response => answer = response,
            error => failure = new SocialRequestException(error),
            timeout,
            onFailedResponse: request => failure = new SocialRequestException(request));
        return answer ?? throw failure!;
    }

    /// Some services mean what they say with 201 too, others only that something was created.
    public static async Task<T?> Ask<T>(string url, object data, int timeout = 0, bool readsCreated = false)
    {
        var answer = await Send<T>(url, data, timeout);
        return answer.responseCode switch
        {
            200 => answer.data,
            201 => readsCreated ? answer.data : default,
            _ => throw new SocialRequestException(answer.errorMessage),
        };
    }

    /// For who would rather be called back: with the answer, with the server's refusal, or with what went wrong on the way.
    public static void Tell<T>(this Task<T> asking, Action<T>? onSuccess, Action<string>? onFailed, Action<string>? onError) =>
        TellOf(asking, onSuccess, error => (error.HttpStatus == 0 ? onError : onFailed)?.Invoke(error.Message)).Forget();

    /// For who makes no difference between the two, and wants the server's code with its reason.
    public static void TellWithCode<T>(this Task<T> asking, Action<T>? onSuccess, Action<string>? onError) =>
        TellOf(asking, onSuccess, error => onError?.Invoke(error.MessageWithCode)).Forget();

    /// Whether the server is there at all.
    public static async Task<bool> IsServerHealthy(string tag, string timeoutKey)
    {
        var request = await BackendClient.Send(new HttpRequestMessage(HttpMethod.Get, Endpoints.HealthCheckEp), RemoteConfig.GetInt(timeoutKey, 5));
        bool isHealthy = request.Result == RequestResult.Success;
        if (isHealthy)
            RarodoLog.Log(tag, $"Server is healthy: {request.Text}");
        else
            RarodoLog.LogError(tag, $"Server health check failed: {request.Error}");

        return isHealthy;
    }

    private static async Task TellOf<T>(Task<T> asking, Action<T>? onSuccess, Action<SocialRequestException> onError)
    {
        try
        {
            var answer = await asking;
            onSuccess?.Invoke(answer);
        }
        catch (SocialRequestException e)
        {
            onError(e);
        }
        catch (Exception e)
        {
            // Even then nobody waits for ever.
            onError(new SocialRequestException(e.Message));
            throw;
        }
    }
}
