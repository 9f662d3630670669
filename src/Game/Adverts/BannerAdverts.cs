/*
 * Loads one banner unit through the mediation and reacts to the news about it. Load leads through
 * Request, which may first ask for a bid, to Create, which starts the network's loading. Hear then
 * takes the outcome: a loaded banner is shown if that was wanted, while a failed one goes to
 * RetryLater, which waits and calls Load again.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// The strip at the lower edge. While none can be found, it is looked for again and again.
internal sealed class BannerAdverts(TVAdvertisementManager manager)
{
    /// A network that has only just started is left in peace.
    private const float Peace = 2;

    /// <summary>
    /// A missing or empty remote value falls back to the built-in unit.
    /// </summary>
    private readonly string _unit = RemoteConfig.Get("tv_custom_banner_ad_unit_id_android") is { Length: > 0 } named ? named : AdvertIds.Current.Banner;
    private readonly RetryWaits _waits = new();
    private readonly double _startedAt = Time.UnscaledNow;
    private int _cycleId;
    private bool _isShownWhenLoaded;

    public string Background { get; set; } = "#ffffff";

    public bool IsAdaptive { get; set; }

    public void Load(bool autoShow)
    {
        _isShownWhenLoaded = autoShow;
        Request().Forget();
    }

    public void Show() => manager.Mediation.Show(TVAdFormat.Banner, _unit);

    public void Hide(bool forgets = false) => manager.Mediation.Hide(_unit, forgets);

    public void Hear(AdvertNews news)
    {
        // Payments go to the revenue alone and skip the reports below.
        if (news.Step == AdvertStep.Paid)
        {
            manager.Revenue.Receive(news);
            return;
        }

        if (news.Step == AdvertStep.Loaded)
            _waits.BeginAnew();
        else if (news.Step == AdvertStep.LoadFailed)
            RetryLater().Forget();

        manager.Reports.Tell(news, Ilrd.Of(news, _cycleId));
        manager.Tell(news.Format, news.Step);
        if (news.Step == AdvertStep.Loaded && _isShownWhenLoaded)
            Show();
    }

    private async Task Request()
    {
        // The wait is the full two seconds, not the rest of them: a request 1.5 seconds after
        // construction goes on at about 3.5.
        if (Time.UnscaledNow - _startedAt <= Peace)
            await Wait.RealSeconds(Peace, manager.Lifetime);

        // Raised before the news is heard, so that the report of the request already carries the
        // new number.
        _cycleId++;
        Hear(new AdvertNews(TVAdFormat.Banner, AdvertStep.Requested, _unit));
        if (AdvertIds.Current.PreBidBanner is { Length: > 0 } slot)
        {
            manager.PreBid.AskFor(slot, 320, 50, (setting, bid) =>
            {
                // The bid has to be on the unit before Create starts loading, hence Create waits
                // for this callback.
                manager.Mediation.Set(setting, bid, _unit);
                Create();
            });
        }
        else
        {
            Create();
        }
    }

    private void Create()
    {
        var network = manager.Mediation;
        network.Set("placement", "MY_BANNER_PLACEMENT", _unit);
        network.Set("adaptive_banner", IsAdaptive.ToString(), _unit);
        network.Set("background", Background, _unit);
        network.Load(TVAdFormat.Banner, _unit);
    }

    private async Task RetryLater()
    {
        await _waits.WaitForNext(manager.Lifetime);
        Load(autoShow: true);
    }
}
