namespace Scurry.LevelForge;

/// Makes many levels of one recipe and keeps the one that is as hard as wished.
internal static class Smith
{
    private const int Attempts = 60;
    private const int Testers = 40;
    private const int FirstTesters = 8;
    private const int FarOff = 40;
    private const int CloseEnough = 5;

    /// More than so many percent of the taps on one hole are dull.
    private const int MostOnOneHole = 40;

    public static LevelConfig Forge(Recipe recipe)
    {
        var random = new Random(recipe.Seed);
        if (recipe.Boxes != null)
        {
            var level = Drawing.Read(recipe, random);
            level.Targets = Boxes.Stand(level, recipe);
            return level;
        }

        (LevelConfig Level, int Distance)? best = null;
        string stuck = "";
        for (int attempt = 0; attempt < Attempts && !(best?.Distance <= CloseEnough); attempt++)
        {
            var level = Drawing.Read(recipe, random);
            if (!Boxes.TryDeal(level, recipe, malice: random.NextSingle(), random, out stuck))
                continue;

            // A few players are enough to see that a level is nothing like the wish.
            if (Math.Abs(Players.PlayCarelessly(level, FirstTesters, recipe.Seed) - recipe.Losers) > FarOff && best != null)
                continue;

            int distance = Math.Abs(Players.PlayCarelessly(level, Testers, recipe.Seed) - recipe.Losers);
            if (distance >= (best?.Distance ?? int.MaxValue) || Players.Solve(level).Solution is not { } solution)
                continue;

            distance += Math.Max(0, ShareOfOneHole(solution) - MostOnOneHole);
            if (distance < (best?.Distance ?? int.MaxValue) && Players.IsWonBy(level, solution))
                best = (level, distance);
        }

        return best?.Level ?? throw new InvalidDataException(stuck.Length > 0 ? $"Some people never left the board: {stuck}." : "No level of this recipe can be won.");
    }

    /// In percent.
    public static int ShareOfOneHole(Vector2Int[] taps) => 100 * taps.CountBy(static tap => tap).Max(static hole => hole.Value) / taps.Length;
}
