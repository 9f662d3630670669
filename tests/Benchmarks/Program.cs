/*
 * Runs the benchmarks from the command line. Without words, Main goes through the whole list and
 * starts this same program again for each entry, with the entry's words as arguments. With words,
 * it carries out that one measurement: the first word chooses it, the second gives the size of the
 * picture, and a further one may choose a variant.
 */
using System.Diagnostics;
using System.Globalization;
using Scurry.Desktop;

namespace Scurry.Benchmarks;

/// Measures what a player would notice. The figures depend on the machine; nothing here passes or fails.
internal static class Program
{
    /// Each in a process of its own, so that none pays for the memory or the rubbish of another.
    private static readonly string[] _all =
    [
        "start",
        "crowd 540x960", "crowd 540x960 popup", "crowd 1080x1920", "crowd 1080x1920 popup",
        "level 540x960", "level 1080x1920",
        "obstacles 540x960", "obstacles 1080x1920",
        "spectacles 540x960", "spectacles 1080x1920",
        "menu 540x960", "menu 540x960 events", "menu 1080x1920",
        "pages 540x960", "pages 1080x1920",
        "rules",
    ];

    private static void Main(string[] words)
    {
        if (words.Length == 0)
        {
            foreach (string one in _all)
                Run(one);

            return;
        }

        // Reached only in a process that measures; the one that starts the others has returned
        // above.
        EarlyCompiler.Begin();
        // "540x960" becomes 540 and 960. Without a second word the array is empty, which suits
        // "start" and "rules", as they never read it; the other measurements need both numbers.
        int[] size = [.. words.Length > 1 ? words[1].Split('x').Select(static side => int.Parse(side, CultureInfo.InvariantCulture)) : []];
        switch (words[0])
        {
            case "start":
                FirstPicture.Measure();
                break;
            case "crowd":
                Pictures.MeasureCrowd(size[0], size[1], withPopup: words.Contains("popup"));
                break;
            case "level":
                Pictures.MeasureLevel(BusyLevel.Crowded, size[0], size[1]);
                break;
            case "obstacles":
                Pictures.MeasureLevel(BusyLevel.Obstacles, size[0], size[1]);
                break;
            case "spectacles":
                Pictures.MeasureSpectacles(size[0], size[1]);
                break;
            case "menu":
                Pictures.MeasureMenu(size[0], size[1], withEvents: words.Contains("events"));
                break;
            case "pages":
                Pictures.MeasurePages(size[0], size[1]);
                break;
            case "rules":
                Rules.Measure();
                break;
            default:
                Console.Error.WriteLine($"There are: {string.Join(", ", _all)}.");
                break;
        }
    }

    private static void Run(string words)
    {
        // "menu 540x960 events" becomes three arguments, which Main reads by position.
        using var process = Process.Start("dotnet", [typeof(Program).Assembly.Location, .. words.Split(' ')]);
        // One at a time, since measurements running side by side would slow each other down.
        process.WaitForExit();
    }
}
