/*
 * Adds the Alien Delivery entries to the debug options. The streak and the tutorial flag change
 * the player's record and are saved at once, while the rainbow count is only held here for
 * ForceAlienDelivery.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Events;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    [Category("Alien Delivery"), Sort(0), DisplayName("Win Streak")]
    public int AlienWinStreak
    {
        get => Record.alienWinStreak;
        set
        {
            Record.alienWinStreak = Math.Max(0, value);
            Save();
        }
    }

    [Category("Alien Delivery"), Sort(2), DisplayName("Reset Tutorial")]
    public void ResetAlienTutorial()
    {
        Record.isNewAlienTutorialShown = false;
        Save();
    }

    [Category("Alien Delivery"), Sort(3), DisplayName("Rainbow Count")]
    public int ForceRainbowCount { get; set; } = 2;

    [Category("Alien Delivery"), Sort(4), DisplayName("Force Delivery")]
    public void ForceAlienDelivery()
    {
        ShowGame();
        // Nothing happens if no AlienDeliveryVisual is found in the scenes.
        GameLoop.Current.Scenes.First<AlienDeliveryVisual>()?.ForceDelivery(ForceRainbowCount);
    }
}
