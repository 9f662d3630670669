/*
 * Adds an "X2 Bonus" group to the debug options, to start, stop and inspect the bonus. Starting
 * and stopping go through X2BonusService, so its signals and analytics events fire as in play.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    [Category("X2 Bonus"), Sort(0), DisplayName("Minutes")]
    public int X2BonusMinutesToAdd { get; set; } = 30;

    [Category("X2 Bonus"), Sort(1)]
    public void ActivateX2Bonus()
    {
        X2BonusService.Activate(X2BonusMinutesToAdd, "dynamic_quest");
        Log.Info($"[X2 Bonus] Activated +{X2BonusMinutesToAdd}m. Total remaining: {X2BonusService.GetRemainingTime():hh\\:mm\\:ss}");
    }

    [Category("X2 Bonus"), Sort(2)]
    public void DeactivateX2Bonus()
    {
        X2BonusService.Deactivate();
        Log.Info("[X2 Bonus] Deactivated.");
    }

    /// <summary>
    /// Not a pure read: IsActive flags a running bonus while the global time cheater flag is set.
    /// </summary>
    [Category("X2 Bonus"), Sort(3), DisplayName("Remaining")]
    public string X2BonusRemaining => X2BonusService.IsActive() ? $"{X2BonusService.GetRemainingTime():hh\\:mm\\:ss}" : "inactive";

    [Category("X2 Bonus"), Sort(4)]
    public void ClearX2CheaterFlag()
    {
        // Only the flag goes; the end time stays, so a bonus with time left can run again.
        Record.X2BonusCheater = false;
        Save("[X2 Bonus] Cheater flag cleared.");
    }
}
