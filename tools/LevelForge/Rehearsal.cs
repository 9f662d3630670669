namespace Scurry.LevelForge;

/// One try at a level: the game itself, without a window and without pauses between the taps.
public sealed class Rehearsal : IDisposable
{
    /// What a player with a good computer sees. Longer frames are faster and good enough to try things out.
    public const float RealFrame = 1 / 60f;

    private const float MostSecondsPerMove = 60;

    /// Nothing is ever written there.
    private static readonly DataFolder _folder = new(AppContext.BaseDirectory);

    private readonly GameLoop _loop;
    private readonly float _frame;

    public Rehearsal(LevelConfig level, float frame = RealFrame)
    {
        _frame = frame;
        _loop = new GameLoop(new Platform
        {
            Data = _folder,
            Assets = new Assets(_folder.Path),
            Settings = new KeyValueStore(_folder),
            Clock = new SteppedClock(DateTimeOffset.UnixEpoch),
            IsOnline = static () => false,
        });
        Level = LevelGenerator.Build(level, _loop.Scenes.Active);
        Step();
    }

    public LevelGenerator Level { get; }

    public GameplayController Game => Level.Game;

    public AdjudicationResultType? Result => Game.Result?.ResultType;

    /// In seconds.
    public double TimePlayed { get; private set; }

    /// The cells of the holes tapped so far.
    public List<Vector2Int> Taps { get; } = [];

    /// Holes that somebody would follow now.
    public List<Portal> FindMoves() => Result != null
        ? []
        : Game.LevelStateQuery.GetAcceptingPortals().FindAll(Game.LevelStateQuery.HasReachableSuitableStickmen);

    public void Tap(Vector2Int cell)
    {
        if (Game.Grid.GetItemAt(cell) is Portal hole)
            Tap(hole);
        else
            throw new InvalidDataException($"There is no hole at {cell}.");
    }

    /// Until everybody has arrived and the verdict is out.
    public void Tap(Portal hole)
    {
        Taps.Add(hole.GridPosition);
        Game.HandleHoleClicked(hole);
        double limit = TimePlayed + MostSecondsPerMove;
        for (int quiet = 0; quiet < 3 && Result == null; quiet = Game.IsSettled ? quiet + 1 : 0)
        {
            Step();
            if (TimePlayed > limit)
                throw new InvalidDataException($"People still move {MostSecondsPerMove} seconds after the tap at {hole.GridPosition}.");
        }
    }

    public void Dispose() => _loop.Dispose();

    private void Step()
    {
        _loop.Step(_frame);
        TimePlayed += _frame;
    }
}
