/*
 * Reads the command line into a record that cannot be changed from outside. Parse goes through the
 * words once, from left to right, and replaces the record with a changed copy for each option, so
 * the last of several equal options wins. Wrong input ends in an OptionException with a message
 * that names the problem. Rules that involve several options are checked after the loop, because
 * the options may come in any order.
 */
using System.Globalization;

namespace Scurry.Desktop;

/// What follows `./play` on the command line.
internal sealed record Options
{
    /// <summary>
    /// Written by hand: an option added to the switch in Parse has to be added here too.
    /// </summary>
    public const string Help = """
        ./play [--scene NAME] [--size WxH] [--data DIR] [--assets DIR] [--seed N] [--replay FILE] [--headless] [--script FILE] [--developer]

          --scene NAME   begin in this scene, such as gallery
          --size WxH     size of the window, or of the picture when headless
          --data DIR     keep the player's files here
          --assets DIR   files in here win over the game's own levels, pictures and sounds
          --seed N       the same seed and the same taps give the same game
          --replay FILE  shows a recorded level
          --headless     without a window: nothing is saved unless --data says where
          --script FILE  plays the commands in a file, one a line; README.md lists them
          --developer    F1 opens the panel with everything that can be tuned and tried, F2 all levels
        """;

    /// <summary>
    /// Null here and below means that the option was not given, which leaves the choice to the
    /// caller.
    /// </summary>
    public string? Scene { get; private init; }
    public int? Width { get; private init; }
    public int? Height { get; private init; }
    public string? DataFolder { get; private init; }
    public string? AssetFolder { get; private init; }
    public int? Seed { get; private init; }
    public bool Headless { get; private init; }
    public string? Script { get; private init; }
    public bool IsDeveloper { get; private init; }
    public string? Replay { get; private init; }
    /// <summary>
    /// Parse still checks everything else, so --help beside an unknown option throws.
    /// </summary>
    public bool WantsHelp { get; private init; }

    /// The window comes back as the player left it, unless somebody has other plans for it.
    public bool KeepsWindow => !Headless && Script == null && Width == null;

    public static Options Parse(IReadOnlyList<string> words)
    {
        var options = new Options();
        for (int i = 0; i < words.Count; i++)
        {
            string name = words[i];
            // Moves the loop's own index on, so that the value is not read as an option next.
            // Whatever follows is taken: "--scene --headless" gives a scene named "--headless".
            string Value() => ++i < words.Count ? words[i] : throw new OptionException($"{name} needs a value.");

            options = name switch
            {
                "--scene" => options with { Scene = Value() },
                "--size" => options.WithSize(Value()),
                "--data" => options with { DataFolder = Value() },
                "--assets" => options with { AssetFolder = Existing(Value(), Directory.Exists) },
                "--seed" => options with { Seed = Number(Value()) },
                "--headless" => options with { Headless = true },
                "--script" => options with { Script = Existing(Value(), File.Exists) },
                "--developer" => options with { IsDeveloper = true },
                "--replay" => options with { Replay = Existing(Value(), File.Exists) },
                "--help" or "-h" => options with { WantsHelp = true },
                _ => throw new OptionException($"There is no option {name}."),
            };
        }

        // Only known once all words are read, since --script may come after --headless.
        return options is { Headless: true, Script: null }
            ? throw new OptionException("--headless needs a --script FILE that says what to do.")
            : options;
    }

    private Options WithSize(string size)
    {
        // Only a small x divides: "540X960" stays in one part and "1x2x3" makes three, and both
        // are refused.
        string[] sides = size.Split('x');
        if (sides.Length != 2)
            throw new OptionException("--size is written like 540x960.");

        int width = Number(sides[0]), height = Number(sides[1]);
        // Both limits are allowed. Width and Height are set only here and together, which is why
        // KeepsWindow can look at Width alone.
        return width is >= 16 and <= 8192 && height is >= 16 and <= 8192
            ? this with { Width = width, Height = height }
            : throw new OptionException("--size can be from 16x16 to 8192x8192.");
    }

    /// <summary>
    /// Takes a sign but no spaces or separators: "-5" passes, "1,000" does not. A number too large
    /// for an int, such as 3000000000, is refused with the same message.
    /// </summary>
    private static int Number(string word) =>
        int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new OptionException($"\"{word}\" is not a whole number.");

    /// <summary>
    /// Checked once while parsing; the path is passed on just as it was written.
    /// </summary>
    private static string Existing(string path, Func<string, bool> exists) =>
        exists(path) ? path : throw new OptionException($"{path} is not there.");
}

internal sealed class OptionException(string message) : Exception(message);
