namespace Scurry.LevelForge;

/// Makes many levels of one recipe and keeps the one that is as hard as wished.
internal static class Smith
{
    private const int Attempts = 60;

    /// Cheap to find out: people who are in each other's way for ever.
    private const int MostDrawings = 400;

    private const int Testers = 40;
    private const int FirstTesters = 8;
    private const int FarOff = 40;
    private const int CloseEnough = 5;

    /// More than so many percent of the taps on one hole are dull.
    private const int MostOnOneHole = 40;

    /// From so many losers on a level should have a choice that matters; one without is so much further from the wish.
    private const int Tricky = 40;
    private const int NoDecision = 15;

    public static LevelConfig Forge(Recipe recipe)
    {
        var random = new Random(recipe.Seed);
        if (recipe.Boxes != null)
        {
            var level = Drawing.Read(recipe, random);
            level.Targets = Boxes.Stand(level, recipe);
            level.Tutorial = TourOf(recipe, level);
            return level;
        }

        (LevelConfig Level, int Distance)? best = null;
        string stuck = "No level of this recipe can be won.";
        int attempt = 0;
        for (int drawing = 0; drawing < MostDrawings && attempt < Attempts && !(best?.Distance <= CloseEnough); drawing++)
        {
            var level = Drawing.Read(recipe, random);
            if (!Boxes.TryDeal(level, recipe, malice: random.NextSingle(), random, out string rest))
            {
                stuck = $"These people never left the board:\n{rest}";
                continue;
            }

            attempt++;
            level.Tutorial = TourOf(recipe, level);

            // A few players are enough to see that a level is nothing like the wish.
            if (Math.Abs(Players.PlayCarelessly(level, FirstTesters, recipe.Seed) - recipe.Losers) > FarOff && best != null)
                continue;

            int distance = Math.Abs(Players.PlayCarelessly(level, Testers, recipe.Seed) - recipe.Losers);
            if (distance >= (best?.Distance ?? int.MaxValue) || Players.Solve(level).Solution is not { } solution)
                continue;

            distance += Math.Max(0, ShareOfOneHole(solution) - MostOnOneHole);
            if (distance < (best?.Distance ?? int.MaxValue) && recipe.Losers >= Tricky && Players.CountDecisions(level, solution) == 0)
                distance += NoDecision;

            if (distance < (best?.Distance ?? int.MaxValue) && Players.IsWonBy(level, solution))
                best = (level, distance);
        }

        return best?.Level ?? throw new InvalidDataException(stuck);
    }

    /// In percent.
    public static int ShareOfOneHole(Vector2Int[] taps) => 100 * taps.CountBy(static tap => tap).Max(static hole => hole.Value) / taps.Length;

    private static TutorialData? TourOf(Recipe recipe, LevelConfig level) => recipe.Tour?.Write(recipe, level) ?? recipe.Tutorial;
}
