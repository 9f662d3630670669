/*
 * Plays the part of an advert network inside the game, so that loading, showing, paying and
 * failing can be tried without a real one. Load waits, then Answer either stores an advert for the
 * unit or tells that there is none. Show takes a stored advert and opens a page or a banner, whose
 * buttons lead to further news. Everything is told through News, and prices, delays and failures
 * come from AdvertSettings.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// An advert network inside the game, for which nobody pays. AdvertSettings say how it behaves.
public sealed class LocalMediation : IMediation
{
    private readonly Dictionary<string, string> _settings = [];
    /// <summary>
    /// Keyed by unit alone, so two formats must not share a unit id. Loading a unit again replaces
    /// its advert.
    /// </summary>
    private readonly Dictionary<string, AdInfo> _ready = [];
    /// <summary>
    /// Requests so far for each format, with the format's number as the index.
    /// </summary>
    private readonly int[] _asked = new int[3];
    private SceneObject? _page;
    private SceneObject? _banner;

    public event Action<AdvertNews>? News;

    public float BannerHeight => AdvertBanner.UsualHeight;

    public bool IsShowingBanner => _banner != null;

    public bool IsShowing => _page != null;

    public IReadOnlyDictionary<string, string> Settings => _settings;

    private static AdvertSettings Behaviour => AdvertSettings.Current;

    public void Start(string key, Action onReady) => After(Behaviour.StartSeconds, onReady).Forget();

    /// <summary>
    /// A unit's own setting is stored under "unit setting" and one for the whole under its bare
    /// name. Answer builds the same key to find the floor.
    /// </summary>
    public void Set(string setting, string value, string unit = "") => _settings[unit.Length == 0 ? setting : $"{unit} {setting}"] = value;

    public void Load(TVAdFormat format, string unit) => After(Behaviour.LoadSeconds, () => Answer(format, unit)).Forget();

    public bool IsReady(TVAdFormat format, string unit) => _ready.ContainsKey(unit);

    public void Show(TVAdFormat format, string unit)
    {
        if (format == TVAdFormat.Banner)
        {
            ShowBanner(unit);
            return;
        }

        // The screen is checked first, so a show that is refused because of another advert doesn't
        // use up one of the ShowFailures.
        var error = _page != null ? new AdError("AlreadyShowing", "Another advert is on the screen", AdError.AlreadyShowing)
            : Behaviour.ShowFailures-- > 0 ? new AdError("DisplayFailed", "This advert cannot be shown")
            : null;
        // The advert is taken out even if it can't be shown, so the unit has to be loaded again
        // after a failure too.
        if (_ready.Remove(unit, out var ad) && error == null)
            Open(format, ad);
        else
            Tell(format, AdvertStep.DisplayFailed, unit, ad, error ?? new AdError("NotReady", "There is no advert to show"));
    }

    public void Hide(string unit, bool forgets)
    {
        _banner?.Destroy();
        _banner = null;
        if (forgets)
            _ready.Remove(unit);
    }

    public void ShowDebugger()
    {
        // Who the player is stays out of the log.
        foreach (var (setting, value) in _settings.Where(static entry => entry.Key != "user_id"))
            Log.Info($"[Adverts] {setting}: {value}");
    }

    private static async Task After(float seconds, Action act)
    {
        // A negative time drops the call altogether: the asker gets neither an advert nor a
        // failure.
        if (seconds < 0)
            return;

        await Wait.RealSeconds(seconds);
        act();
    }

    /// Whoever asks for more than is paid goes away empty-handed.
    private void Answer(TVAdFormat format, string unit)
    {
        double[] prices = Behaviour.Ecpm(format);
        // With prices 8, 12 and 10, the fourth request gets 8 again. An empty list counts as 0,
        // which means no advert.
        double ecpm = prices.Length == 0 ? 0 : prices[_asked[(int)format]++ % prices.Length];
        string? floor = _settings.GetValueOrDefault($"{unit} {PostBidAdUnitManager.FloorKey}");
        // A floor counts only if it is set and can be read as a number. With a floor of 10, a
        // price of 8 fails, while 10 and 12 are filled.
        if (ecpm <= 0 || double.TryParse(floor, CultureInfo.InvariantCulture, out double least) && ecpm < least)
        {
            Tell(format, AdvertStep.LoadFailed, unit, error: new AdError("NoFill", "There is no advert just now") { LatencyMs = Latency });
            return;
        }

        // Prices are for a thousand views and Revenue is for one, so 8 becomes 0.008.
        var ad = new AdInfo(unit, "Scurry", AdvertPoster.Next.Name, ecpm / 1000) { Format = format.ToString(), Precision = "exact", LatencyMs = Latency };
        _ready[unit] = ad;
        Tell(format, AdvertStep.Loaded, unit, ad);
    }

    private static long Latency => (long)(1000 * Behaviour.LoadSeconds);

    private void Open(TVAdFormat format, AdInfo ad)
    {
        bool isRewarded = format == TVAdFormat.RewardedAd;
        var page = new AdvertPage(AdvertPoster.Find(ad.Creative), Behaviour.WatchSeconds, isRewarded)
        {
            Clicked = () => Tell(format, AdvertStep.Clicked, ad.Unit, ad),
            Watched = () =>
            {
                // Told when the countdown ends, not at closing, so the reward comes before Hidden.
                if (isRewarded && Behaviour.Rewards)
                    Tell(format, AdvertStep.Rewarded, ad.Unit, ad);
            },
            Closed = () =>
            {
                // The page is cleared before Hidden is told, so that a listener who shows the next
                // advert at once isn't refused with AlreadyShowing.
                _page!.Destroy();
                _page = null;
                Tell(format, AdvertStep.Hidden, ad.Unit, ad);
            },
        };
        // Set before Displayed is told, so IsShowing is already true for whoever listens.
        _page = new Canvas(AdvertPage.AboveEverything) { page };
        _page.Parent = GameLoop.Current.Scenes.Kept;
        Tell(format, AdvertStep.Displayed, ad.Unit, ad);
        Tell(format, AdvertStep.Paid, ad.Unit, ad);
    }

    private void ShowBanner(string unit)
    {
        // Without a loaded banner nothing happens and no news is told. The advert stays stored, so
        // a banner that was hidden but not forgotten can be shown again without loading.
        if (!_ready.TryGetValue(unit, out var ad))
            return;

        // Only one banner is tracked, so the old one has to go first. Forgetting here would drop
        // the advert that is about to be shown.
        Hide(unit, forgets: false);
        // One layer below the pages, so a full-screen advert covers it. Its close button forgets
        // the advert, and the unit then needs a new Load.
        _banner = new Canvas(AdvertPage.AboveEverything - 1)
        {
            new AdvertBanner(AdvertPoster.Find(ad.Creative), () => Tell(TVAdFormat.Banner, AdvertStep.Clicked, unit, ad), () => Hide(unit, forgets: true)),
        };
        _banner.Parent = GameLoop.Current.Scenes.Kept;
        Tell(TVAdFormat.Banner, AdvertStep.Paid, unit, ad);
    }

    private void Tell(TVAdFormat format, AdvertStep step, string unit, AdInfo? ad = null, AdError? error = null) =>
        News?.Invoke(new AdvertNews(format, step, unit, ad, error));
}
