/*
 * Times whole frames, game step and drawing together, in a headless window and prints the figures
 * to the console. Each measurement builds its own window, game and stage, brings the game into the
 * wanted state, and lets frames pass through TimeFrame, which drives the loop and waits for the
 * graphics. Frame times are mostly collected in a list for Report, while openings and scene
 * changes print their longest or first frame directly. Those measurements that use a BusyLevel
 * must call its Start before they touch its Game or the services behind it.
 */
using System.Diagnostics;
using System.Numerics;
using Scurry.Desktop;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gallery;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Benchmarks;

/// How long a frame takes, with everything in it.
internal static class Pictures
{
    /// Processor time hardly depends on what else the machine does meanwhile.
    private readonly record struct FrameTime(double Elapsed, double Processor);

    /// <summary>
    /// Frames that run unrecorded before a measurement. The same number also serves as the length
    /// of short measurements, so changing it changes what those cover.
    /// </summary>
    private const int WarmUp = 60;
    private const int Frames = 300;
    private const int Crowd = 40;

    private static readonly string[] _pages =
    [
        UITypes.SettingsPanel, UITypes.HelpPopup, UITypes.PrivacyPopup, UITypes.ProfilePanel, UITypes.ShopPanel, UITypes.MenuRefillHeartPopup,
        UITypes.WeeklyQuest, UITypes.BattlePassOverlay, UITypes.BattlePassShopPopup, UITypes.MeteorHuntOverlay, UITypes.DQEventOverlay,
        UITypes.RainbowOrbStarterPopup, UITypes.RainbowOrbEventOverlay, UITypes.UfoDropPopup, UITypes.NoAdsPopup, UITypes.HomeUfoPopup,
    ];

    public static void MeasureCrowd(int width, int height, bool withPopup)
    {
        var options = Options.Parse(["--headless", "--script", Environment.ProcessPath!]);
        // Declared first and therefore disposed last, after the stage that draws with it.
        using var window = new Window(width, height, headless: true);
        using var folder = new PlayerFolder(options);
        using var loop = new GameLoop(Machine.Describe(options, folder.Path));
        using var stage = new Desktop.Stage(window, loop.Platform.Assets);
        loop.Scenes.Active.Add(new BoardCrowd { Runners = 20, PlaysAlone = false });
        if (withPopup)
            OpenPopup(loop.Scenes.Active);

        var times = new List<FrameTime>();
        // Runs 360 frames and records the last 300.
        for (int i = 0; i < WarmUp + Frames; i++)
        {
            var time = TimeFrame(loop, stage, window);
            if (i >= WarmUp)
                times.Add(time);
        }

        Report(times, $"{width} x {height}, {loop.Scenes.All<Figure>().Count()} people, {(withPopup ? "popup" : "board")}");
    }

    /// Counts the frames in which a crowd is under way, over as many games as that takes.
    public static void MeasureLevel(int id, int width, int height)
    {
        using var window = new Window(width, height, headless: true);
        using var level = new BusyLevel(id);
        using var stage = new Desktop.Stage(window, level.Loop.Platform.Assets);
        var times = new List<FrameTime>();
        // The first game is played but not recorded, so at least two are played. The count is
        // looked at only between games, so that the last one is finished and the list can grow
        // beyond 300.
        for (int game = 0; times.Count < Frames; game++)
        {
            level.Start();
            // The order of the conditions matters: with 40 or more running nobody is sent, with
            // fewer a hole is tapped before each frame, and when no tap is possible the game goes
            // on while somebody still runs. It ends when the level is over, or when nobody runs
            // and nobody can be sent.
            while (!level.IsOver && (level.Runners >= Crowd || level.Send() || level.Runners > 0))
            {
                var time = TimeFrame(level.Loop, stage, window);
                if (game > 0 && level.Runners >= Crowd)
                    times.Add(time);
            }
        }

        Report(times, $"{width} x {height}, {(id == BusyLevel.Obstacles ? "obstacles" : "level")}, {Crowd} or more running");
    }

    /// Three UFOs over a full board, and then the rainbow orb's beam.
    public static void MeasureSpectacles(int width, int height)
    {
        using var window = new Window(width, height, headless: true);
        using var level = new BusyLevel();
        using var stage = new Desktop.Stage(window, level.Loop.Platform.Assets);
        level.Start();
        for (int i = 0; i < WarmUp; i++)
            TimeFrame(level.Loop, stage, window);

        var times = new List<FrameTime>();
        var delivery = level.Loop.Scenes.First<AlienDeliveryVisual>()!;
        delivery.ForceDelivery(rainbowCount: 3);
        // Ends with the last UFO. The delivery must have put one into the scene by now, as Report
        // cannot work with an empty list.
        while (level.Loop.Scenes.First<Ufo>() != null)
            times.Add(TimeFrame(level.Loop, stage, window));

        Report(times, $"{width} x {height}, UFO drop");
        // The UFO figures are printed already, so the list can be used again for the beam.
        times.Clear();
        var slot = level.Game.SlotSystem.GetFirstSlot()!.Position;
        // The beam starts at the slot plus (5, 4, -20), since the offset is subtracted, and ends
        // at the slot itself.
        level.Game.Attach(
            new Dimmer { Strength = 0.6f },
            new RainbowOrbBeamPath { Start = slot - new Vector3(-5, -4, 20), End = slot },
            new RainbowOrbImpactController(Colour.White) { LocalPosition = slot });
        ServiceLocator.CameraManager.ShakeActiveCamera(0.6f, 0.9f);
        for (int i = 0; i < WarmUp; i++)
            times.Add(TimeFrame(level.Loop, stage, window));

        Report(times, $"{width} x {height}, rainbow orb");
    }

    /// Somebody floats about, and friends hop. With events, all of them stand there.
    public static void MeasureMenu(int width, int height, bool withEvents)
    {
        using var window = new Window(width, height, headless: true);
        using var level = new BusyLevel();
        using var stage = new Desktop.Stage(window, level.Loop.Platform.Assets);
        level.Start();
        if (withEvents)
            MeetAllEvents();

        // What the first pictures of all take is no part of it.
        for (int i = 0; i < WarmUp; i++)
            TimeFrame(level.Loop, stage, window);

        string name = withEvents ? "menu with events" : "menu";
        // Nobody waits for the opening here: it proceeds in the frames that follow. The first 180
        // are reported as the opening and the next 300 as the open menu.
        Home.Open().Forget();
        Report([.. Enumerable.Range(0, 3 * WarmUp).Select(_ => TimeFrame(level.Loop, stage, window))], $"{width} x {height}, {name} opens");
        Report([.. Enumerable.Range(0, Frames).Select(_ => TimeFrame(level.Loop, stage, window))], $"{width} x {height}, {name}");
        long tapped = Stopwatch.GetTimestamp();
        MenuManager.instance!.GameSceneStarted();
        double seconds = 0;
        // Each step is given the time that the frame before it really took, so that the game's
        // clock keeps pace with the wall clock: a frame of 50 ms makes the next step 0.05 s long.
        // The first step gets zero.
        while (level.Loop.Scenes.Active.Name == ScurryGame.MenuScene)
            seconds = TimeFrame(level.Loop, stage, window, (float)seconds).Elapsed / 1000;

        // Timed before the line below is printed, so the seconds since the tap include this frame.
        double first = TimeFrame(level.Loop, stage, window).Elapsed;
        Console.WriteLine($"From Play to the level's first frame: {Stopwatch.GetElapsedTime(tapped).TotalSeconds:F2} s");
        double longest = Enumerable.Range(0, WarmUp).Max(_ => TimeFrame(level.Loop, stage, window).Elapsed);
        Console.WriteLine($"{width} x {height}, the level's first frame: {first:F1} ms, longest of the next: {longest:F1} ms");
    }

    /// The longest frame while each page opens for the first time, in the order in which players meet them.
    public static void MeasurePages(int width, int height)
    {
        using var window = new Window(width, height, headless: true);
        using var level = new BusyLevel();
        using var stage = new Desktop.Stage(window, level.Loop.Platform.Assets);
        level.Start();
        MeetAllEvents();
        // The driver's own frames go through TimeFrame too, so that waiting draws the picture as
        // well as moving the game on.
        var driver = new Driver(level.Loop) { Frame = seconds => TimeFrame(level.Loop, stage, window, seconds) };
        driver.Wait(1);
        Home.Open().Forget();
        driver.Wait(6);
        foreach (string page in _pages)
        {
            ServiceLocator.UIManager.Show(page);
            // The page opens during these 60 frames. Max runs them one after the other, and only
            // the slowest counts.
            double longest = Enumerable.Range(0, WarmUp).Max(_ => TimeFrame(level.Loop, stage, window).Elapsed);
            Console.WriteLine($"{width} x {height}, {page} opens: longest {longest:F1} ms");
            ServiceLocator.UIManager.Hide(page);
            driver.Wait(1);
        }
    }

    /// Long ago, so that no tour darkens the menu.
    private static void MeetAllEvents()
    {
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(40);
        var record = ServiceLocator.DataManager.PlayerSaveDataStorage;
        record.BattlePassInfoShow = record.WeeklyQuestTutorial = record.MeteorHuntTutorial = record.DQTutorial = record.RainbowOrbTutorial = true;
    }

    /// <summary>
    /// Moves the game on by the given seconds, however long the work takes, and returns the
    /// milliseconds that it took by the clock and by the processors. Processor time is summed over
    /// all threads of the process, so it can exceed the elapsed time: four threads busy for 10 ms
    /// make 40.
    /// </summary>
    private static FrameTime TimeFrame(GameLoop loop, Desktop.Stage stage, Window window, float seconds = Driver.FrameLength)
    {
        long begin = Stopwatch.GetTimestamp();
        var worked = Environment.CpuUsage.TotalTime;
        loop.Step(seconds);
        stage.Draw();

        // The driver may draw on threads of its own.
        window.Gl.Finish();
        // Both times are read only after Finish has returned; otherwise drawing that is still
        // under way would be missing from this frame and weigh on the next.
        return new FrameTime(Stopwatch.GetElapsedTime(begin).TotalMilliseconds, (Environment.CpuUsage.TotalTime - worked).TotalMilliseconds);
    }

    /// <summary>
    /// Needs at least one frame. The times are sorted into a new array and picked by index: of 300,
    /// the median is number 150 counted from zero, the 95 percent mark number 285, and the longest
    /// number 299. Shifting the working set by 20 bits turns bytes into units of 1,048,576.
    /// </summary>
    private static void Report(List<FrameTime> times, string what)
    {
        double[] elapsed = [.. times.Select(static time => time.Elapsed).Order()];
        Console.WriteLine(
            $"{what}: median {elapsed[elapsed.Length / 2]:F1} ms, 95 of 100 within {elapsed[elapsed.Length * 95 / 100]:F1} ms, "
            + $"longest {elapsed[^1]:F1} ms; {times.Average(static time => time.Processor):F1} ms of all processors, at most {times.Max(static time => time.Processor):F1} ms; {Environment.WorkingSet >> 20} MB");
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
        // The finished canvas joins the scene through its object's parent, so that the frames that
        // follow include it.
        popup.Object.Parent = scene;
    }
}
