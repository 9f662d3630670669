using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// Opens any screen from a script, with its usual data.
public static class ScreenCommands
{
    public static void Add(CommandTable table) => table.Add("screen", "\"NAME\"", static (driver, words) =>
    {
        LevelCommands.AwaitStart(driver);
        string name = words.Text(0);
        if (!ServiceLocator.UIManager.IsRegistered(name))
            throw new ScriptException($"There is no screen \"{name}\". There are: {string.Join(", ", ScreenList.All.Keys.Order())}.");

        // Pages lie under popups.
        ServiceLocator.UIManager.HideAll(BaseUITypes.Popup);
        ServiceLocator.UIManager.Switch(name);
    });
}
