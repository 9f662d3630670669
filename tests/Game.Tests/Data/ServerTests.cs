/*
 * Starts the game's services against scripted servers and checks which values win: those on the
 * disk, those of the server or the built-in ones. Several tests open a StartedGame on _folder,
 * dispose it and open another there, so what the later one shows has come through the files.
 * Answering scripts a server that replies at once, while SlowNetwork holds requests back until a
 * test answers them. The clock tests pass no network and script LocalBackend instead.
 */
using System.Net;
using Newtonsoft.Json.Linq;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class ServerTests : IDisposable
{
    /// <summary>
    /// The remote config is JSON text inside the JSON answer, hence the escaped quotes. Keys and
    /// values are parallel lists, so game_start_currency becomes 200, which differs from the 150
    /// coins a game starts with otherwise.
    /// </summary>
    private const string Open = """{"internal_config":{"storage_remote_enabled":true},"remote_config_json":"{\"tag\":\"A\",\"data\":{\"keys\":[\"game_start_currency\"],\"values\":[\"200\"]}}"}""";

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-server-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("silent")]
    [InlineData("down")]
    [InlineData("failing")]
    [InlineData("talking nonsense")]
    public void TheGameStartsWhateverTheServerDoes(string server)
    {
        var network = new TestNetwork { IsOnline = server != "down" };
        network.Answer("/", "<html>", server == "failing" ? HttpStatusCode.InternalServerError : HttpStatusCode.OK);
        using var game = new StartedGame(_folder, network: server == "silent" ? new SlowNetwork() : network);
        game.ExpectError("[ServerTime] Refresh failed");
        ServerTimev2.RefreshAsync().Forget();
        game.Driver.Wait(20);

        // The start has to give up on hanging requests within 1.1 game seconds. Even 20 seconds
        // later the player has the default 150 coins, and the time is that of the game's own
        // clock.
        Assert.InRange(game.StartSeconds, 0, 1.1f);
        Assert.Equal((150, false), (game.Record.Currency, ServerTimev2.IsInitialized));
        Assert.Equal(game.Clock.GetUtcNow().UtcDateTime, ServerTimev2.NowUtc);
        Assert.NotEmpty(JsonController.RemoteLevelConfig.UniqueLevels);
    }

    [Theory]
    [InlineData(59.9, 0)]
    [InlineData(60, 60)]
    [InlineData(-60, -60)]
    public async Task TheClockFollowsTheServerButNotForLessThanAMinute(double ahead, double drift)
    {
        using var game = new StartedGame();
        // The time is worked out when the request comes. Both services get this answer:
        // ServerTimev2 takes over a difference of 60 seconds in either direction but keeps a drift
        // of 0 at 59.9, while ServerTime follows even the 59.9.
        LocalBackend.Current.Answer("/v3/time", _ => new { time = game.Clock.GetUtcNow().AddSeconds(ahead).ToUnixTimeMilliseconds() });
        ServerTimev2.RefreshAsync().Forget();
        var older = ServerTime.RefreshAsync();

        Assert.Equal(drift, ServerTimev2.Drift.TotalSeconds, 0.01);
        Assert.True(await older);
        Assert.Equal(ahead, (ServerTime.NowUtc - game.Clock.GetUtcNow().UtcDateTime).TotalSeconds, 0.01);
    }

    [Theory]
    [InlineData("0")]
    [InlineData("253402214400000")]
    [InlineData("9223372036854775807")]
    public void AServerInAnImpossibleYearIsNotBelieved(string time)
    {
        using var game = new StartedGame();
        game.ExpectError("[ServerTime] Refresh failed");
        // Counted in milliseconds, 0 is the start of 1970, the second value falls on the last day
        // of the year 9999, and the third is the largest long, beyond what a DateTimeOffset can
        // hold. JToken.Parse puts them into the answer as numbers, not strings.
        LocalBackend.Current.Answer("/v3/time", _ => new { time = JToken.Parse(time) });
        ServerTimev2.RefreshAsync().Forget();

        Assert.Equal((TimeSpan.Zero, false), (ServerTimev2.Drift, ServerTimev2.IsInitialized));
    }

    [Fact]
    public void ANewerSaveOnTheServerIsTakenAtStart()
    {
        var network = Answering(Open, """{"version":40,"storage_data":"{\"Level\":33,\"IsDefaultDataSaved\":true}"}""");
        using var game = new StartedGame(_folder, network: network);

        Assert.Equal(33, game.Record.Level);
        Assert.Equal("200", RemoteConfig.Get("game_start_currency"));
        var asked = Inner(network.Requests.First(static request => request.Address.AbsolutePath == "/v3/storage/download").Body);
        Assert.Equal((0, RarodoCore.Instance!.userId), ((int)asked["version"]!, (string?)asked["client_id"]));
    }

    [Theory]
    [InlineData(17)]
    [InlineData(1)]
    public void AnEmptySaveOnTheServerTakesNothingAway(int level)
    {
        using (var game = new StartedGame(_folder))
        {
            game.Data.level = level;
            game.Data.SetMoney(5000);
        }

        for (int start = 0; start < 2; start++)
        {
            // The first game left 150 + 5000 = 5150 coins. Version 40 is newer but has no fields,
            // so level and coins must stay, and the 200 of the remote config must not replace
            // them. The second pass shows that the first stored no damage.
            using var game = new StartedGame(_folder, network: Answering(Open, """{"version":40,"storage_data":"{}"}"""));
            Assert.Equal((level, 5150), (game.Record.Level, game.Data.Money));
        }
    }

    [Fact]
    public void ThePlayerIsTheSameAfterTheSaveWasLost()
    {
        var ids = new HashSet<string>();
        for (int start = 0; start < 3; start++)
        {
            using (new StartedGame(_folder))
                ids.Add(RarodoCore.Instance!.userId);

            // The first pass removes the settings and the second the player id, so the other file
            // has to bring the id back. The third start succeeds only if the second wrote the id
            // into the settings again.
            foreach (string file in Directory.GetFiles(_folder, start == 0 ? "settings-store*" : "player-id*"))
                File.Delete(file);
        }

        Assert.Single(ids);
    }

    [Fact]
    public void ValuesOfTheServerOutliveItsNonsenseButNotItsRemoval()
    {
        var network = Answering(Open, """{"version":0}""");
        using (new StartedGame(_folder, network: network))
            network.Answer("/v3/open", """{"internal_config":{},"remote_config_json":"<html>"}""");

        for (int start = 0; start < 2; start++)
        {
            using var game = new StartedGame(_folder, network: network);
            game.ExpectError("Remote values could not be read whole");
            Assert.Equal("200", RemoteConfig.Get("game_start_currency"));
        }

        // A StartedGame without a network writes no backend settings, but it would find those of
        // the earlier games in the folder. With the file gone there is no server, and its stored
        // values must go too.
        File.Delete(Path.Combine(_folder, BackendSettings.FileName));
        using (new StartedGame(_folder))
            Assert.Null(RemoteConfig.Get("game_start_currency"));
    }

    [Theory]
    [InlineData(33, 40, 33, 1)]
    [InlineData(1, 40, 2, 651)]
    [InlineData(2, 40, 2, 1)]
    [InlineData(2, 1, 2, 651)]
    public void ANewerSaveThatComesTooLateIsNeitherLostNorOverwritten(int serverLevel, int savesAhead, int nextLevel, int nextCoins)
    {
        var network = new SlowNetwork();
        int version;
        using (var game = new StartedGame(_folder, network: network))
        {
            network.Answer("/v3/open", Open);
            game.Driver.Wait(1);
            network.Answer("/api/v2/collectibles", "[]");
            // SlowNetwork answers only requests that already wait, so each answer comes after a
            // wait in which the game could send its request. The version counts from the local
            // one: 40 ahead stays newer than the few saves made below, while 1 ahead is caught up
            // with.
            version = game.Platform.Settings.GetInt(RarodoStorageManager.VersionKey) + savesAhead;
            network.Answer("/v3/storage/download", $$"""{"version":{{version}},"storage_data":"{\"Level\":{{serverLevel}},\"IsDefaultDataSaved\":true}"}""");
            game.Driver.Wait(1);
            game.Data.level = 2;
            game.Data.SetMoney(500);
            game.Driver.Wait(10);

            Assert.Equal(2, game.Record.Level);
            Assert.Empty(network.Bodies("/v3/storage/sync"));
        }

        using (var game = new StartedGame(_folder, network: new TestNetwork { IsOnline = false }))
        {
            game.Data.SetMoney(1);
            // The server's save holds no coins, so taking it gives 0 + 1 = 1, and keeping the
            // local one gives 150 + 500 + 1 = 651. The server's wins if it is still newer and its
            // level is no lower than the local 2.
            Assert.Equal((nextLevel, nextCoins), (game.Record.Level, game.Data.Money));
            Assert.True(game.Platform.Settings.GetInt(RarodoStorageManager.VersionKey) > version);
        }
    }

    [Fact]
    public void OneUploadIsUnderWayAtATimeAndOnlyTheNewestFollows()
    {
        var network = new SlowNetwork();
        using var game = new StartedGame(_folder, network: network);
        network.Answer("/v3/open", Open);
        game.Driver.Wait(6);
        Assert.Empty(network.Bodies("/v3/storage/sync"));
        network.Answer("/api/v2/collectibles", "[]");
        network.Answer("/v3/storage/download", """{"version":0}""");
        game.Data.SetMoney(1);
        game.Driver.Wait(6);
        for (int i = 0; i < 3; i++)
            game.Data.SetMoney(1);

        game.Driver.Wait(6);
        Assert.Single(network.Bodies("/v3/storage/sync"));
        network.Answer("/v3/storage/sync", "{}");
        game.Driver.Wait(11);

        int[] versions = [.. network.Bodies("/v3/storage/sync").Select(static body => (int)Inner(body)["version"]!)];
        // One SetMoney makes one version. The three made during the first upload arrive as a
        // single second upload, 3 versions higher, and the two in between are not sent.
        Assert.Equal([versions[0], versions[0] + 3], versions);
    }

    [Fact]
    public void AGiftIsTakenOnceEvenWhenTheServerDoesNotHearOfIt()
    {
        const string gifts = """
            [{"id":7,"message":"Sorry!","button_name":"Take","payload":[
              {"key":"Currency","value":500,"operation":""},
              {"key":"X2BonusEndTime","value":"2027-01-02T03:04:05Z","operation":"set"},
              {"key":"NoSuchThing","value":1,"operation":"set"},
              {"key":"WelcomeBack/PendingSegmentIndex","value":3,"operation":"SET"},
              {"key":"Health/currentHealth","value":1,"operation":"add"},
              {"key":"BattlePass/Currency/GetType","value":1,"operation":"set"},
              {"key":"Name","value":"x","operation":"add"}]}]
            """;
        for (int start = 0; start < 2; start++)
        {
            var network = Answering(Open, """{"version":0}""");
            network.Answer("/api/v2/collectibles", gifts);
            network.Answer("/claim", "", HttpStatusCode.InternalServerError);
            using var game = new StartedGame(_folder, network: network);
            foreach (string error in new[] { "'NoSuchThing' not found", "'Currency' not found", "'add' operation on non-numeric" })
                game.ExpectError(error);

            // The claim is answered with status 500 and the gift is offered again at the second
            // start, so the game must know from its folder that it was taken.
            Assert.Equal(start == 0 ? 1 : 0, Analytics.Rarodo.GetPendingCollectiblesCount());
            if (start == 0)
                Analytics.Rarodo.ClaimNextCollectible();

            // 200 from the remote config + 500 = 700, so an empty operation adds. SET works in
            // capitals too, and 5 hearts + 1 = 6. Faulty entries are logged and passed over
            // without stopping the others, and the second start adds nothing.
            Assert.Equal((700, 3, 6), (game.Record.Currency, game.Record.WelcomeBack.PendingSegmentIndex, game.Record.Health.CurrentHealth));
            Assert.Equal("2027-01-02T03:04:05Z", game.Record.X2BonusEndTime);
            // The network is new in each pass, so in the second one this proves that the claim was
            // sent again.
            Assert.Contains(network.Requests, static request => request.Address.AbsolutePath == "/api/v2/collectibles/7/claim");
        }
    }

    private static TestNetwork Answering(string open, string download)
    {
        var network = new TestNetwork();
        network.Answer("/v3/open", open);
        network.Answer("/v3/storage/download", download);
        network.Answer("/v3/storage/sync", "{}");
        network.Answer("/api/v2/collectibles", "[]");
        return network;
    }

    private static JObject Inner(string body) => JObject.Parse((string)JObject.Parse(body)["data"]!);
}
