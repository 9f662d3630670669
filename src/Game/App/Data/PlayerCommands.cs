/*
 * Registers three script commands that change the player's state through the game's own services,
 * so that rewards and wins take their usual path. The two that touch the player wait for the start
 * first.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// Brings a script's player where it wants to look: richer, further, later.
public static class PlayerCommands
{
    public static void Add(CommandTable table)
    {
        table.Add("give", "ITEM AMOUNT", static (driver, words) =>
        {
            // Upper and lower case do not matter; an unknown name ends in an error listing the
            // valid ones.
            if (!Enum.TryParse(words.Text(0), ignoreCase: true, out ItemType type))
                throw new ScriptException($"There is no item \"{words.Text(0)}\". There are: {string.Join(", ", Enum.GetNames<ItemType>())}.");

            LevelCommands.AwaitStart(driver);
            GiverService.Give(new ItemData { ItemType = type, Quantity = (int)words.Number(1) }, "script");
        });
        table.Add("win", "", static (driver, _) =>
        {
            LevelCommands.AwaitStart(driver);
            Rarodo.SaveTogether(static () => LevelEnd.Won(ServiceLocator.GameLauncher.LevelLoader, moveCount: 1, time: 1));
        });
        // Adds to the shift already made: 2 and then 3 hours give 5.
        table.Add("later", "HOURS", static (_, words) => ServerTimev2.Ahead += TimeSpan.FromHours(words.Number(0)));
    }
}
