using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json;

namespace Scurry.Game.App;

/// How a request ended: with data, or with an error.
public sealed class GenericResponse<T>
{
    /// A text that looks like a date stays that text unless T wants a date.
    private static readonly JsonSerializerSettings _reading = new() { DateParseHandling = DateParseHandling.None };

    public GenericResponse(FinishedRequest request)
    {
        responseCode = request.ResponseCode;
        errorMessage = request.Error;
        isNetworkError = request.Result == RequestResult.ConnectionError;
        isHttpError = request.Result == RequestResult.ProtocolError;
        if (!IsSuccess)
            return;

        try
        {
            data = JsonConvert.DeserializeObject<T>(request.Text, _reading);
        }
        catch (Exception e)
        {
            errorMessage = e.Message;
        }
    }

    public bool IsSuccess => errorMessage.Length == 0;

    public long responseCode { get; }

    /// Empty when all went well.
    public string errorMessage { get; }

    /// No connection, or no answer in time.
    public bool isNetworkError { get; }

    /// The server refused.
    public bool isHttpError { get; }

    /// Null also when the answer was empty.
    public T? data { get; }
}

/// Sends one signed request with a JSON body. T is what a good answer holds.
public sealed class GenericNetworkManager<T>
{
    private readonly string _gameID = RarodoCore.Instance!.gameID;
    private readonly string _gameSecret = RarodoCore.Instance!.gameSecret;

    /// Ends in one of the callbacks: a good answer, a fault on the way, or a server that refused.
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
        try
        {
            ProcessResponseSocial(request, onResponse, onError, onFailedResponse);
        }
        catch (Exception e)
        {
            onError?.Invoke(e.Message);
        }
    }

    /// Body and answer may hold the player's save, so they are not logged.
    public async Task<GenericResponse<T>> PostWithResponse(string url, string bodyJsonString, int timeout = 0, bool isPut = false) =>
        new(await BackendClient.Send(CreateRequest(url, bodyJsonString, isPut), timeout));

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

    private static void ProcessResponseSocial(
        FinishedRequest request,
        Action<GenericResponse<T>>? onResponse,
        Action<string>? onError,
        Action<FinishedRequest>? onFailedResponse)
    {
        if (request.Result == RequestResult.ProtocolError)
        {
            onFailedResponse?.Invoke(request);
            return;
        }

        var response = new GenericResponse<T>(request);
        if (response.IsSuccess)
            onResponse?.Invoke(response);
        else
            onError?.Invoke(response.errorMessage);
    }

    private static void LogRequest(FinishedRequest request, string body)
    {
        const string tag = "WEB_REQUEST";
        RarodoLog.Log(tag, $"URL: {Discretion.HideInUrl(request.Url)}");
        RarodoLog.Log(tag, $"BODY:{Discretion.HideInJson(body)}");
        RarodoLog.Log(tag, $"RES CODE:{request.ResponseCode}");
        if (request.Result != RequestResult.ConnectionError && RarodoLog.IsRead)
            RarodoLog.Log(tag, $"RES BODY:{Discretion.HideInJson(request.Text)}");
    }
}
