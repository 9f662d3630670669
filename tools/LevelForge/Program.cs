/*
 * Forges levels from their recipes or takes them as they are, then tries each one, prints a line
 * about it and keeps the winning taps. Ends with 2 if it was called wrongly, 1 if a level failed
 * or nobody won it, and 0 otherwise.
 */
using Scurry.LevelForge;

if (args is not [var command, .. var names] || names.Length == 0 || command is not ("forge" or "measure"))
{
    Console.WriteLine("""
        Makes the levels of the game, lets people of all sorts try them, and keeps the taps that win without boosters.

          dotnet run --project tools/LevelForge -c Release -- forge level_004 level_005     from their recipes
          dotnet run --project tools/LevelForge -c Release -- measure assets/Levels/*.json  as the files are now

        natural      first tries won by people who tap what fits best now, and how many shall win
        careful      won by people who look three taps ahead; "seeing all" if nothing were hidden from them
        looks ahead  taps that one must look ahead to win four of five games; 6 = more than five
        taps, pace   of the kept solution; resting so many seconds between its taps always wins
        seconds      a thoughtful person needs for it; clocks give one and a half times as much
        """);
    return 2;
}

const int AtOnce = 3;
string recipes = Path.Combine("tools", "LevelForge", "Recipes");
if (!Directory.Exists(recipes))
{
    Console.Error.WriteLine("Run this at the top of the game's sources.");
    return 2;
}

// Shared by the levels that run side by side, so it is only raised through Interlocked.
int failed = 0;
Console.WriteLine(Trial.Header);
// Paths are cut down to the bare level name. Lines appear as levels get done, not in the order
// given.
Parallel.ForEach(names.Select(static name => Path.GetFileNameWithoutExtension(name)), new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, name =>
{
    try
    {
        string file = Path.Combine("assets", "Levels", $"{name}.json");
        if (command == "forge")
            File.WriteAllText(file, LevelJson.Write(Smith.Forge(name, Recipe.Read(Path.Combine(recipes, $"{name}.json")))) + "\n");

        // Read back from the file even after forging, so the trial judges what was saved.
        var trial = new Trial(name, LevelJson.Read(File.ReadAllText(file)));
        Console.WriteLine(trial.Report());
        // Report must have run before, as it is what finds the solution.
        if (trial.Solution is { } taps)
            File.WriteAllText(Path.Combine(recipes, $"{name}.taps"), string.Join(" ", taps.Select(static tap => $"{tap.X},{tap.Y}")) + "\n");
        else
            Interlocked.Increment(ref failed);
    }
    catch (Exception e) when (e is InvalidDataException or IOException or Newtonsoft.Json.JsonException)
    {
        // One bad level doesn't stop the others.
        Console.Error.WriteLine($"{name}: {e.Message}");
        Interlocked.Increment(ref failed);
    }
});
return failed == 0 ? 0 : 1;
