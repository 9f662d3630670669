/*
 * Adds two script commands: recordings prints the paths of the stored recordings, newest first,
 * and replay plays one and prints how it ended.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay.Journey;

/// Recordings for scripts.
internal static class JourneyCommands
{
    private const float LongestReplay = 3600;

    public static void Add(CommandTable table, TextWriter output)
    {
        table.Add("recordings", "", (_, _) =>
        {
            foreach (string path in JourneyStorage.List())
                output.WriteLine(path);
        });
        table.Add("replay", "FILE, or nothing for the newest", (driver, words) =>
        {
            LevelCommands.AwaitStart(driver);
            string file = words.Count > 0 ? words.Text(0) : JourneyStorage.LatestPath() ?? throw new ScriptException("There is no recording.");
            var replay = PlaybackController.Play(file) ?? throw new ScriptException($"{file} is no recording.");
            // The replay destroys itself when it is over or can't start. Result and MoveCount can
            // still be read then, as Unknown and 0 if the level had no outcome.
            driver.WaitUntil(() => !replay.Exists, LongestReplay);
            output.WriteLine($"{replay.Result} after {replay.MoveCount} moves");
        });
    }
}
