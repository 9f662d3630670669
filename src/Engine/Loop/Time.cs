namespace Scurry.Engine;

/// The running loop's time, in seconds.
public static class Time
{
    /// Scaled length of this frame.
    public static float Delta => GameLoop.Current.Delta;

    public static float UnscaledDelta => GameLoop.Current.UnscaledDelta;

    /// 0 halts everything that lives on scaled time.
    public static float Scale
    {
        get => GameLoop.Current.TimeScale;
        set => GameLoop.Current.TimeScale = Math.Max(0, value);
    }

    /// Scaled time since the loop began.
    public static double Now => GameLoop.Current.Now;

    public static double UnscaledNow => GameLoop.Current.UnscaledNow;

    public static int Frame => GameLoop.Current.Frame;
}
