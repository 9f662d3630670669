namespace Scurry.LevelForge;

/// Those who try a level before it is shown to anybody.
internal static class Players
{
    /// Coarse, but the same game: fast enough for hundreds of tries.
    public const float QuickFrame = 0.1f;

    private const int MostTries = 400;

    /// So many are enough to tell a bad choice from one that only needs care.
    private const int TriesAfterAChoice = 25;

    /// Taps whatever moves until the level ends. Gives how many of a hundred lose.
    public static int PlayCarelessly(LevelConfig level, int players, int seed)
    {
        int lost = 0;
        for (int player = 0; player < players; player++)
        {
            var random = new Random(seed * players + player);
            using var game = new Rehearsal(level, QuickFrame);
            while (game.FindMoves() is { Count: > 0 } moves)
                game.Tap(moves[random.Next(moves.Count)]);

            if (game.Result != AdjudicationResultType.Success)
                lost++;
        }

        return 100 * lost / players;
    }

    /// Thinks ahead: takes what is wanted first, and after a lost game turns back to the last place with a choice.
    /// Begins with the holes that the level's tour wants to be tapped.
    public static Search Solve(LevelConfig level) => Solve(level, Tour.TapsOf(level), MostTries);

    /// Choices that can lose the level: some other hole could be tapped as well, and nobody wins after it.
    public static int CountDecisions(LevelConfig level, Vector2Int[] solution)
    {
        int decisions = 0;
        for (int i = 0; i < solution.Length; i++)
        {
            Vector2Int[] before = solution[..i];
            if (FindOthers(level, before, solution[i]).Exists(other => Solve(level, [.. before, other], TriesAfterAChoice).Solution == null))
                decisions++;
        }

        return decisions;
    }

    /// As the player will see it, in short frames.
    public static bool IsWonBy(LevelConfig level, Vector2Int[] taps)
    {
        using var game = new Rehearsal(level);
        foreach (var tap in taps)
            game.Tap(tap);

        return game.Result == AdjudicationResultType.Success;
    }

    private static Search Solve(LevelConfig level, Vector2Int[] begin, int mostTries)
    {
        var open = new Stack<Vector2Int[]>([begin]);
        var seen = new HashSet<string>();
        int deadEnds = 0;
        for (int tries = 0; tries < mostTries && open.TryPop(out var start); tries++)
        {
            using var game = new Rehearsal(level, QuickFrame);
            foreach (var tap in start)
                game.Tap(tap);

            while (seen.Add(Describe(game)) && game.FindMoves() is { Count: > 0 } moves)
            {
                var byNeed = moves.OrderByDescending(hole => Need(game, hole)).ToArray();
                foreach (var other in byNeed.Skip(1).Reverse())
                    open.Push([.. game.Taps, other.GridPosition]);

                game.Tap(byNeed[0]);
            }

            if (game.Result == AdjudicationResultType.Success)
                return new Search([.. game.Taps], deadEnds);

            if (game.Result != null)
                deadEnds++;
        }

        return new Search(null, deadEnds);
    }

    private static List<Vector2Int> FindOthers(LevelConfig level, Vector2Int[] taps, Vector2Int chosen)
    {
        using var game = new Rehearsal(level, QuickFrame);
        foreach (var tap in taps)
            game.Tap(tap);

        return [.. game.FindMoves().Select(static hole => hole.GridPosition).Where(hole => hole != chosen)];
    }

    /// How many would find room in the frontmost boxes now, less those who would have to wait.
    private static int Need(Rehearsal game, Portal hole)
    {
        int need = 0;
        foreach (var (colour, count) in game.Game.Pathfinding.FindSuitableStickmen(hole).CountBy(static result => result.Stickman.ColorProperty.GetColor()))
        {
            int room = game.Game.LevelStateQuery.TargetColumns.Sum(column => column.Count > 0 && column[0].IsColor(colour) ? column[0].RemainingCapacity : 0);
            need += 2 * Math.Min(room, count) - count;
        }

        return need;
    }

    /// The number of moves tells all counters, doors and shutters.
    private static string Describe(Rehearsal game)
    {
        var level = game.Game.LevelStateQuery;
        return string.Concat(level.AllStickmen.Select(static stickman => (char)('a' + (int)stickman.State)))
            + string.Join(",", level.TargetColumns.Select(static column => $"{column.Count}-{(column.Count > 0 ? column[0].ArrivedCount : 0)}"))
            + $"/{game.Taps.Count}";
    }

    /// The taps that win, if there are any, and how often the way there was lost.
    public sealed record Search(Vector2Int[]? Solution, int DeadEnds);
}
