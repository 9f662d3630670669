/*
 * Stands in for a server whose replies the test times: SendAsync records a request and waits, and
 * Answer completes the waiting ones of a path, so it has no effect on requests that come later.
 */
using System.Net;

namespace Scurry.Game.Tests.Data;

/// Answers when the test says so, or never.
internal sealed class SlowNetwork : HttpMessageHandler
{
    private readonly List<(string Path, string Body, TaskCompletionSource<HttpResponseMessage> Answer)> _waiting = [];

    public List<string> Bodies(string path) => [.. _waiting.Where(request => request.Path == path).Select(static request => request.Body)];

    /// To all requests of the path that still wait.
    public void Answer(string path, string body)
    {
        // Completing an answer can run the game's code at once, which may send a new request and
        // so change _waiting; the loop therefore goes over a copy. Requests stay listed once
        // answered, and TrySetResult passes over them.
        foreach (var request in _waiting.Where(request => request.Path == path).ToList())
            request.Answer.TrySetResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(body) });
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var answer = new TaskCompletionSource<HttpResponseMessage>();
        string body = request.Content == null ? "" : await request.Content.ReadAsStringAsync(cancellationToken);
        _waiting.Add((request.RequestUri!.AbsolutePath, body, answer));
        return await answer.Task.WaitAsync(cancellationToken);
    }
}
