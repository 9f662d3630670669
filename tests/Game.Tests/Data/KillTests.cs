/*
 * Runs the game in a second process, kills it at a random moment and checks that a new start finds
 * the last save it reported. The outer test calls PlayAndKill, which starts this same test program
 * with PlaysUntilKilled as its one test and reads its output. Both sides share a folder, named in
 * an environment variable, and lines of the form "saved N". Coins and levelMoveCountSave rise
 * together, so a record mixed from two saves would show.
 */
using System.Diagnostics;
using System.Globalization;

namespace Scurry.Game.Tests.Data;

/// The game is ended without warning while it plays and saves. SCURRY_KILLS sets how often.
public sealed class KillTests
{
    private const string FolderVariable = "SCURRY_KILL_FOLDER";

    [Fact]
    public void NothingThatWasSavedIsLostWhenTheGameIsKilled()
    {
        int rounds = int.Parse(Environment.GetEnvironmentVariable("SCURRY_KILLS") ?? "4", CultureInfo.InvariantCulture);
        var random = new Random();
        string folder = Directory.CreateTempSubdirectory("scurry-kill-").FullName;
        int saved = 150;
        for (int round = 0; round < rounds; round++)
        {
            // PlayAndKill gives 0 when no save was reported, and then the earlier total still
            // stands.
            saved = Math.Max(saved, PlayAndKill(folder, random.Next(120)));
            using var game = new StartedGame(folder);
            // The child saves before it reports, so a kill between the two leaves one coin more
            // than was told.
            Assert.InRange(game.Data.Money, saved, saved + 1);
            Assert.Equal(game.Data.Money, game.Record.levelMoveCountSave + 150);
            Assert.DoesNotContain(game.LogLines, static line => line.Level != LogLevel.Info);
            saved = game.Data.Money;
        }

        Assert.True(saved > 150);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// It loops without end and is therefore explicit: an ordinary test run passes it by.
    /// </summary>
    [Fact(Explicit = true)]
    public void PlaysUntilKilled()
    {
        using var game = new StartedGame(Environment.GetEnvironmentVariable(FolderVariable));
        // Flushed at each line, as a line left in a buffer would die with the process.
        using var output = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        while (true)
        {
            game.Record.levelMoveCountSave++;
            game.Data.SetMoney(1);
            output.WriteLine($"saved {game.Data.Money}");
            game.Loop.Step(0.5f);
        }
    }

    /// The coins of the last save that the game told of.
    private static int PlayAndKill(string folder, int milliseconds)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(KillTests).Assembly.Location);

        foreach (string argument in new[] { "-explicit", "only", "-method", $"{typeof(KillTests).FullName}.{nameof(PlaysUntilKilled)}" })
            start.ArgumentList.Add(argument);

        start.Environment[FolderVariable] = folder;

        // Killed programs cannot take their debugging sockets away.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        using var process = Process.Start(start)!;
        // Error output is read and dropped, because a full pipe would block the child.
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();

        int saved = 0;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith("saved ", StringComparison.Ordinal))
                continue;

            // The delay counts from the first report, so start-up time does not use it up.
            // Afterwards saved is above 0, so one kill is scheduled.
            if (saved == 0)
                _ = Task.Delay(milliseconds).ContinueWith(_ => process.Kill(), TaskScheduler.Default);

            saved = int.Parse(line["saved ".Length..], CultureInfo.InvariantCulture);
        }

        // The caller opens the folder next, so the process has to be gone by then.
        process.WaitForExit();
        return saved;
    }
}
