using System.Diagnostics;
using Scurry.LevelForge;

if (args is not [var command, .. var names] || names.Length == 0 || command is not ("forge" or "prove"))
{
    Console.WriteLine("""
        Makes the levels of the game and proves that each can be won without boosters, by playing it.

          dotnet run --project tools/LevelForge -c Release -- forge level_004 level_005   from their recipes
          dotnet run --project tools/LevelForge -c Release -- prove assets/Levels/*.json  as the files are now

        A decision is a choice that can lose the level. The last number is the share of the commonest hole.
        """);
    return 2;
}

const int CarelessPlayers = 50;
const int AtOnce = 4;
string recipes = Path.Combine("tools", "LevelForge", "Recipes");
if (!Directory.Exists(recipes))
{
    Console.Error.WriteLine("Run this at the top of the game's sources.");
    return 2;
}

if (names.Length > 1)
    return ForgeSideBySide(command, names);

string name = Path.GetFileNameWithoutExtension(names[0]);
string file = command == "forge" ? Path.Combine("assets", "Levels", $"{name}.json") : names[0];
try
{
    if (command == "forge")
        File.WriteAllText(file, LevelJson.Write(Smith.Forge(Recipe.Read(Path.Combine(recipes, $"{name}.json")))) + "\n");

    return Prove(name, LevelJson.Read(File.ReadAllText(file)), Path.Combine(recipes, $"{name}.taps")) ? 0 : 1;
}
catch (Exception e) when (e is InvalidDataException or IOException or Newtonsoft.Json.JsonException)
{
    Console.Error.WriteLine($"{name}: {e.Message}");
    return 1;
}

/// A program can play only one game at a time, so each level gets its own.
static int ForgeSideBySide(string command, string[] names)
{
    int failed = 0;
    Parallel.ForEach(names, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, name =>
    {
        using var forge = Process.Start("dotnet", [typeof(Smith).Assembly.Location, command, name]);
        forge.WaitForExit();
        if (forge.ExitCode != 0)
            Interlocked.Increment(ref failed);
    });
    return failed == 0 ? 0 : 1;
}

/// The solution is kept, so that tests can play it again.
static bool Prove(string name, LevelConfig level, string solutionFile)
{
    var (solution, deadEnds) = Players.Solve(level);
    if (solution == null)
    {
        Console.WriteLine($"{name}: no way to win was found, {deadEnds} dead ends");
        return false;
    }

    if (!Players.IsWonBy(level, solution))
    {
        Console.WriteLine($"{name}: can be won in long frames only");
        return false;
    }

    File.WriteAllText(solutionFile, string.Join(" ", solution.Select(static tap => $"{tap.X},{tap.Y}")) + "\n");
    Console.WriteLine($"{name}: {level.GridWidth} x {level.GridHeight}, {level.Targets.Sum(static column => column!.Sum(static box => box!.Capacity))} people, "
        + $"{100 - Players.PlayCarelessly(level, CarelessPlayers, seed: 0)} of 100 careless players win, a thoughtful one after {deadEnds} dead ends; "
        + $"{solution.Length} moves, {Players.CountDecisions(level, solution)} decisions, {Smith.ShareOfOneHole(solution)} % on one hole");
    return true;
}
