/*
 * Plays the crowded level again and again without drawing, and prints how much faster than real
 * time it runs and how much memory a frame allocates. Measure first plays unrecorded games, then
 * adds up what Play returns for the recorded ones.
 */
using System.Diagnostics;
using Scurry.Engine;

namespace Scurry.Benchmarks;

/// How fast a level runs when nobody looks, in processor time.
internal static class Rules
{
    private const int WarmUp = 30;
    private const int Games = 20;
    private const int FramesPerTap = 60;

    public static void Measure()
    {
        using var level = new BusyLevel();
        for (int i = 0; i < WarmUp; i++)
            Play(level);

        // The runtime still improves its code in the background.
        Thread.Sleep(500);
        int frames = 0;
        long bytes = 0;
        var time = TimeSpan.Zero;
        for (int i = 0; i < Games; i++)
        {
            var played = Play(level);
            frames += played.Frames;
            bytes += played.Bytes;
            time += played.Time;
        }

        // Game time divided by processor time: 60 seconds of play worked out in 0.5 seconds print
        // as 120.
        Console.WriteLine(
            $"A level without a picture: {frames * Driver.FrameLength / time.TotalSeconds:F0} times as fast as real time, "
            + $"{bytes / frames} bytes a frame");
    }

    /// <summary>
    /// Plays one game to its end. The counters are read after Start, so that setting up the level
    /// is not included.
    /// </summary>
    private static (int Frames, long Bytes, TimeSpan Time) Play(BusyLevel level)
    {
        level.Start();
        using var process = Process.GetCurrentProcess();
        var begin = process.TotalProcessorTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        int frames = 0;
        for (; !level.IsOver; frames++)
        {
            // Taps at frames 0, 60, 120 and so on. Only there can a stuck game be given up: when
            // nobody can be sent and nobody is running. While somebody runs, it goes on.
            if (frames % FramesPerTap == 0 && !level.Send() && level.Runners == 0)
                break;

            level.Loop.Step(Driver.FrameLength);
        }

        // A Process object keeps values it has read; without this the later processor time could
        // equal the first.
        process.Refresh();
        return (frames, GC.GetAllocatedBytesForCurrentThread() - bytes, process.TotalProcessorTime - begin);
    }
}
