namespace Scurry.LevelForge;

/// Makes many levels of one recipe and keeps the one that comes nearest to the curve.
internal static class Smith
{
    private const int Attempts = 160;

    /// Cheap to find out: people who are in each other's way for ever.
    private const int MostDrawings = 400;

    /// So many attempts begin anew, until one is worth working on. From then on every third does.
    private const int FirstSketches = 12;

    public static LevelConfig Forge(string name, Recipe recipe)
    {
        var random = new Random(recipe.Seed);
        if (recipe.Boxes != null)
        {
            var level = Drawing.Read(recipe);
            level.Targets = Boxes.Stand(level, recipe);
            level.Tutorial = recipe.Tour?.Write(recipe, level);
            return level;
        }

        LevelConfig? best = null;
        double distance = double.MaxValue;
        string stuck = "No level of this recipe can be won.";
        int attempt = 0;
        for (int drawing = 0; drawing < MostDrawings && attempt < Attempts && distance > 0; drawing++)
        {
            LevelConfig level;
            if (best != null && attempt >= FirstSketches && attempt % 3 > 0)
            {
                level = Boxes.Exchange(best, random);
            }
            else
            {
                level = Drawing.Read(recipe);
                if (!Boxes.TryDeal(level, recipe, malice: random.NextSingle(), random, out string rest))
                {
                    stuck = $"These people never left the board:\n{rest}";
                    continue;
                }
            }

            attempt++;
            level.Tutorial = recipe.Tour?.Write(recipe, level);
            double found = new Trial(name, level).Measure(distance);
            if (found < distance)
                (best, distance) = (level, found);
        }

        return best ?? throw new InvalidDataException(stuck);
    }
}
