using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// Shows adverts. There are none yet: it is ready at once and has nothing to show.
public sealed class TVAdvertisementManager : Component
{
    public static readonly Signal OnTavrinAdsSdkInitializedEvent = new();

    private static readonly PerGame<TVAdvertisementManager> _instance = new(static () =>
        new SceneObject(nameof(TVAdvertisementManager), GameLoop.Current.Scenes.Kept).Add<TVAdvertisementManager>());

    public static TVAdvertisementManager Instance => _instance.Value;

    public void Init() => OnTavrinAdsSdkInitializedEvent.Raise();

    /// Shows the video of a placement and answers how that went. Without one there is nothing to watch.
    public Func<string, Task<TVRewardedAdResult>>? RewardedVideo { get; set; }

    public bool IsRewardedAvailable() => RewardedVideo != null;

    public Task<TVRewardedAdResult> ShowRewarded(string placement) => RewardedVideo?.Invoke(placement) ?? Task.FromResult(TVRewardedAdResult.Failed);
}
