using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// Shows adverts. There are none yet: it is ready at once and has nothing to show.
public sealed class TVAdvertisementManager : Component
{
    private static TVAdvertisementManager? _instance;

    static TVAdvertisementManager() => GameLoop.Ended += static () =>
    {
        _instance = null;
        OnTavrinAdsSdkInitializedEvent = null;
    };

    public static event Action? OnTavrinAdsSdkInitializedEvent;

    public static TVAdvertisementManager Instance =>
        _instance ??= new SceneObject(nameof(TVAdvertisementManager), GameLoop.Current.Scenes.Kept).Add<TVAdvertisementManager>();

    public void Init() => OnTavrinAdsSdkInitializedEvent?.Invoke();

    /// Shows the video of a placement and answers how that went. Without one there is nothing to watch.
    public Func<string, Task<TVRewardedAdResult>>? RewardedVideo { get; set; }

    public bool IsRewardedAvailable() => RewardedVideo != null;

    public Task<TVRewardedAdResult> ShowRewarded(string placement) => RewardedVideo?.Invoke(placement) ?? Task.FromResult(TVRewardedAdResult.Failed);
}
