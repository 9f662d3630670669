/*
 * Checks how a request leaves the game and how its outcome comes back. One StartedGame on a
 * TestNetwork serves each test; Post sends a body through GenericNetworkManager and turns
 * whichever callback runs into a line of text that the tests compare. The timeout test swaps in a
 * SlowNetwork and moves the game's time forward itself.
 */
using System.Net;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class TransportTests : IDisposable
{
    private const string Address = StartedGame.Host + "/honours";

    private readonly TestNetwork _network = new();
    private readonly StartedGame _game;

    public TransportTests() => _game = new StartedGame(network: _network);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheBodyIsPlainSignedAndInOrder()
    {
        string body = JsonConvert.SerializeObject(new NameRequest { player_name = "Çiğdem" });
        Post(body);
        // The start of the game has sent requests of its own, so the one from Post is the last.
        var sent = _network.Requests[^1];
        var headers = sent.Headers.ToDictionary();

        Assert.Equal(
            "player_name request_id platform idfa idfv bundle lang app_version build_number device_cpu_arch os_version sdk_version "
            + "vosk_version device_model user_tag create_date session_id real_session_id real_time_since_start_up first_install_time "
            + "install_time timezone_offset user_id rarodo_id consent_status order mirror_data adid network_name campaign_name "
            + "adgroup_name creative_name ua_cost locale",
            string.Join(' ', JObject.Parse(sent.Body).Properties().Select(static member => member.Name)));
        Assert.StartsWith("{\"player_name\":\"Çiğdem\",", sent.Body);
        Assert.Contains("\"ua_cost\":0.0,", sent.Body);
        Assert.Contains("\"timezone_offset\":\"00:00:00\",", sent.Body);
        Assert.Equal(("POST", "application/json", "gzip", "scurry"), (sent.Method.Method, headers["Content-Type"], headers["Content-Encoding"], headers["GameID"]));
        // The signature covers the plain JSON given to Post, not the zipped bytes, and its key is
        // the one StartedGame writes into the backend settings.
        Assert.Equal(Utils.SignString(body, "secret"), headers["Authorization"]);
    }

    [Fact]
    public void TheSignatureIsTheCommonOne() => Assert.Equal(
        "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8",
        Utils.SignString("The quick brown fox jumps over the lazy dog", "key"));

    [Theory]
    [InlineData(200, """{"a":1}""", "answer 1")]
    [InlineData(200, "", "answer null")]
    [InlineData(201, """{"a":1}""", "answer 1")]
    [InlineData(200, "<html>", "error Unexpected character")]
    [InlineData(404, """{"error_code":12,"msg":"No team"}""", "refused 12 No team")]
    [InlineData(500, "", "refused 0 Error code is null")]
    [InlineData(500, "<html>", "refused -1 Error parsing response, error: ")]
    public void TheReplyTellsHowItWent(int status, string reply, string expected)
    {
        _network.Answer("/honours", reply, (HttpStatusCode)status);
        // Status 200 and 201 lead to the answer callback, with null data for an empty body, or to
        // the error callback if the body isn't JSON. Status 404 and 500 lead to the failure
        // callback, where an empty body gives code 0 and an unreadable one -1. Only the beginning
        // is compared, as parser details may follow.
        Assert.StartsWith(expected, Post("{}"));
    }

    [Fact]
    public void SilenceEndsWithTheTimeout()
    {
        _game.Platform.Network = new SlowNetwork();
        string? ending = null;
        _ = new GenericNetworkManager<JObject>().PostWithResponseSocial(Address, "{}", _ => ending = "answer", error => ending = error, timeout: 5);
        // 4.9 seconds is just short of the timeout of 5, and the 0.2 below passes it.
        _game.Driver.Wait(4.9f);
        Assert.Null(ending);

        _game.Driver.Wait(0.2f);
        Assert.Equal("Request timeout", ending);
    }

    [Fact]
    public void TheLogKeepsNamesAndTokensToItself()
    {
        // The reply lacks its closing brace and the token contains an escaped quote, so the
        // masking has to work on text that can't be parsed, and must not end at the first quote,
        // or the rest of the token would show.
        _network.Answer("/honours", """{"social_id" : "otter","player_name":"Robin","token":"a\"secret""");
        Post("""{"user_id":"badger","order":3}""");
        string log = string.Join('\n', _game.LogLines.Select(static line => line.Text));
        Assert.Contains("""BODY:{"user_id":"***","order":3}""", log);
        Assert.Contains("""RES BODY:{"social_id" : "***","player_name":"Robin","token":"***""" + '"', log);
        Assert.DoesNotContain("secret", log);
    }

    private static string Post(string body)
    {
        var endings = new List<string>();
        _ = new GenericNetworkManager<JObject>().PostWithResponseSocial(
            Address,
            body,
            answer => endings.Add($"answer {answer.data?["a"]?.ToString() ?? "null"}"),
            error => endings.Add($"error {error}"),
            timeout: 5,
            onFailedResponse: request =>
            {
                var reason = TournamentErrorResponse.Read(request.Text);
                endings.Add($"refused {reason.ErrorCode} {reason.Message}");
            });
        // Nothing waits here: exactly one callback must have run by the time the call returns,
        // which needs a network that answers at once.
        return Assert.Single(endings);
    }

    private sealed class NameRequest : SocialBaseData
    {
        public string player_name = "";
    }
}
