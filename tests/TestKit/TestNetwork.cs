/*
 * Answers HTTP requests inside the test process, from rules that a test registers by a piece of
 * the address. A request that isn't cancelled is copied into Requests first; only then is it
 * refused because the network is off, answered by a rule, or given a 404. So a test can also check
 * what was sent in vain.
 */
using System.Net;
using System.Text;

namespace Scurry.TestKit;

/// Answers the game's requests; nothing leaves the machine. The latest answer that fits wins.
public sealed class TestNetwork : HttpMessageHandler
{
    public sealed record Request(HttpMethod Method, Uri Address, string Body, IReadOnlyList<KeyValuePair<string, string>> Headers);

    private readonly List<(string Address, Func<Request, HttpResponseMessage> Answer)> _answers = [];

    public bool IsOnline { get; set; } = true;

    public List<Request> Requests { get; } = [];

    /// For every address that holds this text.
    public void Answer(string address, string body, HttpStatusCode status = HttpStatusCode.OK) =>
        Answer(address, _ => new HttpResponseMessage(status) { Content = new StringContent(body, Encoding.UTF8, "application/json") });

    public void Answer(string address, Func<Request, HttpResponseMessage> answer) => _answers.Add((address, answer));

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        string body = message.Content == null ? "" : await message.Content.ReadAsStringAsync(token);
        // Content-Type and its like are kept with the content, not with the message, so both sets
        // are joined.
        var headers = message.Headers.Concat(message.Content?.Headers.AsEnumerable() ?? []);
        var request = new Request(message.Method, message.RequestUri!, body,
            [.. headers.Select(header => KeyValuePair.Create(header.Key, string.Join(", ", header.Value)))]);
        Requests.Add(request);
        if (!IsOnline)
            throw new HttpRequestException("The test's network is off.");

        // Where nothing fits, FindLast gives a default tuple with a null Answer, and the 404 below
        // takes over.
        var answer = _answers.FindLast(known => request.Address.AbsoluteUri.Contains(known.Address)).Answer;
        return answer?.Invoke(request) ?? new HttpResponseMessage(HttpStatusCode.NotFound) { Content = new StringContent("") };
    }
}
