/*
 * Starts the whole game under bad conditions and checks that the player still gets in: silent or
 * failing servers, broken settings, odd remote values, strange clocks and saves that fail. A test
 * first writes its files into a temporary data folder or its own assets, then calls Prepare for a
 * game on top of them, and only then ScurryGame.Begin, because the files are read during the
 * start. Games prepared within one test share the data folder, so a later one finds what an
 * earlier one saved. From there the driver lets time pass and taps or types as a player would.
 */
using System.Net;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.App;

public sealed class StartTests : IDisposable
{
    private const string Settings = """{ "hosts": { "backend": "https://backend.test" } }""";
    private const string SmallLevel = """
        {
          "gridWidth": 4, "gridHeight": 4, "slotCount": 4, "visibleTargetCount": 1, "objects": [],
          "targets": [[{ "$type": "SimpleTargetData", "color": 1, "capacity": 4 }]]
        }
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-start-").FullName;
    private readonly OwnAssets _assets = new();

    /// <summary>
    /// The games are disposed at the end of each test method, before this runs, so none is still
    /// using the folder when it goes.
    /// </summary>
    public void Dispose()
    {
        Directory.Delete(_folder, recursive: true);
        _assets.Dispose();
    }

    /// <summary>
    /// None writes no settings file, so no host is named. Unreachable is offline, Silent takes the
    /// request and never answers, Failing answers with status 500, and Babbling sends a web page
    /// where data is due. The enum is public because a public test method takes it.
    /// </summary>
    public enum Server
    {
        None,
        Unreachable,
        Silent,
        Failing,
        Babbling,
    }

    [Theory]
    [InlineData(Server.None)]
    [InlineData(Server.Unreachable)]
    [InlineData(Server.Silent)]
    [InlineData(Server.Failing)]
    [InlineData(Server.Babbling)]
    public void TheFirstLevelIsThereWithinThreeSeconds(Server server)
    {
        if (server != Server.None)
            File.WriteAllText(Path.Combine(_folder, BackendSettings.FileName), Settings);

        using var game = Prepare();
        game.ExpectError("[ServerTime] Refresh failed");
        game.Network.IsOnline = server != Server.Unreachable;
        if (server == Server.Silent)
            game.Platform.Network = new SilentServer();
        else if (server == Server.Failing)
            game.Network.Answer("backend.test", "", HttpStatusCode.InternalServerError);
        else if (server == Server.Babbling)
            game.Network.Answer("backend.test", "<html>Welcome to our hotel's network</html>");

        ScurryGame.Begin(game.Loop);
        // The silent server never finishes a request, so this holds only if the start goes on
        // without waiting for the answer.
        Assert.True(game.Driver.WaitUntil(() => game.Loop.Scenes.Active.Name == ScurryGame.LevelScene, seconds: 3));
    }

    [Theory]
    [InlineData("""{ "hosts": null }""", null)]
    [InlineData("""{ "hosts": """, "not valid JSON")]
    [InlineData("""{ "hosts": { "backend": "scurry.test:8080" } }""", "must begin with https://")]
    public void SettingsAtFaultDoNotKeepThePlayerOut(string settings, string? warning)
    {
        File.WriteAllText(Path.Combine(_folder, BackendSettings.FileName), settings);
        using var game = Prepare();
        ScurryGame.Begin(game.Loop);

        Assert.True(game.Driver.WaitUntil(static () => GameLoop.Current.Scenes.Active.Name == "GameScene", seconds: 3));
        // Where no warning is expected, no line of that level may be there at all; otherwise
        // exactly one must contain the text.
        Assert.Equal(warning == null ? 0 : 1, game.LogLines.Count(line => line.Level == LogLevel.Warning && line.Text.Contains(warning!)));
    }

    [Theory]
    [InlineData("health_config", """{ "baseMaxHealth": -1 }""")]
    [InlineData("health_config", """{ "baseMaxHealth": 5, "cooldownDurationMinutes": 0 }""")]
    [InlineData("storage_save_interval_seconds", "NaN")]
    [InlineData("level_config", """{ "DifficultyUIStartLevel": 0, "UniqueLevels": [], "LoopLevels": [{ "LevelID": 1, "LevelTime": [-1] }], "FeatureUnlocks": [] }""")]
    public void NoRemoteValueKeepsThePlayerOut(string key, string value)
    {
        // The key is also the file name, so the value is found as the remote value of that key.
        _assets.Write($"RemoteConfig/{key}.json", value);
        using var game = Prepare();
        ScurryGame.Begin(game.Loop);

        Assert.True(game.Driver.WaitUntil(static () => GameLoop.Current.Scenes.Active.Name == ScurryGame.LevelScene, seconds: 3));
        // Health is 5 in each case: a maximum of -1 is not taken over, and a cooldown of 0 minutes
        // does not upset it.
        Assert.Equal(5, ServiceLocator.HealthSystem.GetCurrentHealth());
        // Only the level_config case brings an empty list of unique levels. This shows that its
        // value was really taken in and the level still opened, in spite of a time of -1.
        Assert.Equal(key == "level_config", JsonController.RemoteLevelConfig.UniqueLevels.Count == 0);
    }

    /// Each start finds what the one before has saved, whatever the year was then.
    [Fact]
    public void NoYearOnTheClockKeepsThePlayerOut()
    {
        // The clock leaps both forward and back, so a start meets saved times that lie far in its
        // future or its past.
        foreach (int year in new[] { 2026, 1, 2038, 9999, 1970, 9999, 2026 })
        {
            using var game = Prepare(new DateTimeOffset(year, 12, 30, 12, 0, 0, TimeSpan.Zero));
            game.ExpectError("[ServerTime] Refresh failed: It cannot be");
            ScurryGame.Begin(game.Loop);
            Assert.True(game.Driver.WaitUntil(static () => GameLoop.Current.Scenes.Active.Name == ScurryGame.LevelScene, seconds: 3), $"{year}");
            // In the year 9999 less than 36 hours remain before the last moment a DateTimeOffset
            // can hold, so a huge span added here tests how its end is reckoned and saved.
            ServiceLocator.HealthSystem.AddInfiniteHealth(int.MaxValue);
            game.Driver.Wait(2);
            ServiceLocator.DataManager.SetMoney(1);
        }

        using (var game = Prepare())
        {
            ScurryGame.Begin(game.Loop);
            game.Driver.Wait(1);
            // SetMoney adds to what is there: 150 to begin with and 1 from each of the seven
            // starts make 157. A save lost on the way would show as a smaller sum.
            Assert.Equal(157, ServiceLocator.DataManager.Money);
        }
    }

    [Theory]
    [InlineData("""{ "isOpen": true }""", true)]
    [InlineData("""{ "isOpen": false }""", false)]
    [InlineData("open sesame", false)]
    public void OnlyAReadableSwitchOpensTheDevelopersOptions(string value, bool isOpen)
    {
        _assets.Write("RemoteConfig/admin_panel_control.json", value);
        using var game = Prepare();
        ScurryGame.Begin(game.Loop);

        Assert.True(game.Driver.WaitUntil(static () => GameInstaller.HasStarted, seconds: 3));
        // A value that cannot be read counts as closed.
        Assert.Equal(isOpen, GameInstaller.Instance!.IsAdminPanelActive);
    }

    /// A remote value opens the developer's panel on everybody's machine: there it asks for a password, and without one stays shut.
    [Theory]
    [InlineData(null, false)]
    [InlineData("""{ "isOpen": false, "AdminPanelPassword": "hop" }""", false)]
    [InlineData("""{ "isOpen": true }""", false)]
    [InlineData("""{ "isOpen": true, "AdminPanelPassword": "hop" }""", true)]
    public void NoPlayerOpensTheDevelopersPanelByAccident(string? remote, bool opensWithPassword)
    {
        // With null no file is written, which stands for a game that got no such remote value.
        if (remote != null)
            _assets.Write("RemoteConfig/admin_panel_control.json", remote);

        using var game = Prepare();
        ScurryGame.Begin(game.Loop);
        LevelCommands.Start(game.Driver, 1);
        game.Driver.Press("F1");
        game.Driver.Press("F2");
        Assert.False(IsOpen());

        // Each round first checks what the word before it did, so the panel must still be shut
        // after the first two. Only the last word is judged after the loop.
        foreach (string word in new[] { "", "hip", "hop" })
        {
            Assert.False(IsOpen());
            game.Driver.Type(word);
            game.Driver.Press("Return");
        }

        Assert.Equal(opensWithPassword, IsOpen());

        bool IsOpen() => game.Loop.Scenes.First<DebugPanel>() != null;
    }

    [Fact]
    public void AManagerThatFailsEndsTheStartInsteadOfHangingIt()
    {
        using var game = new TestGame();
        var installer = new GameInstaller { Managers = [ManagerEnums.HapticManager, ManagerEnums.HealthSystem] };
        installer.Object.Parent = game.Loop.Scenes.Active;
        // The task is kept here, because the test needs its exception. Waiting for IsInitialized
        // would tell nothing about a start that failed.
        var start = installer.Initialize();

        Assert.True(game.Driver.WaitUntil(() => start.IsCompleted, seconds: 2));
        // Task.Exception wraps the failure in an AggregateException, so the real one is its inner
        // exception.
        Assert.Equal("DataManager not found in GameInstaller.", start.Exception!.InnerException!.Message);
    }

    [Fact]
    public void AFailedSaveIsSaidOnTheScreen()
    {
        // On Linux each write to this device fails as if the disk were full.
        Assert.SkipUnless(File.Exists("/dev/full"), "Only Linux can pretend.");
        using var game = Prepare();
        // The link lies where the store writes its new file, so saving ends up at the full device.
        // It has to be there before the game starts.
        File.CreateSymbolicLink(Path.Combine(_folder, "settings-store.json.new"), "/dev/full");
        ScurryGame.Begin(game.Loop);

        Assert.True(game.Driver.WaitUntil(IsSaid, seconds: 3));
        // Long enough for the message to leave the screen. The next change of money must not bring
        // it up again at once.
        game.Driver.Wait(4);
        ServiceLocator.DataManager.SetMoney(1);
        game.Driver.Wait(0.1f);
        Assert.False(IsSaid());

        bool IsSaid() => game.Driver.Texts.Any(static shown => shown.Text.Contains("can't be saved", StringComparison.Ordinal));
    }

    [Fact]
    public void AWinIsPaidEvenWhenTheGameIsKilledBeforeTheCoinsArePickedUp()
    {
        const string store = "settings-store.json";
        string killed;
        using (var game = Prepare())
        {
            ScurryGame.Begin(game.Loop);
            LevelCommands.Start(game.Driver, 1);
            game.Loop.Scenes.First<GameplayController>()!.DebugWin();
            game.Driver.Wait(2);
            // Read while the game still runs, two seconds after the win and before anything is
            // picked up.
            killed = File.ReadAllText(Path.Combine(_folder, store));
        }

        // Puts that copy back over whatever was saved while the game shut down, as if it had been
        // killed at that moment.
        File.WriteAllText(Path.Combine(_folder, store), killed);
        for (int start = 0; start < 2; start++)
        {
            using var game = Prepare();
            ScurryGame.Begin(game.Loop);
            game.Driver.Wait(1);
            // The 150 coins of a new player and 40 for the win make 190. The second start gives
            // the same, so the win is not paid twice.
            Assert.Equal((2, 190), (ServiceLocator.DataManager.level, ServiceLocator.DataManager.Money));
        }
    }

    [Fact]
    public void AGiftIsShownInTheLevelAndTaken()
    {
        using var game = Prepare();
        // The null entries in the list and in the payload have to be passed over without losing
        // the real gift beside them.
        LocalBackend.Current.Answer("/api/v2/collectibles", static _ => new object?[]
        {
            null,
            new { id = 3, message = "Sorry for the trouble!", button_name = "Thanks", payload = new object?[] { null, new { key = "Currency", value = 500 }, new { key = "AddInfHeartLiveOps", value = int.MaxValue }, new { key = "Level", value = -5 } } },
        });
        ScurryGame.Begin(game.Loop);
        Assert.True(game.Driver.WaitUntil(() => game.Driver.Find("Sorry for the trouble!") != null, seconds: 4));
        game.Driver.Wait(0.5f);
        game.Driver.Tap("Thanks");
        game.Driver.Wait(0.1f);

        // 150 coins and the gift's 500 make 650. The level of -5 is not taken over, so it stays 1,
        // while the enormous span of hearts counts as unlimited health.
        Assert.Equal((650, 1, true), (ServiceLocator.DataManager.Money, ServiceLocator.DataManager.level, ServiceLocator.HealthSystem.IsUnlimitedHealthActive()));
        Assert.Null(game.Driver.Find("Sorry for the trouble!"));
    }

    private TestGame Prepare(DateTimeOffset? start = null)
    {
        // Replaces the first level with a tiny one, so that the start can reach a level that loads
        // from the test's own assets.
        _assets.Write("Levels/level_001.json", SmallLevel);
        return new TestGame(data: _folder, assets: _assets.Folder, start: start);
    }

    private sealed class SilentServer : HttpMessageHandler
    {
        /// <summary>
        /// Nobody ever completes this task, and the token is ignored, so cancelling the request
        /// does not end it either.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            new TaskCompletionSource<HttpResponseMessage>().Task;
    }
}
