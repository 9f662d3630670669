/*
 * Lets developers jump to a level: AdminUIPanel holds a scrolling grid of LevelButtons, and a
 * press on one stores its level, closes the list and launches the game. Initialize has to fill the
 * grid before the list is opened, because the scroll position is worked out from the number of
 * buttons. The flag _isOpen, not Active, tells which way the next toggle goes, since Active stays
 * true while the closing slide runs.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// All levels by their number. The chosen one begins at once, and the player goes on from there.
public sealed class AdminUIPanel : UiElement
{
    private const float Seconds = 0.1f;
    private const float Below = 1000;

    private readonly Grid _adminPanelViewPort = new(6) { Gap = new(16), Align = Anchor.Top, Padding = new Insets(0, 12, 0, 40) };
    private readonly ScrollView _scroll;
    private bool _isOpen;

    public AdminUIPanel()
    {
        Anchor = Anchor.Stretch;
        Add(new Panel(PanelStyle.Frame with { Radius = 50 })
        {
            Anchor = Anchor.Stretch,
            Insets = DebugPanel.Margins,
            Children =
            {
                new Label("Levels") { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new(0, 44) },
                new CloseButton(OpenAdminPanel) { Size = new(96), Anchor = Anchor.TopRight, Offset = new(-30, 28) },
                (_scroll = new ScrollView { Content = _adminPanelViewPort, Anchor = Anchor.Stretch, Insets = new Insets(32, 150, 32, 30) }),
            },
        });
        CloseAdminPanelImmediately();
    }

    public void Initialize(int totalLevelCount)
    {
        // Levels count from 1, so a total of 3 gives buttons 1, 2 and 3, and 0 gives none. A
        // second call would append the same numbers again.
        for (int level = 1; level <= totalLevelCount; level++)
            _adminPanelViewPort.Add(new LevelButton(level, this));
    }

    /// Or closes it.
    public void OpenAdminPanel()
    {
        _isOpen = !_isOpen;
        Tween.StopAll(this);
        Active = true;
        Tween.Scale(this, _isOpen ? 1 : 0, Seconds, Ease.OutQuad).Unscaled();
        var slide = Tween.SlideY(this, _isOpen ? 0 : Below, Seconds, Ease.OutQuad).Unscaled();
        if (!_isOpen)
        {
            slide.Then(() => Active = false);
            return;
        }

        _scroll.LayoutNow();
        // The share of the list that lies before the player's level: level 51 of 100 gives 50 /
        // 100 = 0.5, and level 1 gives 0.
        _scroll.NormalisedPosition = (ServiceLocator.DataManager.level - 1f) / _adminPanelViewPort.Count();
    }

    public void CloseAdminPanelImmediately()
    {
        Tween.StopAll(this);
        Active = _isOpen = false;
        LocalScale = Vector3.Zero;
        Offset = new(0, Below);
    }

    /// <summary>
    /// Resets _isOpen as well as the looks, so that the next OpenAdminPanel opens the list instead
    /// of closing it.
    /// </summary>
    protected override void OnDisabled() => CloseAdminPanelImmediately();
}

public sealed class LevelButton : Button
{
    private readonly int _level;

    public LevelButton(int level, AdminUIPanel owner)
        : base($"{level}", () => SetLevel(level, owner))
    {
        _level = level;
        Radius = 30;
        Label.Insets = 8;
        Label.FontSize = 58;
    }

    /// <summary>
    /// Compared again at each enabling, so the gold mark follows the player's level from one
    /// opening to the next.
    /// </summary>
    protected override void OnEnabled() => Style = ServiceLocator.DataManager.level == _level ? ButtonStyle.Gold : ButtonStyle.Blue;

    private static void SetLevel(int level, AdminUIPanel owner)
    {
        // The older order of levels, which the menu's marks go by, moves along.
        ServiceLocator.DataManager.SetAdminLevel(level);
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(level);
        owner.CloseAdminPanelImmediately();
        GameLoop.Current.Scenes.First<DebugPanel>()?.StepAside();
        ServiceLocator.GameLauncher.LaunchGame().Forget();
    }
}
