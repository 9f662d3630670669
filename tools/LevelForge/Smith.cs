namespace Scurry.LevelForge;

/// Makes many levels of one recipe and keeps the one that is as hard as wished.
public static class Smith
{
    private const int Attempts = 40;
    private const int Testers = 50;
    private const double CloseEnough = 4;

    public static LevelConfig Forge(Recipe recipe)
    {
        var random = new Random(recipe.Seed);
        if (recipe.Boxes != null)
        {
            var level = Drawing.Read(recipe, random);
            level.Targets = Boxes.Stand(level, recipe);
            return level;
        }

        (LevelConfig Level, double Distance)? best = null;
        for (int attempt = 0; attempt < Attempts && !(best?.Distance <= CloseEnough); attempt++)
        {
            var level = Drawing.Read(recipe, random);
            if (!Boxes.TryDeal(level, recipe, malice: random.NextSingle(), random, out string stuck))
            {
                // Another filling may leave a way out; the same drawing never will.
                if (recipe.Fill.Length == 0)
                    throw new InvalidDataException($"Some people can never leave the board: {stuck}.");

                continue;
            }

            double losers = 100 - 100.0 * Players.PlayCarelessly(level, Testers, recipe.Seed).Count / Testers;
            double distance = Math.Abs(losers - recipe.Losers);
            if (distance < (best?.Distance ?? double.PositiveInfinity) && Players.Solve(level).Solution != null)
                best = (level, distance);
        }

        return best?.Level ?? throw new InvalidDataException("No level of this recipe can be won.");
    }
}
