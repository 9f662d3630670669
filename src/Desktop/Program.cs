/*
 * Starts the program and turns the way it ends into an exit code. Main reads the options, then
 * prints the help or calls Run, which builds the window, folder, platform, sound, loop and stage
 * in that order and lets a script or Show drive the frames. After the last frame Run has the game
 * save and writes the settings while all of these still exist.
 */
using System.Runtime.InteropServices;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Desktop;

internal static class Program
{
    private static int Main(string[] words)
    {
        try
        {
            var options = Options.Parse(words);
            if (options.WantsHelp)
                Console.WriteLine(Options.Help);
            else
                Run(options);

            return 0;
        }
        catch (Exception e) when (e is OptionException or ScriptException or UnknownSceneException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
        catch (Exception e)
        {
            // By now everything has been put away, which an unhandled error would prevent.
            Console.Error.WriteLine(e is CannotStartException ? e.Message : e);

            // Few players start a game from a terminal.
            if (!words.Contains("--script"))
                Window.Tell(e.Message);

            // A caller can tell a machine without graphics (2) from other failures (1).
            return e is NoGraphicsException ? 2 : 1;
        }
    }

    private static void Run(Options options)
    {
        if (!options.Headless)
            EarlyCompiler.Begin();

        // What is declared with using goes in reverse order, so the stage is disposed before the
        // window whose OpenGL context it draws with.
        using var window = new Window(options.Width, options.Height, options.Headless);
        using var folder = new PlayerFolder(options);
        var platform = Machine.Describe(options, folder.Path);
        using var sound = options.Headless ? null : new SoundCard(platform.Assets);
        if (sound != null)
            platform.Audio = sound;

        if (options.KeepsWindow && WindowPlace.Read(platform.Settings) is { } place)
            window.Place = place;

        // Without a seed, a headless run takes 1 and so starts alike each time; a played game
        // takes the clock.
        using var loop = new GameLoop(platform, options.Seed ?? (options.Headless ? 1 : Environment.TickCount));
        using var stage = new Stage(window, platform.Assets);
        using var ending = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal => Quit(signal, loop));
        using var interrupting = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => Quit(signal, loop));
        Script.AddCommands(loop.Commands, Console.Out);
        ScurryGame.Begin(loop, options.Scene ?? ScurryGame.FirstScene);
        if (options.Replay is { } recording)
            ScurryGame.Replay(recording).Forget();

        platform.Input.KeyPressed += window.HandleLeftKey;
        var show = new Show(window, stage, sound, loop);
        if (options.Script is { } script)
            Script.Run(new Driver(loop) { Frame = show.Frame, SavePicture = stage.Save }, script, File.ReadLines(script));
        else
            show.RunUntilClosed();

        // The game saves when it loses the focus; closing is no different.
        platform.HasFocus = false;
        // No time passes in this step; it only lets the game act on the lost focus.
        loop.Step(0);
        if (options.KeepsWindow)
            window.Place.Write(platform.Settings);

        // Comes after both the game's last step and the window's place, so that neither is missed.
        platform.Settings.Flush();
    }

    private static void Quit(PosixSignalContext signal, GameLoop loop)
    {
        // Keeps the system from ending the process at once, which would skip the saving at the end
        // of Run.
        signal.Cancel = true;
        loop.Quit();
    }
}
