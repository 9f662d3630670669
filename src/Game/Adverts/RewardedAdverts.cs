/*
 * Shows rewarded adverts and answers whoever asked through one pending task. Show opens a unit or
 * lets RewardedReplacement put an interstitial in its place. News of a rewarded unit arrives in
 * the On methods, that of a replacement in BeginReplacement and EndReplacement. _isEarned is
 * cleared when an advert appears, and Decide reads it at the end to choose the answer. A path that
 * ends a showing has to reach Answer, or the caller waits on.
 */
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Adverts that are watched for something.
internal sealed class RewardedAdverts(TVAdvertisementManager manager) : FullscreenAdverts(manager, TVAdFormat.RewardedAd)
{
    private bool _isEarned;
    private TaskCompletionSource<TVRewardedAdResult>? _asked;

    protected override string PreBidSlot => AdvertIds.Current.PreBidRewarded;

    private RewardedReplacement Replacement => Manager.Replacement;

    /// Answers when the advert has been closed, or there is none.
    public Task<TVRewardedAdResult> Show(RewardedAdCategory category, RewardedAdSource source, string item)
    {
        // Refused before anything is touched, so whoever waits for the replacement under way keeps
        // the pending task.
        if (Replacement.IsUnderWay && !Replacement.IsReady)
            return Task.FromResult(TVRewardedAdResult.Failed);

        // Whoever still waits from before is answered first; once _asked is overwritten, that task
        // could no longer be completed.
        Answer(TVRewardedAdResult.Failed);
        // The local keeps the task for the return, as Answer may clear the field before that.
        // Asynchronous continuations keep the caller's code from running inside Answer, halfway
        // through Decide or OnHidden.
        var asked = _asked = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Placement.Asked(source.Text(), category.Text(), item);
        Replacement.End();
        string? unit = Flow.ReadyUnit ?? Flow.LastResort;
        // The replacement is considered even when a rewarded unit is ready, because it may pay
        // more. Under a DualTrackFlow it is left out.
        if (Flow is not DualTrackFlow && Replacement.Choose() is { } other)
            Replacement.Begin(other);
        else if (unit == null)
            Answer(TVRewardedAdResult.Failed);
        else
            Open(unit);

        return asked.Task;
    }

    /// An interstitial is on the screen in place of a rewarded advert.
    public void BeginReplacement(AdInfo ad)
    {
        _isEarned = false;
        MarkShown(ad);
    }

    public void EndReplacement()
    {
        Manager.InterstitialRules.OnRewardedClosed();
        // Decide replaces the placement only when nothing was earned, and would report it as
        // skipped. Here the reward is certain, so the change is made by hand.
        Placement = new AdvertPlacement(Format);
        TavrinEventUtils.GetInstance().SendRewardedEvents();
        _isEarned = true;
        Manager.Tell(Format, AdvertStep.Rewarded);
        Decide();
        Manager.Tell(Format, AdvertStep.Hidden);
    }

    public void ShowInsteadOfReplacement()
    {
        // A ready rewarded unit takes over with the same placement and the same pending task, so
        // nobody is answered yet.
        if (Flow.ReadyUnit is { } unit)
        {
            Open(unit);
            return;
        }

        AskedAt = null;
        // Reported while the placement still has the id of this request; only then does a new one
        // follow.
        Placement.Failed();
        Placement = new AdvertPlacement(Format);
        Answer(TVRewardedAdResult.Failed);
        Manager.Tell(Format, AdvertStep.DisplayFailed);
    }

    public void Open(string unit)
    {
        AskedAt = Now;
        ShowUnit(unit);
    }

    protected override IEnumerable<KeyValuePair<string, string>> DescribePlacement(string unit) => DescribePlacement();

    internal IEnumerable<KeyValuePair<string, string>> DescribePlacement() =>
    [
        new("ad_uuid", Placement.Uuid),
        new("ad_placement_category", Placement.Category),
        new("ad_placement_source", Placement.Source),
        new("ad_placement_item", Placement.Item),
    ];

    protected override void OnLoaded(AdvertNews news, AdInfo ad)
    {
        Replacement.OnRewardedLoaded();
        base.OnLoaded(news, ad);
    }

    protected override void OnLoadFailed()
    {
        Placement.Failed();
        Placement = new AdvertPlacement(Format);
    }

    protected override void OnDisplayed(AdvertNews news)
    {
        // Keeps a reward from the previous advert from counting for this one.
        _isEarned = false;
        Replacement.OnRewardedSeen();
        Report(news);
        MarkShown(news.Ad!);
        Manager.Tell(Format, news.Step);
    }

    protected override void OnDisplayFailed(AdvertNews news)
    {
        // Whoever waits is answered by the advert that comes instead.
        if (Flow.DisplayFailed(news.Unit, static _ => true) != Fallback.None)
            return;

        AskedAt = null;
        Answer(TVRewardedAdResult.Failed);
        Report(news);
        Manager.Tell(Format, news.Step);
        // Comes last because a flow may request the next advert here, as DualTrackFlow does.
        Flow.Ended();
    }

    protected override void OnClicked(AdvertNews news)
    {
        Report(news);
        Manager.Tell(Format, news.Step);
    }

    protected override void OnRewarded(AdvertNews news)
    {
        // Only noted here; the caller is answered when the advert is hidden.
        _isEarned = true;
        Report(news);
        Manager.Tell(Format, news.Step);
        TavrinEventUtils.GetInstance().SendRewardedEvents();
    }

    protected override void OnHidden(AdvertNews news)
    {
        Manager.InterstitialRules.OnRewardedClosed();
        // Applies when the advert closes before any reward was told and the config, off by
        // default, allows it. It must come before Decide, which would otherwise answer Skipped.
        bool isGranted = !_isEarned && RemoteConfig.GetBool("vosk_rewarded_grant_on_dismiss_enabled", false);
        if (isGranted)
        {
            _isEarned = true;
            Manager.Tell(Format, AdvertStep.Rewarded);
            TavrinEventUtils.GetInstance().SendRewardedEvents();
        }

        Decide();
        Flow.Hidden(news.Unit);
        Report(news, record => (record.DisplayDuration, record.GrantedOnDismiss) = (TakeDuration(this), isGranted ? true : null));
        Manager.Tell(Format, news.Step);
    }

    private void MarkShown(AdInfo ad)
    {
        Placement.Found(ad);
        Placement.Result = AdvertPlacement.Outcome.Success;
    }

    private void Decide()
    {
        if (!_isEarned)
        {
            Placement.Ended();
            Placement = new AdvertPlacement(Format);
        }

        // RewardedAdvert.Watch counts Skipped as success as well; only Failed earns nothing.
        Answer(_isEarned ? TVRewardedAdResult.Finished : TVRewardedAdResult.Skipped);
    }

    private void Answer(TVRewardedAdResult result)
    {
        var asked = _asked;
        // Cleared before the result is set, so a later call for the same showing finds nobody
        // waiting and does nothing.
        _asked = null;
        asked?.TrySetResult(result);
    }
}
