/*
 * Registers the commands by which a script starts a level, plays it and reads its state. Taps and
 * boosters are turned into screen points and handed to the Driver, rather than calling the game's
 * own methods. Starting a level and setting the player level first wait until the launcher is
 * free; the tap and state commands expect a running level and throw a ScriptException without one.
 */
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Serialization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What scripts can do in a level, and what they can learn about it.
public static class LevelCommands
{
    private const float LoadSeconds = 30;

    /// <summary>
    /// Property names become camel case and enum values become text, while dictionary keys keep
    /// their spelling: Moves is written as "moves", but a colour's name stays as it is.
    /// </summary>
    private static readonly JsonSerializerSettings _json = new()
    {
        ContractResolver = new DefaultContractResolver { NamingStrategy = new CamelCaseNamingStrategy { ProcessDictionaryKeys = false } },
        Converters = { new StringEnumConverter() },
    };

    /// <summary>
    /// Looked up anew at each use, because every launch loads the level scene again and brings
    /// another controller.
    /// </summary>
    private static GameplayController Game =>
        GameLoop.Current.Scenes.First<GameplayController>() ?? throw new ScriptException("No level is being played.");

    public static void Add(CommandTable table, TextWriter output)
    {
        table.Add("level", "ID", static (driver, words) => Start(driver, (int)words.Number(0)));
        table.Add("tap-hole", "X,Y", static (driver, words) => TapHole(driver, CellOf(words.Text(0))));
        table.Add("tap-person", "X,Y", static (driver, words) => TapPerson(driver, CellOf(words.Text(0))));
        table.Add("booster", string.Join(" or ", Enum.GetNames<BoosterType>()), static (driver, words) => UseBooster(driver, words.Text(0)));
        table.Add("state", "", (_, _) => output.WriteLine(DescribeState()));
        table.Add("player-level", "NUMBER", static (driver, words) =>
        {
            // The launcher's LevelLoader is null until it has been initialized, so this wait must
            // come first.
            AwaitStart(driver);
            var levels = ServiceLocator.GameLauncher.LevelLoader;
            levels.SetPlayerLevel((int)words.Number(0));
            // A launch with an id, as the level command does, skips SetTimer, so the timer is
            // brought in line with the new player level here.
            levels.SetTimer();
        });
        table.Add("speed", "TIMES", static (_, words) => Time.Scale = words.Number(0));
    }

    /// The first screen has come; before that, the game would replace the wanted level with it.
    internal static bool HasStarted =>
        GameInstaller.HasStarted && GameLoop.Current.Scenes.Active.Name != ScurryGame.FirstScene;

    /// Waits until the level can be played.
    public static void Start(Driver driver, int id)
    {
        // LaunchGame returns at once while another launch is under way, so without this wait the
        // wanted level would be dropped silently.
        AwaitStart(driver);
        var launch = ServiceLocator.GameLauncher.LaunchGame(id);
        // A completed launch isn't proof of a level: it also completes when no board could be
        // built or when it failed. So a controller must be there too.
        if (!driver.WaitUntil(() => launch.IsCompleted, LoadSeconds) || GameLoop.Current.Scenes.First<GameplayController>() == null)
            throw new ScriptException($"Level {id} did not start.");
    }

    /// Any cell of the hole will do.
    public static void TapHole(Driver driver, Vector2Int cell)
    {
        if (Game.Grid.GetItemAt(cell) is not Portal portal)
            throw new ScriptException($"There is no hole at {cell}.");

        // Aims at the hole's own position and not at the cell, so each of its cells leads to the
        // same tap.
        TapAt(driver, portal.Look.Position);
    }

    public static void TapPerson(Driver driver, Vector2Int cell)
    {
        if (Game.Grid.GetItemAt(cell) is not Stickman stickman)
            throw new ScriptException($"Nobody stands at {cell}.");

        // Aims 0.8 units above the stickman's position.
        TapAt(driver, stickman.Position + new Vector3(0, 0.8f, 0));
    }

    /// Everything that counts, on one line.
    public static string DescribeState()
    {
        var game = Game;
        var level = game.LevelStateQuery;
        // Stickmen are grouped by colour, then counted by state. With three of one colour, two in
        // one state and one in another, that colour holds the counts 2 and 1; a state that nobody
        // is in is left out, not written as 0. Result is null until the game has one.
        return JsonConvert.SerializeObject(new
        {
            Level = GameInstaller.Instance == null ? 0 : ServiceLocator.GameLauncher?.CurrentLoadedLevelId ?? 0,
            game.State,
            Result = game.Result?.ResultType,
            Moves = level.MoveCount,
            Stickmen = level.AllStickmen
                .GroupBy(static stickman => stickman.ColorProperty.GetColor())
                .ToDictionary(static people => people.Key, static people => people.CountBy(static stickman => stickman.State).ToDictionary()),
            Targets = level.TargetColumns.Select(static column => column.Select(static target =>
                new { Color = target.GetColor(), target.Capacity, Assigned = target.AssignedCount, Arrived = target.ArrivedCount })),
            Slots = level.AllSlots.Select(static slot => new { Color = slot.Color.GetColor(), Seats = slot.Points.Count, Taken = slot.OccupiedCount }),
        }, _json);
    }

    /// Until the first screen has come.
    internal static void AwaitStart(Driver driver)
    {
        // HasStarted is asked first, so the launcher isn't touched before the first screen has
        // gone. After 30 seconds without success the script fails.
        if (!driver.WaitUntil(static () => HasStarted && !ServiceLocator.GameLauncher.IsLaunching, LoadSeconds))
            throw new ScriptException("The game has not started.");
    }

    private static void UseBooster(Driver driver, string name)
    {
        // Upper and lower case don't matter. A known booster whose button can't be found ends in
        // the same error as an unknown name.
        if (!Enum.TryParse(name, ignoreCase: true, out BoosterType type) || BoosterButton.Of(type) is not { } button)
            throw new ScriptException($"There is no button for a booster \"{name}\".");

        driver.Tap(button.ScreenRect.Centre.X, button.ScreenRect.Centre.Y);
    }

    private static void TapAt(Driver driver, Vector3 place)
    {
        var camera = WorldCamera.Of(CameraRole.Board) ?? throw new ScriptException("Nothing looks at the board.");
        var point = camera.ToScreen(place);
        driver.Tap(point.X, point.Y);
    }

    private static Vector2Int CellOf(string text)
    {
        // "3,4" gives x 3 and y 4, and negative numbers pass too. "3", "3,4,5" and "3.5,4" are
        // refused.
        string[] parts = text.Split(',');
        return parts.Length == 2 && int.TryParse(parts[0], out int x) && int.TryParse(parts[1], out int y)
            ? new Vector2Int(x, y)
            : throw new ScriptException($"\"{text}\" is no cell such as 3,4.");
    }
}
