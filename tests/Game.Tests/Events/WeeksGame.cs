using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Events;

/// A game in which weeks go by. It begins on a Monday at ten.
internal abstract class WeeksGame : IDisposable
{
    private static readonly DateTimeOffset _monday = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-weeks-").FullName;
    private readonly OwnAssets _assets = new();

    /// With the event's own files, by name.
    protected WeeksGame(int level, params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
            _assets.Write($"RemoteConfig/{name}.json", text);

        Game = Open(_monday);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
    }

    public TestGame Game { get; private set; }

    public static void Win(int times = 1)
    {
        for (int i = 0; i < times; i++)
            GameplayEvents.PublishLevelWin(new LevelWinData(true, false, false));
    }

    /// As if it had been killed. Days are counted from the first Monday.
    public void Restart(double day)
    {
        Game.Dispose();
        Game = Open(_monday.AddDays(day));
    }

    /// The game stays open.
    public void Pass(double days)
    {
        Game.Clock.Advance(TimeSpan.FromDays(days));
        Game.Driver.Wait(6);
    }

    public void Dispose()
    {
        Game.Dispose();
        _assets.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private TestGame Open(DateTimeOffset now)
    {
        var game = new TestGame(ScurryGame.FirstScene, data: _folder, assets: _assets.Folder, start: now);
        LevelCommands.Start(game.Driver, 1);
        return game;
    }
}
