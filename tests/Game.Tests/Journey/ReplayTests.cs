using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Gameplay.Journey;
using Scurry.Game.Tests.ManyGames;

namespace Scurry.Game.Tests.Journey;

/// What was played comes out the same when it is replayed, and the player keeps what they have. SCURRY_REPLAYS says how
/// many random levels are played.
public sealed class ReplayTests : IDisposable
{
    private const float LongestReplay = 1200;

    private readonly OwnAssets _assets = new();

    public ReplayTests() => _assets.Write("RemoteConfig/journey_recorder_keep_count.json", "3");

    public void Dispose() => _assets.Dispose();

    /// With boosters and lost levels that went on.
    [Fact]
    public void RandomLevelsEndTheSameWayTwice()
    {
        int games = int.Parse(Environment.GetEnvironmentVariable("SCURRY_REPLAYS") ?? "2");
        for (int seed = 0; seed < games; seed++)
        {
            using var game = new TestGame(ScurryGame.FirstScene, seed, assets: _assets.Folder, liveEvents: true);
            RandomTaps.Play(game, seed);
            string file = JourneyStorage.List().First(static path => path.Contains("_win_"));
            Replay(game, file);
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
            if (seen.Count == known)
                continue;

            Win(game, int.Parse(name[^3..]));
            Replay(game, JourneyStorage.LatestPath()!);
        }
    }

    private static void Win(TestGame game, int id)
    {
        LevelCommands.Start(game.Driver, id);
        var level = game.Loop.Scenes.First<GameplayController>()!;
        foreach (string tap in File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Solutions", $"level_{id:D3}.taps")).Split())
        {
            if (tap.Split(',') is not [var x, var y] || level.Result != null)
                continue;

            game.Loop.Scenes.First<InputHandler>()!.Click((GridItem?)level.Grid.GetItemAt(new(int.Parse(x), int.Parse(y))));
            game.Driver.Wait(0.1f);
            game.Driver.WaitUntil(() => level.Result != null || level.IsSettled, 30);
        }

        Assert.True(game.Driver.WaitUntil(() => level.Result is { IsSuccess: true }), $"Level {id}");
    }

    private static void Replay(TestGame game, string file)
    {
        game.Driver.Wait(1);
        var recorded = JourneyStorage.Load(file)!;
        ServiceLocator.DataManager.PlayerSaveDataStorage.IsLevelBeingPlayed = false;
        string before = Belongings();
        var replay = PlaybackController.Play(file)!;
        Assert.True(game.Driver.WaitUntil(() => !replay.Exists, LongestReplay), file);
        Assert.Equal((file, recorded.Result, recorded.MoveCount), (file, replay.Result, replay.MoveCount));
        Assert.Equal(before, Belongings());
    }

    /// All that the player's record says, but for what time it is.
    private static string Belongings() =>
        Regex.Replace(JsonConvert.SerializeObject(ServiceLocator.DataManager.PlayerSaveDataStorage), "\"2026-[^\"]*\"", "now");
}
