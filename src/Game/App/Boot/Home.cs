using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.App;

/// Where the player is when no level runs: the menu, on its main page.
public static class Home
{
    private static readonly PerGame<Task> _opening = new(static () => Task.CompletedTask);

    public static bool IsOpening => !_opening.Value.IsCompleted;

    /// Whoever asks while it opens waits for the same menu.
    public static Task Open() => IsOpening ? _opening.Value : _opening.Value = Load();

    private static async Task Load()
    {
        using var hole = new HoleCurtain { To = MenuPath.Hole };
        await hole.Swallow();
        await GameLoop.Current.Scenes.Load(ScurryGame.MenuScene);
        var screens = ServiceLocator.UIManager;
        screens.HideAll(BaseUITypes.Popup);
        screens.HideAll(BaseUITypes.Panel);
        screens.HideAll(BaseUITypes.Overlay);
        screens.Switch(UITypes.MainMenuOverlay, new MainMenuOverlayData(UITypes.MainMenuPanel));
    }
}
