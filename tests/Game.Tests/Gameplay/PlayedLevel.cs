using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// A board without the rest of the game, drawn with two cells a letter: large letters are holes, small ones groups.
/// The targets of each column are given from front to back and take four people each.
internal sealed class PlayedLevel : IDisposable
{
    private const string Colors = ".rgbypoklh";

    private readonly TestGame _game = new();

    public PlayedLevel(string board, string targets, int slots = 4)
        : this(Draw(board, targets, slots))
    {
    }

    public PlayedLevel(LevelConfig level) => Generator = LevelGenerator.Build(level, _game.Loop.Scenes.Active);

    public LevelGenerator Generator { get; }

    public GameplayController Game => Generator.Game;

    public AdjudicationResultType? Result => Game.Result?.ResultType;

    public static char LetterOf(ColorType color) => Colors[(int)color];

    public static ColorType ColorOf(char letter) => (ColorType)Colors.IndexOf(char.ToLowerInvariant(letter));

    /// The colours that a hole could call now, such as "by".
    public string Callable => string.Concat(Game.LevelStateQuery.AllPortals
        .Where(static hole => hole.IsAccepting())
        .SelectMany(Game.Pathfinding.FindSuitableStickmen)
        .Select(static result => LetterOf(result.Stickman.ColorProperty.GetColor()))
        .Distinct()
        .Order());

    public Portal Hole(char color) => Game.LevelStateQuery.AllPortals.Single(hole => hole.ColorProperty.IsColor(ColorOf(color)));

    /// A drawn board with other things on it.
    public static PlayedLevel With(string board, string targets, params LevelObjectData[] others)
    {
        var level = Draw(board, targets);
        level.Objects.AddRange(others);
        return new PlayedLevel(level);
    }

    public T Obstacle<T>() where T : Obstacle => Game.LevelStateQuery.AllObstacles.OfType<T>().Single();

    public static LevelConfig Draw(string board, string targets, int slots = 4)
    {
        string[] rows = board.Split('/');
        var level = new LevelConfig { GridWidth = 2 * rows.Max(static row => row.Length), GridHeight = 2 * rows.Length, SlotCount = slots };
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
            {
                if (rows[y][x] != '.')
                    level.Objects.Add(Describe(rows[y][x], new Vector2Int(2 * x, 2 * y)));
            }
        }

        level.Targets = [.. targets.Split(' ').Select(static (column, index) =>
            column.Select(color => (TargetData?)new SimpleTargetData { Column = index, Color = ColorOf(color), Capacity = 4 }).ToList())];
        return level;
    }

    /// Taps one hole after another, each when everybody has arrived.
    public void Tap(string holes)
    {
        foreach (char hole in holes)
        {
            Game.HandleHoleClicked(Hole(hole));
            Settle();
        }
    }

    /// Until everybody has arrived and the verdict is out.
    public void Settle()
    {
        do
        {
            Wait(0.1f);
            if (!_game.Driver.WaitUntil(() => Game.State == GameState.GameOver || Game.IsSettled, seconds: 30))
                Assert.Fail($"{Game.State}, and people still move after 30 seconds: {string.Join(" ", Game.LevelStateQuery.AllStickmen.Select(static stickman => stickman.State))}");

            Wait(0.1f);
        }
        while (Game.State != GameState.GameOver && !Game.IsSettled);
    }

    public void Wait(float seconds) => _game.Driver.Wait(seconds);

    public void Dispose() => _game.Dispose();

    private static LevelObjectData Describe(char letter, Vector2Int at) => char.IsUpper(letter)
        ? new SimplePortalData { Color = ColorOf(letter), Size = 2, GridPosition = at }
        : new StickmanGroupData { Color = ColorOf(letter), GridPosition = at };
}
