namespace Scurry.LevelForge;

/// One try at a level: the game itself, without a window.
internal sealed class Rehearsal : IDisposable
{
    /// What a player with a good computer sees.
    public const float RealFrame = 1 / 60f;

    /// Coarse, but the same game: fast enough for thousands of tries.
    public const float QuickFrame = 0.1f;

    private const float MostSecondsPerMove = 60;

    /// Nothing is ever written there.
    private static readonly DataFolder _folder = new(AppContext.BaseDirectory);

    private readonly GameLoop _loop;
    private readonly float _frame;

    public Rehearsal(LevelConfig level, float frame)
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
        Game = LevelGenerator.Build(level, _loop.Scenes.Active).Game;
        Step();
    }

    public GameplayController Game { get; }

    public LevelStateQuery State => Game.LevelStateQuery;

    public AdjudicationResultType? Result => Game.Result?.ResultType;

    /// In seconds.
    public double TimePlayed { get; private set; }

    /// The holes tapped so far.
    public List<Vector2Int> Taps { get; } = [];

    /// Holes that somebody would follow now.
    public IEnumerable<Portal> FindMoves() => Result != null ? [] : State.GetAcceptingPortals().Where(State.HasReachableSuitableStickmen);

    /// False if nobody followed.
    public bool Tap(Vector2Int cell)
    {
        int before = State.MoveCount;
        if (Game.Grid.GetItemAt(cell) is Portal hole)
            Game.HandleHoleClicked(hole);

        if (State.MoveCount == before)
            return false;

        Taps.Add(cell);
        return true;
    }

    /// Until everybody has arrived and the verdict is out.
    public void Settle()
    {
        double limit = TimePlayed + MostSecondsPerMove;
        for (int quiet = 0; quiet < 3 && Result == null; quiet = Game.IsSettled ? quiet + 1 : 0)
        {
            Step();
            if (TimePlayed > limit)
                throw new InvalidDataException($"People still move {MostSecondsPerMove} seconds after the taps {string.Join(' ', Taps)}.");
        }
    }

    public void Wait(double seconds)
    {
        for (double end = TimePlayed + seconds; TimePlayed < end && Result == null;)
            Step();
    }

    public void Dispose() => _loop.Dispose();

    private void Step()
    {
        _loop.Step(_frame);
        TimePlayed += _frame;
    }
}
