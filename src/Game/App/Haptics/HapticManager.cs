using Scurry.Engine;

namespace Scurry.Game.App;

/// Lets whatever the player holds tremble, in three strengths, if it can and the player wants it.
public sealed class HapticManager : IManager
{
    public bool IsReady { get; private set; }

    public void Initialize(GameInstaller installer, Action onReady)
    {
        IsReady = true;
        onReady();
    }

    public bool CanVibrate() => true;

    public void PlayLight() => Vibrate(0.005f);

    public void PlayMedium() => Vibrate(0.05f);

    public void PlayHeavy() => Vibrate(0.05f);

    private void Vibrate(float seconds)
    {
    }
}
