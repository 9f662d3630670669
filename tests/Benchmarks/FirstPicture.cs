/*
 * Starts the game several times with a script that saves one picture and quits, and prints the
 * shortest time from launch until the picture's file exists.
 */
using System.Diagnostics;

namespace Scurry.Benchmarks;

/// From the start of the program to its first picture, the best of a few starts after the first.
internal static class FirstPicture
{
    private const int Starts = 5;

    public static void Measure()
    {
        var folder = Directory.CreateTempSubdirectory("scurry-bench-");
        string picture = Path.Combine(folder.FullName, "first.png"), script = Path.Combine(folder.FullName, "script.txt");
        File.WriteAllLines(script, [$"shot \"{picture}\"", "quit"]);
        double best = double.PositiveInfinity;
        for (int i = 0; i < Starts; i++)
        {
            // A picture left by the previous start would end the wait below at once.
            File.Delete(picture);
            long begin = Stopwatch.GetTimestamp();
            using var game = Process.Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "scurry.dll"), "--headless", "--script", script]);
            // Also ends when the game exits without having made a picture.
            while (!File.Exists(picture) && !game.HasExited)
                Thread.Sleep(2);

            if (i > 0)
                best = Math.Min(best, Stopwatch.GetElapsedTime(begin).TotalSeconds);

            // The game still has to quit after its picture, and the next start must not run beside
            // it.
            game.WaitForExit();
        }

        folder.Delete(recursive: true);
        Console.WriteLine($"First picture after {best:F2} s");
    }
}
