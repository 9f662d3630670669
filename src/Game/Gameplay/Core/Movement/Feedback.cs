using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// What the player hears and feels of a level. A level that is played without the managers stays silent.
internal static class Feedback
{
    public static void Sound(SoundType type)
    {
        if (GameInstaller.Instance is { IsInitialized: true })
            ServiceLocator.SoundManager.Play(type);
    }

    public static void Light() => Haptics?.PlayLight();

    public static void Medium() => Haptics?.PlayMedium();

    public static void Heavy() => Haptics?.PlayHeavy();

    private static HapticManager? Haptics =>
        GameInstaller.Instance is { IsInitialized: true } ? ServiceLocator.HapticManager : null;
}
