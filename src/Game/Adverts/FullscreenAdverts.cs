using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Keeps adverts of one format in store and shows them. What interstitial and rewarded ones do differently stands in
/// their own classes; which units are asked, and in what order, in the flow.
internal abstract class FullscreenAdverts(TVAdvertisementManager manager, TVAdFormat format)
{
    private readonly RetryWaits _waits = new();
    private bool _hasAskedForBid;

    public TVAdFormat Format => format;

    public IMediation Mediation => manager.Mediation;

    public UnitFlow Flow { get; set; } = null!;

    public AdvertPlacement Placement { get; protected set; } = new(format);

    /// Grows whenever the store is filled from the beginning.
    public int CycleId { get; private set; }

    /// When the game asked for the advert on the screen.
    public DateTimeOffset? AskedAt { get; set; }

    protected TVAdvertisementManager Manager => manager;

    protected static DateTimeOffset Now => Platform.Current.Clock.GetUtcNow();

    protected abstract string PreBidSlot { get; }

    public bool IsReady(string unit) => Mediation.IsReady(format, unit);

    public void Request(string unit)
    {
        if (Flow.BeginsCycle(unit))
            CycleId++;

        Placement = new AdvertPlacement(format);
        Flow.Load(unit);
    }

    /// The very first request is made with a bid of somebody who was asked beforehand.
    public void LoadUnit(string unit)
    {
        Report(new AdvertNews(format, AdvertStep.Requested, unit));
        if (_hasAskedForBid || PreBidSlot.Length == 0)
        {
            Mediation.Load(format, unit);
            return;
        }

        _hasAskedForBid = true;
        manager.PreBid.AskFor(PreBidSlot, 320, 480, (setting, bid) =>
        {
            Mediation.Set(setting, bid, unit);
            Mediation.Load(format, unit);
        });
    }

    public void ShowUnit(string unit)
    {
        manager.Revenue.Prepare(unit, format, DescribePlacement(unit));
        Flow.Show(unit);
    }

    public async Task RetryLater(string unit)
    {
        await _waits.WaitForNext(manager.Lifetime);
        Flow.Retry(unit);
    }

    public void Hear(AdvertNews news)
    {
        RarodoLog.Log("TVADS-EVENTS", news.ToString());
        switch (news.Step)
        {
            case AdvertStep.Requested:
                Report(news);
                break;
            case AdvertStep.Loaded:
                OnLoaded(news, news.Ad!);
                break;
            case AdvertStep.LoadFailed when Flow is DualTrackFlow tracks:
                if (tracks.Has(news.Unit))
                    Report(news);

                break;
            case AdvertStep.LoadFailed:
                Flow.LoadFailed(news.Unit);
                Report(news);
                OnLoadFailed();
                manager.Tell(format, news.Step);
                break;
            case AdvertStep.Displayed:
                Flow.Displayed(news.Unit);
                manager.Recent.Add(format, news.Ad!.Ecpm);
                OnDisplayed(news);
                break;
            case AdvertStep.DisplayFailed:
                if (news.Error!.Number != AdError.AlreadyShowing)
                    manager.Revenue.Forget(news.Unit);

                OnDisplayFailed(news);
                break;
            case AdvertStep.Paid:
                manager.Revenue.Receive(news);
                break;
            case AdvertStep.Clicked:
                OnClicked(news);
                break;
            case AdvertStep.Rewarded:
                OnRewarded(news);
                break;
            case AdvertStep.Hidden:
                OnHidden(news);
                Flow.Ended();
                break;
        }
    }

    /// Somebody pays for it. What stands in for another format says nothing about this one.
    public void MarkSeen(bool isReplacement)
    {
        if (!isReplacement)
            Placement.Result = AdvertPlacement.Outcome.Success;
    }

    /// What whoever pays for the advert is told about it.
    protected abstract IEnumerable<KeyValuePair<string, string>> DescribePlacement(string unit);

    protected virtual void OnLoaded(AdvertNews news, AdInfo ad)
    {
        // As it was when the advert was asked for: the next one may have to pay more already.
        var record = Describe(news);
        manager.LoadedEcpm[news.Unit] = ad.Ecpm;
        Flow.Loaded(ad);
        _waits.BeginAnew();
        manager.Reports.Tell(news, record, Placement.Uuid);
        manager.Tell(format, news.Step);
    }

    protected abstract void OnLoadFailed();

    protected abstract void OnDisplayed(AdvertNews news);

    protected abstract void OnDisplayFailed(AdvertNews news);

    protected abstract void OnClicked(AdvertNews news);

    protected abstract void OnHidden(AdvertNews news);

    protected virtual void OnRewarded(AdvertNews news)
    {
    }

    protected void Report(AdvertNews news, Action<Ilrd>? more = null)
    {
        var record = Describe(news);
        more?.Invoke(record);
        manager.Reports.Tell(news, record, Placement.Uuid);
    }

    /// In milliseconds.
    protected static long? TakeDuration(FullscreenAdverts asked)
    {
        var duration = Now - asked.AskedAt;
        asked.AskedAt = null;
        return (long?)duration?.TotalMilliseconds;
    }

    private Ilrd Describe(AdvertNews news)
    {
        var record = Ilrd.Of(news, CycleId);
        if (news.Step is AdvertStep.Requested or AdvertStep.Loaded or AdvertStep.LoadFailed or AdvertStep.Displayed)
            Flow.Describe(record, news.Step);

        return record;
    }
}
