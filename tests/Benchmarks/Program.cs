using System.Diagnostics;
using System.Numerics;
using Scurry.Desktop;
using Scurry.Engine;
using Scurry.Game.Gallery;

namespace Scurry.Benchmarks;

/// Measures what a player would notice. The figures depend on the machine; nothing here passes or fails.
internal static class Program
{
    private const int WarmUp = 60;
    private const int Frames = 300;

    private static void Main()
    {
        MeasureFirstFrame();
        Measure(540, 960, withPopup: false);
        Measure(540, 960, withPopup: true);
        Measure(1080, 1920, withPopup: false);
        Measure(1080, 1920, withPopup: true);
    }

    /// From the start of the program to the first picture, the second time it is started.
    private static void MeasureFirstFrame()
    {
        var folder = Directory.CreateTempSubdirectory("scurry-bench-");
        string picture = Path.Combine(folder.FullName, "first.png"), script = Path.Combine(folder.FullName, "script.txt");
        File.WriteAllLines(script, [$"shot \"{picture}\"", "quit"]);
        double best = double.PositiveInfinity;
        for (int i = 0; i < 4; i++)
        {
            File.Delete(picture);
            long begin = Stopwatch.GetTimestamp();
            using var game = Process.Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "scurry.dll"), "--headless", "--script", script]);
            while (!File.Exists(picture) && !game.HasExited)
                Thread.Sleep(2);

            if (i > 0)
                best = Math.Min(best, Stopwatch.GetElapsedTime(begin).TotalSeconds);

            game.WaitForExit();
        }

        folder.Delete(recursive: true);
        Console.WriteLine($"First picture after {best:F2} s");
    }

    private static void Measure(int width, int height, bool withPopup)
    {
        var options = Options.Parse(["--headless", "--script", Environment.ProcessPath!]);
        using var window = new Window(width, height, headless: true);
        using var folder = new PlayerFolder(options);
        var platform = Machine.Describe(options, folder.Path);
        using var loop = new GameLoop(platform);
        using var stage = new Stage(window, platform.Assets);
        loop.Scenes.Active.Add(new BoardCrowd { Runners = 20, PlaysAlone = false });
        if (withPopup)
            OpenPopup(loop.Scenes.Active);

        var times = new List<double>();
        for (int i = 0; i < WarmUp + Frames; i++)
        {
            long begin = Stopwatch.GetTimestamp();
            loop.Step(Driver.FrameLength);
            stage.Draw();

            // The driver may draw on threads of its own.
            window.Gl.Finish();
            if (i >= WarmUp)
                times.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
        }

        times.Sort();
        int people = loop.Scenes.All<Figure>().Count();
        Console.WriteLine(
            $"{width} x {height}, {people} people, {(withPopup ? "popup" : "board")}: median {times[Frames / 2]:F1} ms, "
            + $"95 of 100 within {times[Frames * 95 / 100]:F1} ms, longest {times[^1]:F1} ms; {Environment.WorkingSet >> 20} MB");
    }

    private static void OpenPopup(SceneObject scene)
    {
        var popup = new Canvas(100)
        {
            new Shade(),
            new PopupFrame("Level Complete!")
            {
                new Label("Reward") { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new Vector2(0, 150) },
                new Picture("star") { Size = new Vector2(240) },
                new Button("Continue", static () => { }) { Size = new Vector2(520, 150), Anchor = Anchor.Bottom, Offset = new Vector2(0, -48) },
            },
        };
        popup.Object.Parent = scene;
    }
}
