using Newtonsoft.Json.Linq;

namespace Scurry.LevelForge;

/// How many of a hundred first tries a level shall let win: those of natural players, and at least those of careful ones.
internal sealed record Curve(int Least, int Most, int Careful)
{
    private const int FirstOfTheLoop = 101;
    private const int Finale = 60;

    /// People get to know the game here, losing a little more from level to level.
    private const int EndOfTheStart = 10;

    public static Curve Of(string name) => Of(int.Parse(name.Split('_')[^1], System.Globalization.CultureInfo.InvariantCulture));

    private static Curve Of(int level) => level switch
    {
        >= FirstOfTheLoop => level % 10 is 2 or 5 or 9 ? new Curve(25, 40, 90) : new Curve(50, 70, 90),
        <= 3 => new Curve(100, 100, 100),
        <= EndOfTheStart => new Curve(98 - 2 * level, Math.Min(100, 108 - 2 * level), 100),
        Finale => new Curve(15, 25, 85),
        _ when level % 10 == 9 => new Curve(15, 25, 85),
        _ when level % 10 == 5 => new Curve(30, 45, 95),
        _ when level % 10 <= 1 || IsFirstOfItsKind(level) => new Curve(85, 95, 100),
        _ => new Curve(55, 75, 95),
    };

    private static bool IsFirstOfItsKind(int level) =>
        JObject.Parse(File.ReadAllText(Path.Combine("assets", "RemoteConfig", "level_config.json")))["FeatureUnlocks"]!
            .Any(feature => (int)feature["UnlockLevelID"]! == level);
}
