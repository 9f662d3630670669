using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

public enum TVRewardedAdResult
{
    Failed,
    Skipped,
    Finished,
}

/// An advert that the player watches for a reward.
public static class RewardedAdvert
{
    public static bool IsAvailable => TVAdvertisementManager.Instance.IsRewardedVideoAvailable();

    /// True when the reward is earned; skipping the advert earns it too. Each showing answers whoever asked for it, once.
    public static async Task<bool> Watch(string placement)
    {
        TavrinEventManager.RewardedAdTapped(placement);
        if (await TVAdvertisementManager.Instance.ShowRewardedVideo(placement) == TVRewardedAdResult.Failed)
        {
            TavrinEventManager.RewardedAdFailed(placement);
            return false;
        }

        ServiceLocator.AdsManager.RewardedFinish();
        TavrinEventManager.RewardedAdCompleted(placement);
        return true;
    }
}
