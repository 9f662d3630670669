using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Finds adverts ahead of time and shows them when the game asks. It starts beside the game: nobody waits for it.
public sealed class TVAdvertisementManager : Component
{
    /// Adverts can be asked for from now on.
    public static readonly Signal OnTavrinAdsSdkInitializedEvent = new();

    /// An advert between two things was closed.
    public static readonly Signal OnTavrinAdsInterstitialDismissedEvent = new();

    /// Every step of every advert. One that stands in for a rewarded advert counts as one.
    public static readonly Signal<TVAdFormat, AdvertStep> OnTavrinAdsEvent = new();

    /// Between starting and the first request, and between the first requests.
    private const float Breath = 1;

    private static readonly PerGame<TVAdvertisementManager> _instance = new(static () =>
        new SceneObject(nameof(TVAdvertisementManager), GameLoop.Current.Scenes.Kept).Add<TVAdvertisementManager>());

    private bool _hasBegun;
    private BannerAdverts? _banner;
    private BannerRules? _bannerRules;
    private float _foot;

    public static TVAdvertisementManager Instance => _instance.Value;

    public bool IsInitialized { get; private set; }

    /// Nothing may open over it: it could not be closed any more.
    public bool IsShowingAdvert => Mediation.IsShowing;

    public IMediation Mediation { get; } = new LocalMediation();

    internal IPreBid PreBid { get; } = new LocalPreBid();

    internal Interstitials Interstitials { get; private set; } = null!;

    internal RewardedAdverts Rewarded { get; private set; } = null!;

    internal RewardedReplacement Replacement { get; private set; } = null!;

    internal InterstitialRules InterstitialRules { get; private set; } = null!;

    internal RecentEcpms Recent { get; private set; } = null!;

    internal AdvertReports Reports { get; private set; } = null!;

    internal AdvertRevenue Revenue { get; private set; } = null!;

    /// What the last advert of each unit pays.
    internal Dictionary<string, double> LoadedEcpm { get; } = [];

    private static OpenResponse? Server => RarodoCore.Instance?.openResponse;

    /// When remote values are known. Adverts that are switched off never begin.
    public void Init(AdInitConfig? config = null)
    {
        config ??= new();
        Rarodo.Event("ads_init", -1, Params.New()
            .Set("load_interstitial", config.LoadsInterstitial ? 1 : 0)
            .Set("load_rewarded", config.LoadsRewarded ? 1 : 0)
            .Set("load_banner", config.LoadsBanner ? 1 : 0));
        if (_hasBegun || !AdvertSettings.Current.IsEnabled || Server?.internal_config?.ads_disabled == true)
        {
            RarodoLog.Log("MEDIATION", _hasBegun ? "Mediation initialization already started" : "Ads are disabled via config");
            return;
        }

        _hasBegun = true;
        NetworkVersions.Report();
        Begin(config).Forget();
    }

    public bool IsRewardedVideoAvailable() => IsInitialized && (Rewarded.Flow.ReadyUnit != null || Replacement.IsAnyForNothing);

    /// Answers when the advert has been closed, or at once when there is none. The item is what it is watched for.
    public Task<TVRewardedAdResult> ShowRewardedVideo(
        string item, RewardedAdCategory category = RewardedAdCategory.Level, RewardedAdSource source = RewardedAdSource.NormalLevel) =>
        IsInitialized ? Rewarded.Show(category, source, item) : Task.FromResult(TVRewardedAdResult.Failed);

    public bool IsInterstitialReady() => IsInitialized && Interstitials.IsAnyReady();

    public void ShowInterstitial(InterstitialAdSource source)
    {
        if (IsInitialized)
            Interstitials.Show(source);
    }

    /// Games that have no rules of their own may ask here.
    public AdShowResult ShouldShowInterstitial() => IsInitialized ? InterstitialRules.Check() : AdShowResult.InterstitialDisabled;

    public AdShowResult ShouldShowBanner() => _bannerRules?.Check() ?? AdShowResult.BannerDisabled;

    public void LoadBanner(bool autoShow) => _banner?.Load(autoShow);

    public void ShowBanner() => _banner?.Show();

    public void HideBanner() => _banner?.Hide();

    public void DestroyBanner() => _banner?.Hide(forgets: true);

    /// An HTML colour, for the next one.
    public void SetBannerBackground(string colour) => _banner?.Background = colour;

    /// As high as suits the screen, from the next one on.
    public void SetAdaptiveBannerEnabled(bool isEnabled) => _banner?.IsAdaptive = isEnabled;

    /// In pixels of the design; -1 before there can be any.
    public float GetBannerHeight() => IsInitialized ? Mediation.BannerHeight : -1;

    /// The player can close a banner, too.
    protected override void OnFrame()
    {
        float foot = Mediation.IsShowingBanner ? GetBannerHeight() : 0;
        if (foot == _foot)
            return;

        _foot = foot;
        ServiceLocator.UIManager.LeaveFoot(foot);
        ServiceLocator.CameraManager.LeaveFoot(foot);
    }

    internal FullscreenAdverts? Of(TVAdFormat format) => format switch
    {
        TVAdFormat.Interstitial => Interstitials,
        TVAdFormat.RewardedAd => Rewarded,
        _ => null,
    };

    internal void Tell(TVAdFormat format, AdvertStep step)
    {
        OnTavrinAdsEvent.Raise(format, step);
        if (format == TVAdFormat.Interstitial && step == AdvertStep.Hidden)
            OnTavrinAdsInterstitialDismissedEvent.Raise();
    }

    private async Task Begin(AdInitConfig config)
    {
        Recent = new RecentEcpms();
        Reports = new AdvertReports(Recent);
        Revenue = new AdvertRevenue(this);
        Interstitials = new Interstitials(this);
        Rewarded = new RewardedAdverts(this);

        var optimiser = new LocalOptimiser(Mediation);
        var optimisation = new AdvertOptimisation(optimiser);
        var consent = new AdvertConsent(Mediation, this, optimisation.SetConsent);
        await optimisation.Begin(consent.IsAllowed);

        var units = new UnitChoice(optimisation, optimiser);
        Interstitials.Flow = units.Choose(Interstitials);
        Rewarded.Flow = units.Choose(Rewarded);
        units.TellAboutDirectBids(Mediation);
        optimiser.News += news => Of(news.Format)?.Hear(news);
        Mediation.News += Hear;

        if (AdvertIds.Current.PreBidApp is { Length: > 0 } app)
            PreBid.Start(app);

        NamePlayer().Forget();
        Mediation.Set("verbose", RemoteConfig.GetBool("vosk_ads_verbose_logging_enabled", false).ToString());
        if (SegmentTargeting.Find(Server?.segment_config) is { Count: > 0 } segments)
            Mediation.Set("segments", string.Join(' ', segments));

        Mediation.Start(AdvertIds.Current.Key, () =>
        {
            FillStores(config).Forget();
            Announce().Forget();
            optimisation.ReportGroup();
            if (RemoteConfig.GetBool("max_mediation_debugger_enabled", false))
                Mediation.ShowDebugger();
        });
    }

    /// Where the optimiser chooses, it tells everything itself, except what could not be found.
    private void Hear(AdvertNews news)
    {
        if (news.Format == TVAdFormat.Banner)
            _banner?.Hear(news);
        else if (Of(news.Format) is { } adverts && (adverts.Flow is not DualTrackFlow || news.Step == AdvertStep.LoadFailed))
            adverts.Hear(news);
    }

    private async Task FillStores(AdInitConfig config)
    {
        bool isAdFree = RarodoCore.Instance?.CheckAdFreePeriod() == true;
        InterstitialRules = new InterstitialRules(isAdFree);
        _bannerRules = new BannerRules(isAdFree);
        _banner = new BannerAdverts(this);
        Replacement = new RewardedReplacement(this);
        IsInitialized = true;

        await Wait.RealSeconds(Breath, Lifetime);
        if (config.LoadsInterstitial)
            Interstitials.Flow.Begin();

        await Wait.RealSeconds(Breath, Lifetime);
        if (config.LoadsRewarded)
            Rewarded.Flow.Begin();

        if (config.LoadsBanner)
            LoadBanner(autoShow: false);
    }

    /// As soon as attribution has said who it is, however late.
    private async Task NamePlayer()
    {
        if (RarodoCore.Instance is not { } core || !Partners.Has(PartnerKind.Attribution))
            return;

        await Wait.Until(() => core.adid.Length > 0, Lifetime);
        Mediation.Set("user_id", $"{core.userId}|{core.adid}");
    }

    /// Attribution gets a moment to say who the player is.
    private async Task Announce()
    {
        if (RarodoCore.Instance is { adid: "" } core && Partners.Has(PartnerKind.Attribution))
            await Wait.Until(() => core.adid.Length > 0, RemoteConfig.GetFloat("adjust_adid_timeout", 1), Lifetime);

        Rarodo.Event("OnSdkInitializedEvent", -1);
        OnTavrinAdsSdkInitializedEvent.Raise();
    }
}
