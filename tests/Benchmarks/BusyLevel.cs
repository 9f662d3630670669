using Scurry.Desktop;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Benchmarks;

/// The whole game, in a level of the benchmark's own, so that its figures can be compared for as long as it exists.
internal sealed class BusyLevel : IDisposable
{
    /// The most people there have ever been.
    public const int Crowded = 901;

    /// One or two of each kind of thing that can stand on a board, and hardly fewer people.
    public const int Obstacles = 902;

    private readonly PlayerFolder _folder;

    public BusyLevel(int id = Crowded)
    {
        var options = Options.Parse(["--headless", "--script", Environment.ProcessPath!, "--assets", AppContext.BaseDirectory]);
        _folder = new PlayerFolder(options);
        var platform = Machine.Describe(options, _folder.Path);
        Id = id;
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

    private int RoomFor(Portal hole) => Game.LevelStateQuery.TargetColumns
        .Where(column => column.Count > 0 && column[0].IsColor(hole.ColorProperty.GetColor()))
        .Sum(static column => column[0].RemainingCapacity);
}
