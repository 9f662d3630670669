using System.Text;
using Scurry.Engine;

namespace Scurry.Game.App;

public enum RequestResult
{
    Success,

    /// No connection, no answer in time, or given up.
    ConnectionError,

    /// The server answered with 400 or above.
    ProtocolError,
}

/// How a request ended.
public sealed record FinishedRequest(string Url, RequestResult Result, long ResponseCode, string Text, string Error);

/// The one way out for all requests, whether a server answers or the program itself.
public static class BackendClient
{
    private const int LongestReply = 32 << 20;

    /// Never fails: a fault is a result. Without a time limit (0) it may wait for ever.
    public static async Task<FinishedRequest> Send(HttpRequestMessage request, float timeout)
    {
        string url = request.RequestUri!.ToString();
        var givingUp = new CancellationTokenSource();
        var exchange = Exchange(request, url, givingUp.Token);
        if (!exchange.IsCompleted && timeout > 0)
            await Task.WhenAny(exchange, Wait.RealSeconds(timeout, givingUp.Token));

        bool isLate = !exchange.IsCompleted && timeout > 0;
        if (isLate || exchange.IsCompleted)
            givingUp.Cancel();

        return isLate ? new(url, RequestResult.ConnectionError, 0, "", "Request timeout") : await exchange;
    }

    private static async Task<FinishedRequest> Exchange(HttpRequestMessage request, string url, CancellationToken token)
    {
        try
        {
            using (request)
            {
                var way = LocalBackend.IsLocal(request.RequestUri!) ? LocalBackend.Current : Platform.Current.Network;
                using var invoker = new HttpMessageInvoker(way, disposeHandler: false);
                using var response = await invoker.SendAsync(request, token);
                await response.Content.LoadIntoBufferAsync(LongestReply, token);
                string text = Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync(token));
                int code = (int)response.StatusCode;
                return code >= 400
                    ? new(url, RequestResult.ProtocolError, code, text, $"HTTP {code} {response.ReasonPhrase}")
                    : new(url, RequestResult.Success, code, text, "");
            }
        }
        catch (Exception e)
        {
            return new(url, RequestResult.ConnectionError, 0, "", e.Message);
        }
    }
}
