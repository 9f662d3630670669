using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What the player hears and feels of a level. A level that is played without the managers stays silent.
internal static class Feedback
{
    /// A crowd at one hole patters; it must not drown everything else.
    private const float LeastPause = 0.08f;

    private static readonly PerGame<Dictionary<SoundType, double>> _lastPlayed = new(static () => []);

    public static void Sound(SoundType type, float pitch = 1)
    {
        if (!GameInstaller.HasStarted
            || _lastPlayed.Value.TryGetValue(type, out double last) && Time.UnscaledNow - last < LeastPause)
            return;

        _lastPlayed.Value[type] = Time.UnscaledNow;
        ServiceLocator.SoundManager.Play(type, pitch: pitch);
    }

    public static void Moment(string clip, float volume = 0.6f, float pitch = 1)
    {
        if (GameInstaller.HasStarted)
            ServiceLocator.SoundManager.PlayMoment(clip, volume, pitch);
    }

    public static void Light() => Haptics?.PlayLight();

    public static void Medium() => Haptics?.PlayMedium();

    public static void Heavy() => Haptics?.PlayHeavy();

    public static void Shake(float seconds, float strength)
    {
        if (GameInstaller.HasStarted)
            ServiceLocator.CameraManager.ShakeActiveCamera(seconds, strength);
    }

    private static HapticManager? Haptics => GameInstaller.HasStarted ? ServiceLocator.HapticManager : null;
}
