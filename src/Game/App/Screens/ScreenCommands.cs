/*
 * Adds the script commands "menu" and "screen", which both wait for the game to start before they
 * touch the interface.
 */
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// Opens any screen from a script, with its usual data.
public static class ScreenCommands
{
    private const float LoadSeconds = 5;

    public static void Add(CommandTable table)
    {
        table.Add("menu", "", static (driver, _) => OpenMenu(driver));
        table.Add("screen", "\"NAME\"", static (driver, words) => Open(driver, words.Text(0)));
    }

    /// Whatever the player's level.
    private static void OpenMenu(Driver driver)
    {
        LevelCommands.AwaitStart(driver);
        var opening = Home.Open();
        driver.WaitUntil(() => opening.IsCompleted, LoadSeconds);
    }

    /// <summary>
    /// Passes no data on, and Switch does nothing when the screen is shown already.
    /// </summary>
    private static void Open(Driver driver, string name)
    {
        LevelCommands.AwaitStart(driver);
        // Checked here because UIManager merely logs an unknown name and returns, which would let
        // the script run on.
        if (!ServiceLocator.UIManager.IsRegistered(name))
            throw new ScriptException($"There is no screen \"{name}\". There are: {string.Join(", ", ScreenList.All.Keys.Order())}.");

        // Pages lie under popups.
        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        ServiceLocator.UIManager.Switch(name);
    }
}
