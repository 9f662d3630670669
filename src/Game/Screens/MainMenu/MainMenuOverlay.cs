/*
 * Holds the menu's tab bar and switches between its pages. A tapped tab and new data both go
 * through OpenPage, which refuses while navigation is locked or LaunchPad holds the page. Showing
 * the overlay switches without that check, because some page has to be there. SetCurrentPage then
 * brings the marked tab and the menu's world in line with the page.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The page that the menu shows.
public sealed record MainMenuOverlayData(string UiType) : IBaseUIData;

/// The frame of the menu: the tabs that lead from page to page.
public sealed class MainMenuOverlay() : OverlayBase<MainMenuOverlayData>(new(UITypes.MainMenuPanel))
{
    /// Over the pages, under the popups.
    private const int BarOrder = 60;

    private static readonly (string Page, string Picture, string Name)[] _menuButtons =
    [
        (UITypes.ShopPanel, "money-bag", "Shop"),
        (UITypes.MainMenuPanel, "house", "Home"),
        (UITypes.SettingsPanel, "gear", "Settings"),
    ];

    /// <summary>
    /// Added to the bar's object, so that locking it stops the taps on the tabs; it also stores the
    /// lock itself.
    /// </summary>
    private readonly FadeGroup _taps = new();
    private (string Page, string Picture, string Name)[] _tabs = [];
    private TabBar _bar = null!;

    /// While something is being shown or explained, the player stays on the page.
    public bool IsPageNavigationLocked
    {
        get => !_taps.Interactable;
        set => _taps.Interactable = !value;
    }

    public void OpenPage(string page)
    {
        if (IsPageNavigationLocked || LaunchPad.HoldsPage)
            return;

        ServiceLocator.UIManager.Switch(page);
        SetCurrentPage(page);
    }

    protected override UiElement Build()
    {
        // Pages that aren't registered get no tab, and a single tab needs no bar. The bar reports
        // an index, so it must be built from _tabs in the same order.
        _tabs = [.. _menuButtons.Where(static tab => ServiceLocator.UIManager.IsRegistered(tab.Page))];
        _bar = new TabBar([.. _tabs.Select(static tab => (tab.Picture, tab.Name))]) { Active = _tabs.Length > 1 };
        _bar.Chosen += tab => OpenPage(_tabs[tab].Page);
        _bar.Object.Add(_taps);
        _bar.Object.Add(new Canvas(BarOrder) { Override = true });
        return _bar;
    }

    protected override void OnShown()
    {
        ServiceLocator.UIManager.Switch(Data.UiType);
        SetCurrentPage(Data.UiType);
        base.OnShown();
    }

    protected override void OnNews() => OpenPage(Data.UiType);

    private void SetCurrentPage(string page)
    {
        // A page without a tab gives -1. The world is shown with the home page alone.
        _bar.Shown = Array.FindIndex(_tabs, tab => tab.Page == page);
        if (MenuManager.instance is { } world)
            world.IsShown = page == UITypes.MainMenuPanel;
    }
}
