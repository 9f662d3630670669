using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// Shows adverts. There are none yet: it is ready at once and has nothing to show.
public sealed class TVAdvertisementManager : Component
{
    public static readonly Signal OnTavrinAdsSdkInitializedEvent = new();

    /// An advert between two levels was closed.
    public static readonly Signal OnTavrinAdsInterstitialDismissedEvent = new();

    private static readonly PerGame<TVAdvertisementManager> _instance = new(static () =>
        new SceneObject(nameof(TVAdvertisementManager), GameLoop.Current.Scenes.Kept).Add<TVAdvertisementManager>());

    public static TVAdvertisementManager Instance => _instance.Value;

    public bool IsInitialized { get; private set; }

    public void Init()
    {
        IsInitialized = true;
        OnTavrinAdsSdkInitializedEvent.Raise();
    }

    /// Shows an advert between two levels.
    public Action<InterstitialAdSource>? Interstitial { get; set; }

    public bool IsInterstitialReady() => Interstitial != null;

    public void ShowInterstitial(InterstitialAdSource source) => Interstitial?.Invoke(source);

    public void LoadBanner(bool autoShow)
    {
    }

    /// Shows the video of a placement and answers how that went. Without one there is nothing to watch.
    public Func<string, Task<TVRewardedAdResult>>? RewardedVideo { get; set; }

    public bool IsRewardedAvailable() => RewardedVideo != null;

    public Task<TVRewardedAdResult> ShowRewarded(string placement) => RewardedVideo?.Invoke(placement) ?? Task.FromResult(TVRewardedAdResult.Failed);
}
