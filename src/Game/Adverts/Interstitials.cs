/*
 * Shows interstitials and reports what becomes of them, also while one of them serves as a
 * rewarded advert. Show picks a unit from the flow, and the network's news then comes back through
 * Hear to the On methods here. Each of them asks Replacement whether the unit stands in for a
 * rewarded advert, and so decides whose placement, duration and listeners are concerned. Questions
 * about readiness take a path of their own, with a limit on how often they are reported.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Adverts that come between two things. One may also stand in for a rewarded advert, and then counts as one.
internal sealed class Interstitials(TVAdvertisementManager manager) : FullscreenAdverts(manager, TVAdFormat.Interstitial)
{
    /// <summary>
    /// The last call that was reported, not the last one made; suppressed calls leave it as it is.
    /// </summary>
    private (bool IsReady, string Unit, double At)? _lastCall;
    private int _suppressedCalls;

    protected override string PreBidSlot => AdvertIds.Current.PreBidInterstitial;

    private RewardedReplacement Replacement => Manager.Replacement;

    private RewardedAdverts Rewarded => Manager.Rewarded;

    /// Each question is reported, but the same answer only now and then.
    public bool IsAnyReady()
    {
        string? unit = Flow.ReadyUnit;
        ReportCall(unit != null, unit ?? "");
        return unit != null;
    }

    public void Show(InterstitialAdSource source)
    {
        Placement.Asked(source.Text());
        if (!Replacement.IsUnderWay)
            Replacement.Forget();

        // With neither a ready unit nor a last resort nothing is shown, and AskedAt stays unset.
        if ((Flow.ReadyUnit ?? Flow.LastResort) is not { } unit)
            return;

        AskedAt = Now;
        ShowUnit(unit);
    }

    protected override IEnumerable<KeyValuePair<string, string>> DescribePlacement(string unit) =>
        Replacement.Describe(unit) ?? [new("ad_uuid", Placement.Uuid), new("ad_placement_source", Placement.Source)];

    protected override void OnLoaded(AdvertNews news, AdInfo ad)
    {
        base.OnLoaded(news, ad);
        Placement.Found(ad);
    }

    protected override void OnLoadFailed() => Placement.Result = AdvertPlacement.Outcome.LoadFailed;

    protected override void OnDisplayed(AdvertNews news)
    {
        Placement.Result = AdvertPlacement.Outcome.Success;
        Report(news, record => Replacement.Describe(record, news.Unit));
        if (Replacement.Serves(news.Unit))
            Rewarded.BeginReplacement(news.Ad!);

        // Listeners hear of a rewarded advert here, and the return keeps the interstitial rules
        // from counting it as an interstitial.
        if (Replacement.Concerns(news.Unit))
        {
            Manager.Tell(TVAdFormat.RewardedAd, news.Step);
            return;
        }

        Replacement.Forget();
        Manager.InterstitialRules.OnInterstitialShown();
        Manager.Tell(Format, news.Step);
    }

    protected override void OnDisplayFailed(AdvertNews news)
    {
        bool isReplacement = Replacement.Serves(news.Unit);
        // Held before the flow reacts, because Request puts a new object into Placement and the
        // failure belongs to the one that was asked for.
        var placement = Placement;
        // The flow may fall back to another unit. A replacement must be moved to that unit first,
        // and if one is shown the failure goes unreported here.
        if (Flow.DisplayFailed(news.Unit, other => !isReplacement || Replacement.MoveTo(other)) == Fallback.Shown)
            return;

        if (!isReplacement)
            placement.Failed();

        Report(news, record => Replacement.Describe(record, isReplacement ? news.Unit : ""));
        if (isReplacement)
        {
            // The replacement is reported above before it is forgotten, and forgotten before the
            // rewarded side tries something else.
            Replacement.Forget();
            (Flow as PostBidFlow)?.ForgetAwaited();
            Rewarded.ShowInsteadOfReplacement();
        }
        else
        {
            AskedAt = null;
            Manager.Tell(Format, news.Step);
        }

        // Hear ends the flow itself only after Hidden, so a show that failed for good has to end
        // it here.
        Flow.Ended();
    }

    protected override void OnClicked(AdvertNews news)
    {
        Report(news, record => Replacement.Describe(record, news.Unit));
        Manager.Tell(Replacement.Concerns(news.Unit) ? TVAdFormat.RewardedAd : Format, news.Step);
    }

    protected override void OnHidden(AdvertNews news)
    {
        // Asked before anything is ended, since End below closes the replacement and the report
        // still needs the answer.
        bool isReplacement = Replacement.Serves(news.Unit);
        if (!isReplacement)
            Placement.Ended();

        Flow.Hidden(news.Unit);
        Report(news, record =>
        {
            // A replacement was asked for through the rewarded side, so the time is taken from
            // there. Taking it also clears AskedAt, so it can be read once for each show.
            record.DisplayDuration = TakeDuration(isReplacement ? Rewarded : this);
            if (isReplacement)
                Replacement.Describe(record, news.Unit);
        });
        if (isReplacement)
        {
            Replacement.End();
            Rewarded.EndReplacement();
            return;
        }

        Manager.Tell(Format, news.Step);
        TavrinEventUtils.GetInstance().SendInterstitialEvents();
    }

    private void ReportCall(bool isReady, string unit)
    {
        int pause = RemoteConfig.GetInt("vosk_interstitial_show_call_event_throttle_seconds", 5);
        // With a pause of 5, the same answer at 10, 12, 14 and 15 seconds is reported at 10 and at
        // 15, the second time with 2 suppressed calls. A changed answer or unit is reported at
        // once.
        if (_lastCall is { } last && last.IsReady == isReady && last.Unit == unit && Time.UnscaledNow - last.At < pause)
        {
            _suppressedCalls++;
            return;
        }

        Manager.Reports.Tell("OnInterstitialUserShowCall", new Ilrd
        {
            AdUnitId = unit,
            IsReadyToShow = isReady,
            CycleId = CycleId,
            SuppressedCalls = _suppressedCalls > 0 ? _suppressedCalls : null,
        });
        (_lastCall, _suppressedCalls) = ((isReady, unit, Time.UnscaledNow), 0);
    }
}
