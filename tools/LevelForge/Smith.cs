namespace Scurry.LevelForge;

/// Makes many levels of one recipe and keeps the one that is as hard as wished.
public static class Smith
{
    private const int Attempts = 40;
    private const int Testers = 50;
    private const double CloseEnough = 4;

    public static LevelConfig Forge(Recipe recipe)
    {
        var level = Drawing.Read(recipe);
        if (recipe.Boxes != null)
        {
            level.Targets = Boxes.Stand(level, recipe);
            return level;
        }

        var random = new Random(recipe.Seed);
        (List<List<TargetData?>?> Boxes, double Distance)? best = null;
        for (int attempt = 0; attempt < Attempts && !(best?.Distance <= CloseEnough); attempt++)
        {
            level.Targets = Boxes.Deal(level, recipe, malice: random.NextSingle(), random);
            double losers = 100 - 100.0 * Players.PlayCarelessly(level, Testers, recipe.Seed).Count / Testers;
            double distance = Math.Abs(losers - recipe.Losers);
            if (distance < (best?.Distance ?? double.PositiveInfinity) && Players.Solve(level).Solution != null)
                best = (level.Targets, distance);
        }

        level.Targets = best?.Boxes ?? throw new InvalidDataException("No level of this recipe can be won.");
        return level;
    }
}
