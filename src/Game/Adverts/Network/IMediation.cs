namespace Scurry.Game.Adverts;

/// Finds adverts among many networks, by units: places that each network knows by an id.
public interface IMediation
{
    event Action<AdvertNews>? News;

    float BannerHeight { get; }

    bool IsShowingBanner { get; }

    /// An advert fills the screen.
    bool IsShowing { get; }

    /// Calls back when it can be asked for adverts, if ever.
    void Start(string key, Action onReady);

    /// Settings of the whole, or of one unit.
    void Set(string setting, string value, string unit = "");

    void Load(TVAdFormat format, string unit);

    bool IsReady(TVAdFormat format, string unit);

    void Show(TVAdFormat format, string unit);

    /// Only banners are hidden by the game. A forgotten one has to be loaded anew.
    void Hide(string unit, bool forgets);

    /// Whatever helps to find out what it does.
    void ShowDebugger();
}
