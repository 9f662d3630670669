using Scurry.Game.Gameplay;

namespace Scurry.Game.Adverts;

/// Boosters for watching an advert.
public static class BoosterRewardedService
{
    public static bool IsHintIconVisible(BoosterType type) => false;
}
