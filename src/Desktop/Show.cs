using System.Diagnostics;
using Scurry.Engine;

namespace Scurry.Desktop;

/// Steps the game and shows it, at the display's pace.
internal sealed class Show(Window window, Stage stage, SoundCard? sound, GameLoop loop)
{
    /// After a pause, such as a dragged window, the game goes on where it was instead of leaping ahead.
    private const double LongestFrame = 0.05;

    /// A player who only looks on does not miss every second frame, and a machine without a graphics card can rest.
    private const double SecondsUntilRest = 8;

    private const double SecondsUntilWatch = 2;

    /// By now the player has probably left.
    private const double SecondsUntilDoze = 15;

    private const double LongestPause = 0.3;
    private const double LongestStillPause = 1;

    private readonly bool _isSoftware = window.IsSoftware;
    private readonly Watch _watch = new();
    private long _lastFrame = Stopwatch.GetTimestamp();
    private long _lastDrawn;
    private TimeSpan _workBefore;
    private TimeSpan _work;

    public void RunUntilClosed()
    {
        long last = Stopwatch.GetTimestamp();
        while (!loop.QuitRequested)
        {
            long now = Stopwatch.GetTimestamp();
            double seconds = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            Frame((float)Math.Min(seconds, LongestFrame));
        }
    }

    public void Frame(float seconds)
    {
        if (!window.HandleEvents(loop.Platform))
            loop.Quit();

        loop.Step(seconds);
        sound?.Update();
        if (window.IsHeadless)
            return;

        if (!window.IsMinimized && IsTimeToDraw())
        {
            var now = Environment.CpuUsage.TotalTime;
            _work = now - _workBefore;
            _workBefore = now;
            _lastDrawn = Stopwatch.GetTimestamp();
            stage.Draw();
            window.Present();
        }

        KeepPace();
    }

    /// The pause follows from the work that the last picture made, on however many cores.
    private bool IsTimeToDraw()
    {
        double idle = window.SecondsWithoutInput;
        if (!_isSoftware || idle < SecondsUntilWatch)
            return true;

        var bustle = _watch.Look();
        if (_watch.HasNewWords)
            return true;

        double longest = bustle == Bustle.Still || idle > SecondsUntilDoze ? LongestStillPause : LongestPause;
        return Stopwatch.GetElapsedTime(_lastDrawn).TotalSeconds >= Math.Min(_work.TotalSeconds / ShareOfCore(bustle, idle), longest);
    }

    /// What drawing may take where the processor does it, after so many seconds without a tap or key.
    private static double ShareOfCore(Bustle bustle, double idle) => bustle switch
    {
        Bustle.Still => 0.02,
        Bustle.None or Bustle.Some when idle > SecondsUntilDoze => 0.03,
        Bustle.None => 0.3,
        Bustle.Some when idle > SecondsUntilRest => 0.45,
        Bustle.Much when idle > 30 => 0.8,
        _ => double.PositiveInfinity,
    };

    /// Presenting waits for most displays, but not for all, and not while the window is hidden.
    private void KeepPace()
    {
        bool mayRest = !loop.Platform.HasFocus || _isSoftware && window.SecondsWithoutInput > SecondsUntilRest;
        double frame = 1 / (mayRest ? Math.Min(30, window.RefreshRate) : window.RefreshRate);
        double left = frame * 0.95 - Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        if (left > 0.001 && mayRest)
            window.WaitForInput(left);
        else if (left > 0.001)
            Thread.Sleep((int)(left * 1000));

        _lastFrame = Stopwatch.GetTimestamp();
    }
}
