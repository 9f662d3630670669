using System.Globalization;
using Scurry.Desktop;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Benchmarks;

/// The whole game, in the level with the most people.
internal sealed class BusyLevel : IDisposable
{
    private readonly PlayerFolder _folder;

    public BusyLevel()
    {
        var options = Options.Parse(["--headless", "--script", Environment.ProcessPath!]);
        _folder = new PlayerFolder(options);
        var platform = Machine.Describe(options, _folder.Path);
        Id = platform.Assets.Under("Levels").Select(static level => int.Parse(level[^3..], CultureInfo.InvariantCulture)).MaxBy(id => CountPeople(platform.Assets, id));
        Loop = new GameLoop(platform, seed: 1);
        ScurryGame.Begin(Loop);
    }

    public int Id { get; }

    public GameLoop Loop { get; }

    public GameplayController Game { get; private set; } = null!;

    public bool IsOver => Game.State == GameState.GameOver;

    public int Runners => Game.LevelStateQuery.AllStickmen.Count(static stickman =>
        stickman.State is StickmanState.GoingToHole or StickmanState.GoingToTarget or StickmanState.GoingToSlot);

    /// From its beginning, also when it has been played before.
    public void Start()
    {
        LevelCommands.Start(new Driver(Loop), Id);
        Game = Loop.Scenes.First<GameplayController>()!;
    }

    /// Taps the hole whose people are wanted most. False when nobody can go anywhere.
    public bool Send()
    {
        var holes = Game.LevelStateQuery.GetAcceptingPortals().FindAll(Game.LevelStateQuery.HasReachableSuitableStickmen);
        if (holes.Count == 0)
            return false;

        Game.HandleHoleClicked(holes.MaxBy(RoomFor)!);
        return true;
    }

    public void Dispose()
    {
        Loop.Dispose();
        _folder.Dispose();
    }

    private static int CountPeople(Assets assets, int id) =>
        assets.ReadText($"Levels/level_{id:D3}") is { } text
            ? LevelJson.Read(text).Targets.Sum(static column => column?.Sum(static target => target?.Capacity ?? 0) ?? 0)
            : 0;

    private int RoomFor(Portal hole) => Game.LevelStateQuery.TargetColumns
        .Where(column => column.Count > 0 && column[0].IsColor(hole.ColorProperty.GetColor()))
        .Sum(static column => column[0].RemainingCapacity);
}
