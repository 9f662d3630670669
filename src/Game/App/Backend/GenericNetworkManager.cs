using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json;

namespace Scurry.Game.App;

/// What a server answered.
public sealed class GenericResponse<T>
{
    /// A text that looks like a date stays that text unless T wants a date.
    private static readonly JsonSerializerSettings _reading = new() { DateParseHandling = DateParseHandling.None };

    public GenericResponse(FinishedRequest request)
        : this(
            request.ResponseCode,
            request.Error,
            request.Result == RequestResult.ConnectionError,
            request.Result == RequestResult.ProtocolError,
            JsonConvert.DeserializeObject<T>(request.Text, _reading))
    {
    }

    public GenericResponse(long responseCode, string errorMessage, bool isNetworkError, bool isHttpError, T? data) =>
        (this.responseCode, this.errorMessage, this.isNetworkError, this.isHttpError, this.data) =
        (responseCode, errorMessage, isNetworkError, isHttpError, data);

    public long responseCode { get; }

    public string errorMessage { get; }

    public bool isNetworkError { get; }

    public bool isHttpError { get; }

    /// Null when the answer was empty.
    public T? data { get; }
}

/// Sends one signed request with a JSON body and tells how it went. T is what a good answer holds.
public sealed class GenericNetworkManager<T>
{
    private readonly string _gameID = RarodoCore.Instance!.gameID;
    private readonly string _gameSecret = RarodoCore.Instance!.gameSecret;

    /// For services whose refusals carry a code and a reason: they go to onFailedResponse.
    public async Task PostWithResponseSocial(
        string url,
        string bodyJsonString,
        Action<GenericResponse<T>>? onResponse,
        Action<string>? onError,
        int timeout,
        bool isPut = false,
        Action<FinishedRequest>? onFailedResponse = null)
    {
        var request = await BackendClient.Send(CreateRequest(url, bodyJsonString, isPut), timeout);
        LogRequest(request, bodyJsonString);
        Route(request, onResponse, onError, onFailedResponse);
    }

    /// A refusal is an error like any other. Body and answer may hold the player's save, so they are not logged.
    public async Task PostWithResponse(
        string url,
        string bodyJsonString,
        Action<GenericResponse<T>>? onResponse,
        Action<string>? onError,
        int timeout = 0,
        bool isPut = false)
    {
        var request = await BackendClient.Send(CreateRequest(url, bodyJsonString, isPut), timeout);
        Route(request, onResponse, onError, failed => onError?.Invoke(failed.Error));
    }

    public HttpRequestMessage CreateRequest(string url, string? bodyJsonString, bool isPut)
    {
        var request = new HttpRequestMessage(isPut ? HttpMethod.Put : bodyJsonString == null ? HttpMethod.Get : HttpMethod.Post, url);
        if (bodyJsonString != null)
        {
            // The services want to read "gzip" here, and plain text below it.
            request.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(bodyJsonString));
            request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
            request.Content.Headers.ContentEncoding.Add("gzip");
        }

        request.Headers.TryAddWithoutValidation("Authorization", Utils.SignString(bodyJsonString ?? "", _gameSecret));
        request.Headers.TryAddWithoutValidation("GameID", _gameID);

        return request;
    }

    private static void Route(
        FinishedRequest request,
        Action<GenericResponse<T>>? onResponse,
        Action<string>? onError,
        Action<FinishedRequest>? onFailedResponse)
    {
        try
        {
            if (request.Result == RequestResult.ConnectionError)
                onError?.Invoke(request.Error);
            else if (request.Result == RequestResult.ProtocolError)
                onFailedResponse?.Invoke(request);
            else
                onResponse?.Invoke(new GenericResponse<T>(request));
        }
        catch (Exception e)
        {
            onError?.Invoke(e.Message);
        }
    }

    private static void LogRequest(FinishedRequest request, string body)
    {
        const string tag = "WEB_REQUEST";
        RarodoLog.Log(tag, $"URL: {request.Url}");
        RarodoLog.Log(tag, $"BODY:{body}");
        RarodoLog.Log(tag, $"RES CODE:{request.ResponseCode}");
        if (request.Result != RequestResult.ConnectionError)
            RarodoLog.Log(tag, $"RES BODY:{request.Text}");
    }
}
