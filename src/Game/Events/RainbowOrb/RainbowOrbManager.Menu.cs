/*
 * Handles the orb's button in the main menu and the scenes played around it. MenuView makes the
 * button and keeps it in _button; CollectProgress then flies in the last win, and Celebrate shows
 * the popup, the flight to the play button and the tour. The pending flags in the save record
 * decide what is still to be shown, and each is cleared before its animation is awaited.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.RainbowOrb;

/// The orb in the menu: wins fly to its button, and it tells when it wakes.
public sealed partial class RainbowOrbManager
{
    private EventButton? _button;

    public UiElement? MenuView
    {
        get
        {
            // Reading this property replaces the button. Clearing the old one first lets the other
            // methods skip their animations when no button is shown.
            _button = null;
            if (!Config.isActive || !IsRevealed)
                return null;

            _button = new EventButton("rainbow-orb", IsUnlocked ? ButtonStyle.Blue : ButtonStyle.Grey, static () => ServiceLocator.UIManager.Show(UITypes.RainbowOrbEventOverlay))
            {
                Name = "Rainbow Orb",
                UnlockLevel = IsUnlocked ? 0 : Config.unlockLevel,
            };

            // The last win is still to arrive.
            if (IsUnlocked)
                ShowProgress(CurrentProgress - (HasPendingProgressFlush ? 1 : 0));

            return _button;
        }
    }

    public bool HoldsPlayer => HasPendingActivationClaim && IsAvailableInLevel && IsTourSeen;

    private static TutorialSystemManager Tutorials => ServiceLocator.TutorialSystemManager;

    private static bool IsTourSeen => Tutorials.IsTutorialCompleted(RainbowOrbTutorialDefinition.TutorialId);

    public async Task CollectProgress(CancellationToken visit)
    {
        if (!HasPendingProgressFlush || !Config.isActive || !IsUnlocked)
            return;

        // Saved before the flight, so a win isn't flown in twice if the menu is left midway.
        // Without a button it counts as shown.
        ConsumeProgressFlush();
        if (_button is not { Exists: true } button || GameLoop.Current.Scenes.First<MainMenuPanel>() is not { } menu)
            return;

        await ProgressFlight.Play(menu, "rainbow-orb", button, amount: 1);
        ShowProgress(CurrentProgress);
        await Tween.PunchScale(button, 0.2f, 0.4f, swings: 3).WhileActive();
    }

    public async Task Celebrate(CancellationToken visit)
    {
        // Remembered now, because ConsumeActivationClaim clears the flag that the flight below
        // depends on.
        bool hasWoken = HasPendingActivationClaim;
        if (HoldsPlayer)
        {
            ServiceLocator.UIManager.Show(UITypes.RainbowOrbStarterPopup);
            ConsumeActivationClaim();
            await Wait.Until(static () => !ServiceLocator.UIManager.IsActive(UITypes.RainbowOrbStarterPopup), visit);
        }

        // Checked only after the popup has closed, as the button may have gone during that wait.
        if (_button is not { Exists: true, Object.ActiveInScene: true } button || GameLoop.Current.Scenes.First<MainMenuPanel>() is not { } menu)
            return;

        // It goes along into the next level.
        if (hasWoken)
            await ProgressFlight.Play(menu, "rainbow-orb", menu.PlayButton, from: button.ScreenRect.Centre);

        if (IsUnlocked && LaunchPad.IsQuiet && LaunchPad.AllowsTour(RainbowOrbTutorialDefinition.TutorialId))
            await ShowAround(button, visit);
    }

    private static async Task ShowAround(EventButton button, CancellationToken visit)
    {
        Log.Info("[MainMenuPanel] Starting Rainbow Orb tutorial");
        RainbowOrbTavrinEvents.TutorialStarted();
        await Tutorials.RunTutorialAsync(RainbowOrbTutorialDefinition.Create(() => button.Object), visit);
        RainbowOrbTavrinEvents.TutorialEnded();
        Log.Info("[MainMenuPanel] Rainbow Orb tutorial completed");
    }

    private void ShowProgress(int progress)
    {
        int needed = Config.activationThreshold;
        // Without a threshold only the count is shown. The floor of 0 keeps a pending win from
        // showing as -1.
        _button!.TimeLeft = needed <= 0 ? $"{Math.Max(0, progress)}" : progress >= needed ? "Active" : $"{Math.Max(0, progress)} / {needed}";
    }
}
