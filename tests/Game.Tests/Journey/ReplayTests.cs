/*
 * Plays levels, replays their recordings through PlaybackController and compares both the outcome
 * and the player's saved data. The usual path is to start a TestGame on the assets of this class,
 * play by random taps, stored solutions or a script, take the file from JourneyStorage and hand it
 * to Replay. Other tests feed a hand-made input source instead and look at what happens in the
 * middle of a replay or after it is broken off. ServiceLocator and JourneyStorage are static, so
 * they are read while the game in question is alive.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Gameplay.Journey;
using Scurry.Game.Tests.Gameplay;
using Scurry.Game.Tests.ManyGames;

namespace Scurry.Game.Tests.Journey;

/// What was played comes out the same when it is replayed, and the player keeps what they have. SCURRY_REPLAYS says how
/// many random levels are played.
public sealed class ReplayTests : IDisposable
{
    /// <summary>
    /// Limit in seconds for waiting until a replay has removed itself. It only cuts off a replay
    /// that hangs, as the wait ends with the replay.
    /// </summary>
    private const float LongestReplay = 1200;

    /// <summary>
    /// xUnit creates the class anew for each test case, so what one case writes here is not seen by
    /// the next.
    /// </summary>
    private readonly OwnAssets _assets = new();

    public ReplayTests() => _assets.Write("RemoteConfig/journey_recorder_keep_count.json", "3");

    public void Dispose() => _assets.Dispose();

    /// With boosters and lost levels that went on.
    [Fact]
    public void RandomLevelsEndTheSameWayTwice()
    {
        // Unset means two games. The number is also the range of seeds, so a failing seed comes up
        // again in any run with at least as many games.
        int games = int.Parse(Environment.GetEnvironmentVariable("SCURRY_REPLAYS") ?? "2");
        for (int seed = 0; seed < games; seed++)
        {
            using var game = new TestGame(ScurryGame.FirstScene, seed, assets: _assets.Folder, liveEvents: true);
            RandomTaps.Play(game, seed);
            // A random game may leave lost recordings too. The list begins with the newest, so
            // this is the last level won.
            string file = JourneyStorage.List().First(static path => path.Contains("_win_"));
            Replay(game, file);
            // The second run shows that the first one changed neither the file nor anything else
            // that the outcome depends on.
            Replay(game, file);
        }
    }

    /// Some of the game's levels, until each kind of thing has stood on a board.
    [Fact]
    public void LevelsOfEveryKindEndAsTheyDid()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        var seen = new HashSet<Type>();
        foreach (string name in game.Platform.Assets.Under("Levels"))
        {
            var config = LevelJson.Read(game.Platform.Assets.ReadText(name)!);
            int known = seen.Count;
            seen.UnionWith(config.Objects.Select(static thing => thing!.GetType()));
            seen.UnionWith(config.Targets.SelectMany(static column => column!).Select(static target => target!.GetType()));
            // No new type in this level, neither among its objects nor its targets, so playing it
            // would prove nothing more. This keeps the number of levels played small.
            if (seen.Count == known)
                continue;

            Win(game, int.Parse(name[^3..]));
            Replay(game, JourneyStorage.LatestPath()!);
        }
    }

    /// A level of six seconds for two taps, in which the player does something else as well.
    [Theory]
    [InlineData("tap-hole 0,0", "wait 2", "tap Pause", "wait 9", "tap Close", "wait 1", "tap-hole 0,2")]
    [InlineData("tap-hole 0,0", "wait 9", "tap \"Play on\"", "wait 1", "tap-hole 0,2")]
    [InlineData("booster Rainbow", "wait 1", "booster Rainbow", "wait 1", "tap-hole 0,0", "wait 1", "tap-hole 0,2")]
    [InlineData("booster Rainbow", "wait 1", "tap-hole 0,0", "wait 1")]
    [InlineData("booster Rainbow", "wait 1", "booster Ufo", "wait 1", "tap-person 4,0", "wait 5", "tap-hole 0,2")]
    public void WhatElseThePlayerDidIsDoneAgain(params string[] script) => WinAndReplay(PlayedLevel.Draw("R.r/B.b", "r b"), 6, script);

    /// Blue waits in the only slot until the orb sends it home. Without that, yellow would lose the level.
    [Fact]
    public void TheRainbowOrbHelpsAgain()
    {
        // Must be written before WinAndReplay creates its game. The -1 passed below is a level
        // without a time limit, as the waits alone take 13 seconds.
        _assets.Write("RemoteConfig/rainbow_orb_data.json", """{ "isActive": true, "activationThreshold": 0, "barFillTargetPercent": 1 }""");
        WinAndReplay(PlayedLevel.Draw("RBGY/rbgy", "rgby", slots: 1), -1,
            "tap-hole 0,0", "wait 3", "tap-hole 2,0", "wait 3", "tap \"Rainbow Orb\"", "wait 4", "tap-hole 6,0", "wait 3", "tap-hole 4,0");
    }

    /// However long the machine takes for each picture.
    [Fact]
    public void HastyTapsMeetTheSameBoardAgain()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        var random = new Random(1);
        // Each picture takes between 5 and 49 milliseconds. The replay goes on drawing from the
        // same random numbers, so its pictures differ in length from those of the first play.
        var driver = new Driver(game.Loop) { Frame = _ => game.Loop.Step(random.Next(5, 50) / 1000f) };
        LevelCommands.Start(driver, 1);
        var boards = new List<string>();
        // Listens for the load instead of one handler, because the replay loads the level again
        // and its clicks must be noted too.
        using var loading = GameEvents.OnLevelLoaded.Listen(() =>
            game.Loop.Scenes.First<InputHandler>()!.OnHoleClicked += _ => boards.Add(LevelCommands.DescribeState()));

        LevelCommands.Start(driver, 21);
        var holes = game.Loop.Scenes.First<GameplayController>()!.LevelStateQuery.AllPortals;
        for (int taps = 0; taps < 20; taps++)
            driver.Tap(holes[taps % holes.Count].Look.Object);

        // Leaving level 21 closes its recording, which makes it the latest one for the replay
        // below.
        LevelCommands.Start(driver, 1);
        string[] played = [.. boards];
        boards.Clear();
        var replay = PlaybackController.Play(JourneyStorage.LatestPath()!)!;
        Assert.True(driver.WaitUntil(() => !replay.Exists, LongestReplay));
        // Without this count, two empty lists would pass as equal.
        Assert.Equal(20, played.Length);
        Assert.Equal(played, boards);
    }

    [Fact]
    public void TheMenuNeedsNoEvenSteps()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 1);
        Assert.True(game.Loop.HasEvenSteps);
        Home.Open().Forget();
        game.Driver.Wait(2);
        Assert.False(game.Loop.HasEvenSteps);
        LevelCommands.Start(game.Driver, 1);
        Assert.True(game.Loop.HasEvenSteps);
    }

    /// What lies on the disk in the middle of a replay is what a killed game leaves.
    [Fact]
    public void AKilledReplayCostsNothing()
    {
        using var disk = new OwnAssets();
        string before;
        // The block disposes the first game before the next one starts from the copied files.
        using (var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder))
        {
            LevelCommands.Start(game.Driver, 1);
            ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(30);
            // The level just started is marked as being played, but after the restart none is. The
            // text is adjusted so that this one difference doesn't count.
            before = Belongings().Replace("\"IsLevelBeingPlayed\":true", "\"IsLevelBeingPlayed\":false");
            // The tap at 90 seconds is there only to keep the replay running past the wait of 40.
            // The booster at 3 seconds makes it use something that the player must not lose.
            var replay = PlaybackController.Play(new RecordedJourneyInputSource(new()
            {
                Snapshot = new() { LevelId = 12, PlayerLevel = 12, LastPlayedUniqueLevel = 11 },
                Events = [new BoosterActivatedEvent { ElapsedMs = 3000, BoosterType = BoosterType.ExtraSlot }, new TapEmptyEvent { ElapsedMs = 90_000 }],
            }));
            game.Driver.Wait(40);
            // During the replay the data manager shows the recorded player, level 12 without extra
            // slots, and not the real one of level 30.
            Assert.Equal((12, 0), (ServiceLocator.DataManager.level, ServiceLocator.DataManager.GetExtraSlotBoosterCount));
            // Copied while the game still runs, so nothing that happens on leaving the replay can
            // have tidied the files.
            foreach (string file in Directory.GetFiles(game.Platform.Data.Path))
                File.Copy(file, Path.Combine(disk.Folder, Path.GetFileName(file)));

            // Whoever begins another level is themselves again.
            LevelCommands.Start(game.Driver, 2);
            Assert.Equal((false, 30, true), (replay.Exists, ServiceLocator.DataManager.level, JourneyRecorderService.Instance.IsRecording));
        }

        using var next = new TestGame(ScurryGame.FirstScene, data: disk.Folder);
        Assert.True(next.Driver.WaitUntil(static () => GameInstaller.HasStarted));
        Assert.Equal(before, Belongings());
        // The level that was broken off must not have cost a heart either.
        Assert.Equal(5, ServiceLocator.HealthSystem.GetCurrentHealth());
    }

    [Fact]
    public void WhatIsPaidDuringAReplayArrivesAfterIt()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 1);
        int before = ServiceLocator.DataManager.Money;
        // The late tap keeps the replay alive for the whole purchase, which is made with the real
        // player's record set aside.
        var replay = PlaybackController.Play(new RecordedJourneyInputSource(new()
        {
            Snapshot = new() { LevelId = 2, PlayerLevel = 2 },
            Events = [new TapEmptyEvent { ElapsedMs = 90_000 }],
        }));
        game.Driver.Wait(10);
        ServiceLocator.IAPManager.BuyProduct(PurchaseTypeIAP.coin1, IAPSource.game_ui, PaymentBackendType.StoreIAP);
        game.Driver.Wait(0.5f);
        game.Driver.Tap("Buy");
        game.Driver.Wait(0.5f);
        // Destroying the object ends the replay early, and with that the coins can reach the
        // player's own record.
        replay.Object.Destroy();
        game.Driver.Wait(1);
        Assert.True(ServiceLocator.DataManager.Money > before);
    }

    [Fact]
    public void AHuntWhoseTimeRunsOutDuringAReplayIsOver()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder, start: new(2026, 1, 30, 13, 0, 0, TimeSpan.Zero), liveEvents: true);
        LevelCommands.Start(game.Driver, 1);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(45);
        var hunts = ServiceLocator.MeteorHuntManager;
        hunts.TryInitializeEvent();
        Assert.True(hunts.IsEventActive);
        var replay = PlaybackController.Play(new RecordedJourneyInputSource(new()
        {
            Snapshot = new() { LevelId = 2, PlayerLevel = 2 },
            Events = [new TapEmptyEvent { ElapsedMs = 90_000 }],
        }));
        game.Driver.Wait(10);
        game.Clock.Advance(TimeSpan.FromDays(8));
        game.Driver.Wait(2);
        replay.Object.Destroy();
        // The end of the replay alone doesn't close the hunt, although its time has run out.
        // Announce does so, and before its first wait, as the next check follows without a frame
        // between.
        Assert.True(hunts.IsEventActive);
        hunts.Announce(CancellationToken.None).Forget();
        Assert.False(hunts.IsEventActive);
    }

    [Fact]
    public void ALevelWithoutARecordingIsLeftToThePlayer()
    {
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        LevelCommands.Start(game.Driver, 1);
        // This source has a snapshot but no events, so the replay soon removes itself. Level 5
        // stays loaded, while the player is back at their own level 1 instead of 40.
        var replay = PlaybackController.Play(new AIJourneyInputSource(new() { LevelId = 5, PlayerLevel = 40 }));
        Assert.True(game.Driver.WaitUntil(() => !replay.Exists));
        game.Driver.Wait(2);
        Assert.Equal((5, 1), (ServiceLocator.GameLauncher.CurrentLoadedLevelId, ServiceLocator.DataManager.level));

        var level = game.Loop.Scenes.First<GameplayController>()!;
        // A hole with fitting people in reach is chosen, because the test needs a tap that counts
        // as a move.
        LevelCommands.TapHole(game.Driver, level.LevelStateQuery.AllPortals.First(level.LevelStateQuery.HasReachableSuitableStickmen).GridPosition);
        Assert.Equal(1, level.LevelStateQuery.MoveCount);
    }

    private void WinAndReplay(LevelConfig level, int seconds, params string[] script)
    {
        _assets.Write("Levels/level_901.json", LevelJson.Write(level));
        // With no unique levels and a single looped one, launching at player level 60 can only
        // lead to level 901.
        _assets.Write("RemoteConfig/level_config.json", $$"""
            { "DifficultyUIStartLevel": 99, "UniqueLevels": [], "LoopLevels": [{ "LevelID": 901, "LevelTime": [{{seconds}}] }], "FeatureUnlocks": [] }
            """);
        using var game = new TestGame(ScurryGame.FirstScene, assets: _assets.Folder);
        Script.AddCommands(game.Loop.Commands, TextWriter.Null);
        // The coins and boosters are given before the launch, so that the script can pay for "Play
        // on" and use the boosters.
        Script.Run(game.Driver, "start", ["player-level 60", "give Coin 5000", "give UfoBooster 1", "give RainbowBooster 1"]);
        ServiceLocator.DataManager.PlayerSaveDataStorage.RainbowOrbInGameTutorial = true;
        ServiceLocator.GameLauncher.LaunchGame().Forget();
        Script.Run(game.Driver, "level", ["wait 3", .. script, "wait 5"]);

        string file = JourneyStorage.LatestPath()!;
        // A script that loses its level fails here, before the replay could be blamed.
        Assert.Contains("_win_", file);
        Replay(game, file);
    }

    private static void Win(TestGame game, int id)
    {
        LevelCommands.Start(game.Driver, id);
        var level = game.Loop.Scenes.First<GameplayController>()!;
        foreach (string tap in File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Solutions", $"level_{id:D3}.taps")).Split())
        {
            // Splitting at white space leaves empty pieces between line breaks, which are no pair
            // of numbers and are skipped. Taps left over after the level has ended are skipped as
            // well.
            if (tap.Split(',') is not [var x, var y] || level.Result != null)
                continue;

            game.Loop.Scenes.First<InputHandler>()!.Click((GridItem?)level.Grid.GetItemAt(new(int.Parse(x), int.Parse(y))));
            // Gives the tap time to set something moving. Asked at once, the board might still
            // call itself settled and the next tap would come too early.
            game.Driver.Wait(0.1f);
            // Running out of these 30 seconds is not an error in itself; the check after the loop
            // decides.
            game.Driver.WaitUntil(() => level.Result != null || level.IsSettled, 30);
        }

        Assert.True(game.Driver.WaitUntil(() => level.Result is { IsSuccess: true }), $"Level {id}");
    }

    private static void Replay(TestGame game, string file)
    {
        game.Driver.Wait(1);
        var recorded = JourneyStorage.Load(file)!;
        // The replay leaves this flag off, so it is cleared before the record is taken for
        // comparison.
        ServiceLocator.DataManager.PlayerSaveDataStorage.IsLevelBeingPlayed = false;
        string before = Belongings();
        var replay = PlaybackController.Play(file)!;
        Assert.True(game.Driver.WaitUntil(() => !replay.Exists, LongestReplay), file);
        // The file stands on both sides only so that a failure message names it. The results can
        // still be read, as the C# object outlives the destroyed one in the scene.
        Assert.Equal((file, recorded.Result, recorded.MoveCount), (file, replay.Result, replay.MoveCount));
        Assert.Equal(before, Belongings());
    }

    /// All that the player's record says, but for what time it is.
    private static string Belongings() =>
        Regex.Replace(JsonConvert.SerializeObject(ServiceLocator.DataManager.PlayerSaveDataStorage), "\"(2026-[^\"]*)?\"", "now");
}
