/*
 * Checks web requests against a played network: what is sent, how the answer is read, and what
 * comes back when none arrives. The requests run along with the loop, so each test steps or waits
 * before it reads the result. A failure is not thrown but arrives as an answer with status 0.
 */
using System.Net;

namespace Scurry.Engine.Tests;

public sealed class WebTests : TestGame
{
    [Fact]
    public void SendsWhatItIsGivenAndReadsTheAnswer()
    {
        Network.Answer("/score", "thanks", HttpStatusCode.Accepted);
        var sent = Web.Post("https://example.org/score", "{}", headers: [("X-Second", "2"), ("X-First", "1"), ("Content-Type", "text/plain")]);
        Loop.Step(0.1f);

        Assert.Equal(new WebAnswer(202, "thanks"), sent.Result);
        var request = Network.Requests.Single();
        Assert.Equal("{}", request.Body);
        // The headers go out in the order given, and the caller's own content type is the one that
        // is sent.
        Assert.Equal(["X-Second", "X-First", "Content-Type"], request.Headers.Take(3).Select(header => header.Key));
        Assert.Equal("text/plain", request.Headers[2].Value);
    }

    [Fact]
    public void GivesUpAfterItsOwnTime()
    {
        Platform.Network = new SilentServer();
        var sent = Web.Get("https://example.org/", timeout: 3);
        // At 2.9 s the request is still open, and at 3.1 s its limit of 3 s has passed.
        Driver.Wait(2.9f);
        Assert.False(sent.IsCompleted);
        Driver.Wait(0.2f);
        Assert.Equal(0, sent.Result.Status);
    }

    [Fact]
    public void AnAbsentNetworkIsAnAnswerToo()
    {
        Network.IsOnline = false;
        var sent = Web.Get("https://example.org/");
        Loop.Step(0.1f);
        Assert.Equal(0, sent.Result.Status);
    }

    private sealed class SilentServer : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            // Ends only when the token is cancelled, and then by an exception. The line after it
            // is never reached but spares the method a return value.
            await Task.Delay(Timeout.Infinite, token);
            throw new InvalidOperationException();
        }
    }
}
