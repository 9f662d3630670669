/*
 * Holds the delays and durations of the beam as adjustable numbers, and three resets that set orb
 * fields of Record back and then call Save. The ranges are attributes and the setters don't check
 * them, so code that assigns a value has to keep the bounds itself. Partial types join only within
 * one namespace, so this one has to stay in Scurry.Game.App.
 */
using System.ComponentModel;
using Scurry.Engine;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    // The beam, from the tap to the return.

    [Category("Rainbow Orb Timings"), Sort(0), NumberRange(0, 3)]
    public float ActionToBeamDelay { get; set; } = 0.7f;

    /// <summary>
    /// Its range starts at 0.05, while those of the delays start at 0.
    /// </summary>
    [Category("Rainbow Orb Timings"), Sort(1), NumberRange(0.05, 5)]
    public float BeamTweenDuration { get; set; } = 0.1f;

    [Category("Rainbow Orb Timings"), Sort(1), NumberRange(0.05, 5)]
    public float BeamCollapseDuration { get; set; } = 0.5f;

    [Category("Rainbow Orb Timings"), Sort(2), NumberRange(0, 2)]
    public float PreToImpactDelay { get; set; } = 0.05f;

    [Category("Rainbow Orb Timings"), Sort(3), NumberRange(0.05, 2)]
    public float ImpactScaleUpDuration { get; set; } = 0.15f;

    [Category("Rainbow Orb Timings"), Sort(4), NumberRange(0, 3)]
    public float InterPointDelay { get; set; } = 0.05f;

    [Category("Rainbow Orb Timings"), Sort(5), NumberRange(0, 2)]
    public float PreDispatchDelay { get; set; } = 0.15f;

    [Category("Rainbow Orb Timings"), Sort(6), NumberRange(0, 3)]
    public float ReturnDelay { get; set; } = 0.5f;

    [Category("Rainbow Orb Timings"), Sort(7), NumberRange(0, 3)]
    public float ImpactScaleDownDuration { get; set; } = 0.2f;

    [Category("Rainbow Orb"), Sort(0), DisplayName("Reset Rainbow Orb Tutorial")]
    public void ResetRainbowOrbTutorial()
    {
        // Clears this flag alone: the in-game tutorial has its own, and the progress stays.
        Record.RainbowOrbTutorial = false;
        Save("[Rainbow Orb Cheat] RainbowOrbTutorial reset to false — tutorial re-enabled on next main menu entry");
    }

    [Category("Rainbow Orb"), Sort(1), DisplayName("Reset Rainbow Orb In-Game Tutorial")]
    public void ResetRainbowOrbInGameTutorial()
    {
        Record.RainbowOrbInGameTutorial = false;
        Save("[Rainbow Orb Cheat] RainbowOrbInGameTutorial reset to false — in-game tutorial will replay on next usable orb");
    }

    [Category("Rainbow Orb"), Sort(2), DisplayName("Reset All Rainbow Orb State")]
    public void ResetAllRainbowOrbState()
    {
        // All fields change before the one Save, so that a single call covers them.
        Record.RainbowOrbProgress = 0;
        // RainbowOrbAnalyticsBridge tests a flag named RainbowOrbUnlockedReported before it
        // reports an unlock, and sets it afterwards.
        Record.RainbowOrbStarterShown = Record.RainbowOrbActivationClaimPending = Record.RainbowOrbUnlockedReported = false;
        Record.RainbowOrbTutorial = Record.RainbowOrbInGameTutorial = false;
        Save("[Rainbow Orb Cheat] All Rainbow Orb save state reset (progress, starter, unlock, tutorials)");
    }
}
