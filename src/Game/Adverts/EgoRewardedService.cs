namespace Scurry.Game.Adverts;

/// Going on after a lost level for watching an advert.
public static class EgoRewardedService
{
    public static bool CanShow(int level) => false;

    public static void RegisterWatched(int level)
    {
    }
}
