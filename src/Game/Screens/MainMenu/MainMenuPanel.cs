/*
 * Runs the menu's home page: the play button for the next level, pills for the levels after it,
 * and the views of live events. Each showing is one visit with its own cancellation token, which
 * LaunchPad uses for all it presents and which OnHidden cancels. The levels are drawn by
 * ShowLevels whenever the highlight controller reports a change, so the panel listens to it only
 * while shown. Play is static because other pages start levels through it too.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.RarodoSocial;

namespace Scurry.Game.Screens;

/// The menu's home page: the way into the next level, a look at those after it, and what else goes on.
public sealed class MainMenuPanel : PanelBase
{
    /// <summary>
    /// Indexed by LevelDifficulty, so the order must stay normal, hard, very hard, with one entry
    /// for each value.
    /// </summary>
    private static readonly ButtonStyle[] _playStyles = [ButtonStyle.Green, ButtonStyle.Violet, ButtonStyle.Red];

    private readonly Label _play = new("Play") { Offset = new(0, -26) };
    private readonly Label _level = new() { Offset = new(0, 48) };
    private readonly DifficultySign _difficulty = new() { Anchor = Anchor.Top, Offset = new(0, -58) };
    private readonly Button _playButton;
    private readonly UiElement _levels = new();
    private readonly UiElement _top = new() { Anchor = Anchor.Top, Size = new(620, 92), Offset = new(0, 176) };
    private readonly Column _left = new() { Gap = 88, Anchor = Anchor.TopLeft, Offset = new(40, 420) };
    private readonly Column _right = new() { Gap = 88, Anchor = Anchor.TopRight, Offset = new(-40, 420) };

    /// Where the player can appear to others.
    private readonly Portrait _profile = new("", 128, static () => ServiceLocator.UIManager.Switch(UITypes.ProfilePanel))
    {
        Name = "Profile",
        Anchor = Anchor.TopRight,
        Offset = new(-40, 26),
        Children = { new OwnPicture() },
    };

    private CancellationTokenSource _visit = new();

    public MainMenuPanel() => _playButton = new Button(Play)
    {
        Size = new(560, 190),
        Radius = 80,
        Anchor = Anchor.Bottom,
        Offset = new(0, -270),
        Children = { _play, _level, _difficulty },
    };

    public UiElement PlayButton => _playButton;

    /// All ways to play from the menu, those of live events' pages too. Who has no hearts is offered some.
    public static void Play()
    {
        var screens = ServiceLocator.UIManager;
        // A live event that must not be missed goes first, and the tap is dropped rather than kept
        // for later.
        if (LaunchPad.HoldsPlayer)
            return;

        // Without the menu's world there is no way in to play, so the game launches at once. The
        // drop popup comes up only for players who can play a level; the others go on to the
        // world's own start.
        if (MenuManager.instance is not { } world)
            ServiceLocator.GameLauncher.LaunchGame().Forget();
        else if (UfoDrop.IsReached && screens.IsRegistered(UITypes.UfoDropPopup) && ServiceLocator.HealthSystem.CanPlayLevel())
            screens.Show(UITypes.UfoDropPopup);
        else
            world.GameSceneStarted();
    }

    /// If the player sees it: the next level is another one now.
    public static void Renew()
    {
        var screens = ServiceLocator.UIManager;
        if (!screens.IsActive(UITypes.MainMenuPanel))
            return;

        // Hiding and showing again runs OnHidden and OnShown, so this also ends the current visit
        // and begins a new one in LaunchPad.
        screens.Hide(UITypes.MainMenuPanel);
        screens.Show(UITypes.MainMenuPanel);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The social part may be ready only after the page is shown, so the profile is checked on
        // this call as well as in OnShown.
        Listen(Social.Instance.OnInitializeCallback, ShowProfile);
    }

    protected override UiElement Build() => new UiElement
    {
        _levels,
        _top,
        _left,
        _right,
        ServiceLocator.UIManager.IsRegistered(UITypes.ShopPanel) ? new CurrencyView { More = OpenShop } : new CurrencyView(),
        new HeartView { Anchor = Anchor.Top, Offset = new(17, 46) },
        new X2BonusTimerController { Anchor = Anchor.TopRight, Offset = new(-34, 186) },
        _profile,
        _playButton,
    };

    protected override void OnShown()
    {
        if (MenuManager.instance is { } world)
        {
            // Listens before asking for the refresh, so that its report already reaches ShowLevels
            // and fills the page.
            world.HighlightStateController.OnMenuHighlightUpdated += ShowLevels;
            world.HighlightStateController.RefreshMenuHighlights();
        }

        // A cancelled source can't be used again, so each visit needs a new one.
        _visit = new CancellationTokenSource();
        LaunchPad.Begin(_visit.Token);
        ShowEvents();
        ShowProfile();
        base.OnShown();
    }

    protected override void OnHidden()
    {
        // Ends what LaunchPad still has waiting for this visit, so that nothing more opens once
        // the player has left.
        _visit.Cancel();
        if (MenuManager.instance is { } world)
            world.HighlightStateController.OnMenuHighlightUpdated -= ShowLevels;

        base.OnHidden();
    }

    /// Once the player is known to others.
    private void ShowProfile() => _profile.Active = SocialInitManager.Instance is { SocialInitialized: true };

    /// <summary>
    /// Goes through the overlay rather than switching the page here, since the overlay also keeps
    /// the tab bar in step and minds the navigation lock.
    /// </summary>
    private static void OpenShop() => ServiceLocator.UIManager.SetData(UITypes.MainMenuOverlay, new MainMenuOverlayData(UITypes.ShopPanel));

    /// Buttons stand in turn at both sides; anything wider lies under the counters.
    private void ShowEvents()
    {
        // The places are emptied first, because the page is shown many times and the views are
        // added anew on each showing.
        foreach (var place in new[] { _top, _left, _right })
            place.Clear();

        int buttons = 0;
        // Events without a view are left out. The count rises only for an EventButton, so button,
        // wide view, button, button go left, top, right, left.
        foreach (var view in LiveEvents.All.Select(static live => live.MenuView).OfType<UiElement>())
            (view is not EventButton ? _top : buttons++ % 2 == 0 ? _left : _right).Add(view);
    }

    private void ShowLevels()
    {
        // The world is certain to be there, as this is called only by its own controller.
        var levels = MenuManager.instance!.HighlightStateController;
        // Place 0 is the level that the play button starts; the pills show the places from 1 on.
        var (level, difficulty) = levels.GetMenuHoleHighlightState(0);
        var style = _playStyles[(int)difficulty];
        _playButton.Style = style;
        _play.Style = TextStyle.Outlined(96, style.Outline);
        _level.Style = TextStyle.Outlined(46, style.Outline);
        _level.Text = $"Level {level}";
        _difficulty.Show(difficulty);

        _levels.Clear();
        // MenuPath.Islands needs an entry for each of these places, as both are read with the same
        // index.
        for (int i = 1; i < MenuHighlightStateController.HoleCount; i++)
            _levels.Add(BuildPill(levels.GetMenuHoleHighlightState(i), MenuPath.Islands[i]));
    }

    /// On the near edge of its island.
    private static LevelPill BuildPill(HighlightState level, (float X, float Y, float Scale) island)
    {
        var look = DifficultyLook.Of(level.Difficulty);
        // Size and distance shrink with the island: at a scale of 0.6 the pill is 99 in size and
        // sits 153 below the island's point.
        return new LevelPill(level.LevelId, look.Style, size: 165 * island.Scale, look.Picture)
        {
            Anchor = Anchor.TopLeft,
            Pivot = new Vector2(0.5f),
            Offset = new Vector2(island.X, island.Y + 255 * island.Scale),
        };
    }
}
