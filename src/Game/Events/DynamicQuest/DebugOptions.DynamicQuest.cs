/*
 * Adds a debug action that clears the saved flag of the quest's tour and saves.
 */
using System.ComponentModel;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    [Category("Dynamic Quest"), Sort(0), DisplayName("Reset DQ Tutorial")]
    public void ResetDQTutorial()
    {
        Record.DQTutorial = false;
        Save("[DQ Cheat] DQTutorial reset to false — DQ tutorial re-enabled");
    }
}
