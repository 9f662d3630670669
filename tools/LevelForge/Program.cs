using System.Globalization;
using Scurry.LevelForge;

if (args is not [var command, .. var names] || names.Length == 0 || command is not ("forge" or "prove"))
{
    Console.WriteLine("""
        Makes the levels of the game and proves that each can be won without boosters, by playing it.

          dotnet run --project tools/LevelForge -c Release -- forge level_004 level_005   from their recipes
          dotnet run --project tools/LevelForge -c Release -- prove assets/Levels/*.json  as the files are now
        """);
    return 2;
}

const int CarelessPlayers = 50;
string recipes = Path.Combine("tools", "LevelForge", "Recipes");
if (!Directory.Exists(recipes))
{
    Console.Error.WriteLine("Run this at the top of the game's sources.");
    return 2;
}

bool allCanBeWon = true;
foreach (string name in names.Select(Path.GetFileNameWithoutExtension).OfType<string>())
{
    string file = command == "forge" ? Path.Combine("assets", "Levels", $"{name}.json") : names.First(given => Path.GetFileNameWithoutExtension(given) == name);
    try
    {
        if (command == "forge")
            File.WriteAllText(file, LevelJson.Write(Smith.Forge(Recipe.Read(Path.Combine(recipes, $"{name}.json")))) + "\n");

        allCanBeWon &= Prove(file, Path.Combine(recipes, $"{name}.taps"));
    }
    catch (Exception e) when (e is InvalidDataException or IOException or Newtonsoft.Json.JsonException)
    {
        Console.Error.WriteLine($"{name}: {e.Message}");
        allCanBeWon = false;
    }
}

return allCanBeWon ? 0 : 1;

/// The solution is kept, so that tests can play it again.
static bool Prove(string file, string solutionFile)
{
    string name = Path.GetFileNameWithoutExtension(file);
    var level = LevelJson.Read(File.ReadAllText(file));
    var (solution, deadEnds) = Players.Solve(level);
    if (solution == null)
    {
        Console.WriteLine($"{name}: no way to win was found, {deadEnds} dead ends");
        return false;
    }

    if (Replay(level, solution) is not { } played)
    {
        Console.WriteLine($"{name}: can be won in long frames only");
        return false;
    }

    File.WriteAllText(solutionFile, string.Join(" ", solution.Select(static tap => $"{tap.X},{tap.Y}")) + "\n");
    int losers = CarelessPlayers - Players.PlayCarelessly(level, CarelessPlayers, seed: 0).Count;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{name}: {played.People} people, {solution.Length} moves, {played.Seconds:F0} s of running, {deadEnds} dead ends, {100 * losers / CarelessPlayers} of 100 careless players lose"));
    return true;
}

/// As the player will see it.
static (int People, double Seconds)? Replay(LevelConfig level, Vector2Int[] solution)
{
    using var game = new Rehearsal(level);
    foreach (var tap in solution)
        game.Tap(tap);

    return game.Result == AdjudicationResultType.Success ? (game.Game.LevelStateQuery.AllStickmen.Count, game.TimePlayed) : null;
}
