using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The little world behind a page that fills the screen. The menu and such pages below it are not seen as long as it
/// is open, and stay what they are: flights and tours go on there afterwards. It goes with its page. Returned is called
/// when the player is back from a page that lay over this one.
public sealed class PageWorld(UIBase page, Stage stage, Action? returned = null)
{
    private static readonly PerGame<List<PageWorld>> _open = new(static () => []);

    private bool _isCovered;

    public void Open()
    {
        Feedback.Moment("whoosh", volume: 0.4f);
        stage.Object.Parent = GameLoop.Current.Scenes.Active;
        _open.Value.Add(this);
        page.Hidden += Close;
        ShowFrontmost();
    }

    private void Close()
    {
        if (stage.Exists)
            stage.Object.Destroy();

        _open.Value.Remove(this);
        ShowFrontmost();
    }

    private void Show(bool isShown)
    {
        bool returns = isShown && _isCovered;
        _isCovered = !isShown;
        page.Alpha = isShown ? 1 : 0;
        if (stage.Exists)
            stage.Active = isShown;

        if (returns)
            returned?.Invoke();
    }

    private static void ShowFrontmost()
    {
        var open = _open.Value;
        MenuManager.instance?.IsShown = open.Count == 0 && ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel);

        // They may have been closed meanwhile, and will be opened again.
        var scenes = GameLoop.Current.Scenes;
        foreach (var part in new UIBase?[] { scenes.First<MainMenuPanel>(inactiveToo: true), scenes.First<ShopPanel>(inactiveToo: true), scenes.First<MainMenuOverlay>(inactiveToo: true) })
            part?.Alpha = open.Count == 0 ? 1 : 0;

        var frontmost = open.LastOrDefault();
        foreach (var world in open.ToArray())
            world.Show(world == frontmost);
    }
}
