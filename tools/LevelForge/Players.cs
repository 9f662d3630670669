namespace Scurry.LevelForge;

/// Those who try a level before it is shown to anybody.
public static class Players
{
    /// Coarse, but the same game: fast enough for hundreds of tries.
    public const float QuickFrame = 0.1f;

    private const int MostTries = 400;

    /// Taps whatever moves until the level ends. Gives the taps of those who won.
    public static List<Vector2Int[]> PlayCarelessly(LevelConfig level, int players, int seed)
    {
        var wins = new List<Vector2Int[]>();
        for (int player = 0; player < players; player++)
        {
            var random = new Random(HashCode.Combine(seed, player));
            using var game = new Rehearsal(level, QuickFrame);
            while (game.FindMoves() is { Count: > 0 } moves)
                game.Tap(moves[random.Next(moves.Count)]);

            if (game.Result == AdjudicationResultType.Success)
                wins.Add([.. game.Taps]);
        }

        return wins;
    }

    /// Thinks ahead: takes what is wanted first, and after a lost game turns back to the last place with a choice.
    public static Search Solve(LevelConfig level)
    {
        var open = new Stack<Vector2Int[]>([[]]);
        var seen = new HashSet<string>();
        int deadEnds = 0;
        for (int tries = 0; tries < MostTries && open.TryPop(out var start); tries++)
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

    /// How much room there is for these people now, the frontmost boxes only.
    private static int Need(Rehearsal game, Portal hole)
    {
        int need = 0;
        foreach (var column in game.Game.LevelStateQuery.TargetColumns)
        {
            if (column.Count > 0 && column[0].IsColor(hole.ColorProperty.GetColor()))
                need += column[0].RemainingCapacity;
        }

        return need;
    }

    private static string Describe(Rehearsal game)
    {
        var level = game.Game.LevelStateQuery;
        return string.Concat(level.AllStickmen.Select(static stickman => (char)('a' + (int)stickman.State)))
            + string.Join(",", level.TargetColumns.Select(static column => $"{column.Count}-{(column.Count > 0 ? column[0].ArrivedCount : 0)}"));
    }

    /// The taps that win, if there are any, and how often the way there was lost.
    public sealed record Search(Vector2Int[]? Solution, int DeadEnds);
}
