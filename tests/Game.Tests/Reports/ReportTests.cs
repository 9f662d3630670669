/*
 * Sends events through Rarodo and checks what arrives. Tests of delivery use a TestNetwork and
 * read its list of requests with Told; tests of content use Hear, which takes over one path of
 * LocalBackend and collects the data sent there. Sending takes game time, so each test lets the
 * driver wait before it looks. Sessions that belong together share one folder, in which unsent
 * events and counters survive.
 */
using System.Net;
using Newtonsoft.Json.Linq;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Tests.Data;

namespace Scurry.Game.Tests.Reports;

/// What the server and others hear, one report at a time.
public sealed class ReportTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-reports-").FullName;

    private static MetaDataUtils Counters => MetaDataUtils.GetInstance();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void WhatNobodyTookIsToldOnceAtTheNextStart()
    {
        var network = new TestNetwork { IsOnline = false };
        using (var game = new StartedGame(_folder, network: network))
        {
            Rarodo.Event("one", 1);
            Rarodo.Event("two", 1);
            game.Driver.Wait(5);
        }

        network.IsOnline = true;
        // This is no JSON, and still the events count as delivered: the first start tells both and
        // the second has nothing left.
        network.Answer("/v3/event", "<html>");
        for (int start = 0; start < 2; start++)
        {
            // The network outlives the game, so requests of the start before would otherwise be
            // counted again.
            network.Requests.Clear();
            using var game = new StartedGame(_folder, network: network);
            game.Driver.Wait(20);
            Assert.Equal(start == 0 ? ["one", "two"] : [], Told(network));
        }
    }

    /// <summary>
    /// A bad request is given up, so "one" is sent once. An unavailable service is asked again, so
    /// "one" comes twice, and "two" follows only after that.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.BadRequest, "one two")]
    [InlineData(HttpStatusCode.ServiceUnavailable, "one one two")]
    public void ARefusedEventDoesNotHoldUpTheOthers(HttpStatusCode refusal, string told)
    {
        var network = new TestNetwork();
        // The request being answered is already in the list, so a count of 1 means the very first
        // event. That one alone is refused.
        network.Answer("/v3/event", _ => new HttpResponseMessage(Told(network).Count == 1 ? refusal : HttpStatusCode.OK) { Content = new StringContent("") });
        using var game = new StartedGame(_folder, network: network);
        Rarodo.Event("one", 1);
        Rarodo.Event("two", 1);
        game.Driver.Wait(20);
        Assert.Equal(told, string.Join(' ', Told(network)));
    }

    [Fact]
    public void AnEventCarriesEightParametersOfAKind()
    {
        using var game = new StartedGame();
        // Nine whole numbers are set and eight fit, so int9 is refused with this error and must be
        // missing from the report.
        game.ExpectError("You cannot set more than 8 int values");
        var told = Hear("/v3/event");
        var parameters = Params.New().Set("text", null).Set("real", 0.5);
        for (int i = 1; i <= 9; i++)
            parameters.Set($"int{i}", i);

        // The places are full, but int1 has one already: its value changes from 1 to 10 and it
        // stays first.
        Rarodo.Event("full", 3, parameters.Set("int1", 10));
        game.Driver.Wait(2);

        var data = Assert.Single(told);
        Assert.Equal(("int1", 10, "int8", 8), ((string?)data["key_int1"], (int)data["value_int1"]!, (string?)data["key_int8"], (int)data["value_int8"]!));
        // A text of null keeps its key and is sent as a null value.
        Assert.Equal(("text", JTokenType.Null, 0.5), ((string?)data["key_string1"], data["value_string1"]!.Type, (double)data["value_double1"]!));
        Assert.Null(data["key_int9"]);
    }

    [Fact]
    public void LevelsAreCountedAndTimedAlsoAcrossRestarts()
    {
        using (var game = new StartedGame(_folder))
        {
            // The level is started in this session only. The next one fails it without a new
            // start, so the time of the start has to be stored.
            Rarodo.LevelStarted(20, "412_Loop_3", Params.New());
            for (int i = 0; i < 10; i++)
                Rarodo.LevelCompleted(20, "412_Loop_3", Params.New());

            game.Driver.Wait(2);
        }

        using (var game = new StartedGame(_folder))
        {
            // The rating is asked for after level 20 alone. Hence the two RateUs events follow the
            // second completion below and not that of level 21.
            RemoteConfig.Init("""{"tag":"A","data":{"keys":["vosk_rate_us_show_on_level_completed"],"values":["20"]}}""");
            var told = Hear("/v3/event");
            game.Clock.Advance(TimeSpan.FromSeconds(3.5));
            Rarodo.LevelFailed(20, "412_Loop_3", Params.New());
            Rarodo.LevelCompleted(21, "1", Params.New());
            Rarodo.LevelCompleted(20, "2", Params.New());
            Rarodo.Event("later", -1);
            game.Driver.Wait(2);

            Assert.Equal(["level_failed", "level_completed", "level_completed", "RateUs_ShowCalled", "RateUs_NotShown", "later"], told.Select(static data => (string)data["type"]!));
            // The time is in milliseconds: the 3.5 seconds are 3500, with room above for what the
            // game itself needs.
            Assert.InRange((long)told[0]["level_time"]!, 3500, 6000);
            // "later" names the level started in the session before, not "1" or "2", which were
            // completed just ahead of it.
            Assert.Equal("412_Loop_3", told[^1]["level_id"]);
            // Ten wins and two more make 12. The history keeps the last ten results, so of W ten
            // times, F, W, W the first three fall out and seven W stay before the F.
            Assert.Equal((12, "WWWWWWWFWW"), (Counters.GetLevelCompleteCount(), game.Platform.Settings.GetText("rarodo_last_X_levels_fail_count")));
        }
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void StepsOfAdvertsAreToldToServersThatWantThem(bool isWanted, int count)
    {
        using var game = new StartedGame();
        // The bool is written as True or False with a capital, and the game has to understand
        // that.
        RemoteConfig.Init($$$"""{"tag":"A","data":{"keys":["vosk_ad_callback_logs_enabled"],"values":["{{{isWanted}}}"]}}""");
        var told = Hear("/v3/ad_event");
        Rarodo.AdEventV2("Loaded", """{"unit":"x"}""");
        game.Driver.Wait(2);
        Assert.Equal(Enumerable.Repeat(("AdEvent_Loaded", """{"unit":"x"}"""), count), told.Select(static data => ((string)data["type"]!, (string)data["custom_data"]!)));
    }

    /// <summary>
    /// The list is empty when it is returned and fills as reports arrive, so this has to be called
    /// before the events are sent.
    /// </summary>
    private static List<JObject> Hear(string path)
    {
        var told = new List<JObject>();
        LocalBackend.Current.Answer(path, data =>
        {
            told.Add(data);
            return new { };
        });
        return told;
    }

    /// <summary>
    /// The data of a request is JSON in a text inside JSON, so the body is parsed twice. A repeated
    /// request appears here again.
    /// </summary>
    private static List<string> Told(TestNetwork network) => [.. network.Requests
        .Where(static request => request.Address.AbsolutePath == "/v3/event")
        .Select(static request => (string)JObject.Parse((string)JObject.Parse(request.Body)["data"]!)["type"]!)];
}
