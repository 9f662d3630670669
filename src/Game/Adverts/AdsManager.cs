using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Decides when an advert may come between two levels. None does yet.
public sealed class AdsManager : IManager
{
    public bool IsReady => true;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    /// After a won level.
    public void ShowInterstitial(int level)
    {
    }

    /// After a lost level, or one that was given up.
    public void ShowFailInterstitial(int level)
    {
    }

    /// The player has just watched an advert: the next one has to wait.
    public void RewardedFinish()
    {
    }
}
