/*
 * Sends vibration pulses to the platform, all through Vibrate, which asks the player's setting
 * anew each time, so a change takes effect at once.
 */
using Scurry.Engine;

namespace Scurry.Game.App;

/// Lets whatever the player holds tremble, in three strengths, if the player wants it. Every button does so lightly.
public sealed class HapticManager : IDependentManager
{
    private const int LightPulse = 5;
    private const int StrongPulse = 50;

    public bool IsReady { get; private set; }

    /// <summary>
    /// CanVibrate reads the setting from DataManager, so that must be ready before the first tap.
    /// </summary>
    public IReadOnlyList<ManagerEnums> Dependencies { get; } = [ManagerEnums.DataManager];

    public void Initialize(GameInstaller installer, Action onReady)
    {
        UiInput.Current.Tapped += element =>
        {
            if (element is Button { Interactable: true })
                PlayLight();
        };
        // GameInstaller waits for both this flag and the callback; without either, the start never
        // finishes.
        IsReady = true;
        onReady();
    }

    public bool CanVibrate() => ServiceLocator.DataManager.vibration;

    public void PlayLight() => Vibrate(LightPulse);

    public void PlayMedium() => Vibrate(StrongPulse);

    public void PlayHeavy() => Vibrate(StrongPulse);

    private void Vibrate(int milliseconds)
    {
        if (CanVibrate())
            Platform.Current.Vibrate?.Invoke(milliseconds);
    }
}
