/*
 * Runs text lines as calls on a Driver. Run splits a line into words, then RunLine looks up the
 * first in the loop's command table and passes the rest to its action. AddCommands has to fill
 * that same table beforehand.
 */
using System.Text.RegularExpressions;

namespace Scurry.Engine;

/// A text file with a command a line, such as `wait 2` or `tap "Play"`. What follows a # is a remark.
public static partial class Script
{
    public static void AddCommands(CommandTable table, TextWriter output)
    {
        table.Add("wait", "SECONDS", static (driver, words) => driver.Wait(words.Number(0)));
        table.Add("tap", "X Y or \"TEXT\"", static (driver, words) =>
        {
            // A single word is sought as text, even a number: `tap 5` looks for "5".
            if (words.Count == 1)
                driver.Tap(words.Text(0));
            else
                driver.Tap(words.Number(0), words.Number(1));
        });
        table.Add("press", "KEY", static (driver, words) => driver.Press(words.Text(0)));
        table.Add("shot", "FILE.png", static (driver, words) => driver.SavePicture(words.Text(0)));
        table.Add("dump", "", (driver, _) =>
        {
            foreach (var text in driver.Texts)
                output.WriteLine(text);
        });
        table.Add("quit", "", static (driver, _) => driver.Loop.Quit());
    }

    /// Runs until the end, or until the game is asked to quit. A fault is thrown as a ScriptException with its line number.
    public static void Run(Driver driver, string name, IEnumerable<string> lines)
    {
        int number = 0;
        foreach (string line in lines)
        {
            // Blank lines and remarks count too, so a fault names the line's real position.
            number++;
            if (driver.Loop.QuitRequested)
                return;

            // Quotes come off only after the # test, so `tap "#1" # first` gives tap and #1.
            string[] words =
            [
                .. Words().Matches(line).Select(static word => word.Value)
                    .TakeWhile(static word => !word.StartsWith('#'))
                    .Select(static word => word.Trim('"')),
            ];
            if (words.Length == 0)
                continue;

            try
            {
                // Exceptions of other kinds than those caught below pass through without a line
                // number.
                RunLine(driver, words);
            }
            catch (Exception e) when (e is ScriptException or IOException or UnauthorizedAccessException)
            {
                throw new ScriptException($"{name}, line {number}: {e.Message}");
            }
        }
    }

    private static void RunLine(Driver driver, string[] words)
    {
        var commands = driver.Loop.Commands;
        if (!commands.Find(words[0], out var command))
            throw new ScriptException($"There is no command \"{words[0]}\". There are: {string.Join(", ", commands.All.Select(static known => known.Name))}.");

        command.Run(driver, new ScriptWords(words[1..]));
    }

    /// <summary>
    /// The quoted form is tried first, so "Play now" stays one word; without its closing quote it
    /// splits at the space.
    /// </summary>
    [GeneratedRegex("\"[^\"]*\"|\\S+")]
    private static partial Regex Words();
}
