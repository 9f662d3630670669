/*
 * Lays out what surrounds the board and announces each level with a splash that fits its
 * difficulty and time limit. Opening the panel, or sending it new data while it is open, leads to
 * Announce when the data asks for a splash. Announce colours the badge and then either starts the
 * one matching splash or reports at once that the normal one is completed. The timed splashes
 * share the panel's own level clock.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events.RainbowOrb;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// What surrounds the board while a level is played.
public sealed class GamePlayPanel : PanelBase<GamePlayPanelData>
{
    /// <summary>
    /// Its colour is set only in Announce, so data without PlaySplash leaves it as it was.
    /// </summary>
    private readonly LevelBadge _badge = new() { Anchor = Anchor.Top, Offset = new(0, 41) };
    private readonly LevelClock _clock = new() { Anchor = Anchor.TopRight, Offset = new(-166, 49) };
    private readonly LevelSplash[] _splashes;

    /// <summary>
    /// Field initialisers run before this body, so _clock already exists when the timed splashes
    /// take it. SplashType.Normal has no entry here: Announce treats a missing splash as the normal
    /// case.
    /// </summary>
    public GamePlayPanel()
        : base(new(PlaySplash: true)) => _splashes =
    [
        new(SplashType.Hard, Demon("face-devil"), Title("Hard level")),
        new(SplashType.VeryHard, Demon("skull"), Title("Very hard level")),
        new TimedSplash(SplashType.NormalTimer, _clock, Clock(), Title("Beat the clock")),
        new TimedSplash(SplashType.HardTimer, _clock, Clock(), Demon("face-devil"), Title("Hard level")),
        new TimedSplash(SplashType.VeryHardTimer, _clock, Clock(), Demon("skull"), Title("Very hard level")),
    ];

    protected override UiElement Build() => new UiElement
    {
        new CurrencyView(),
        _badge,
        _clock,
        new Button(OpenPause)
        {
            Name = "Pause",
            Key = "Escape",
            Style = ButtonStyle.Blue,
            Size = new(104),
            Radius = 30,
            Anchor = Anchor.TopRight,
            Offset = new(-44, 34),
            Children = { new Picture("gear") { Size = new(78), Offset = new(0, -2) } },
        },
        new BoosterHint { Anchor = Anchor.Top, Offset = new(95, 86) },
        new BoosterBar
        {
            Anchor = Anchor.Bottom,
            Offset = new(0, -40),
            Children = { new EnterExitAnimation { ExitAnchored = new(0, -40), EnterAnchoredRainbowOrbOpen = new(-131, -40), StartDelay = 0, Duration = 0 } },
        },
        new RainbowOrbButtonView { Anchor = Anchor.BottomRight, Offset = new(-49, -42) },
        _splashes,
    };

    protected override void OnShown()
    {
        var screens = ServiceLocator.UIManager;
        // The overlay starts disabled, with its coin bar moved up out of its place, and slides
        // down only when it gets data that enables it.
        screens.Switch(UITypes.InGameOverlay, new InGameOverlayData(Enabled: false));
        // The loader is asked only when the data wants the check. The number it hands out is
        // passed on to the unlock screen.
        if (Data.CheckFeatureUnlock && ServiceLocator.GameLauncher.LevelLoader.ShouldShowFeatureUnlock(out int feature))
            screens.Show(UITypes.FeatureUnlock, new FeatureUnlockData(feature));

        if (Data.PlaySplash)
            Announce();

        base.OnShown();
    }

    /// <summary>
    /// Coming back from a lost level sends default data, where PlaySplash is false, so the level
    /// isn't announced a second time.
    /// </summary>
    protected override void OnNews()
    {
        if (Data.PlaySplash)
            Announce();
    }

    protected override void OnHidden()
    {
        ServiceLocator.UIManager.Hide(UITypes.InGameOverlay);
        base.OnHidden();
    }

    private static Picture Demon(string picture) => new(picture) { Size = new(380), Offset = new(0, -330) };

    private static Ribbon Title(string text) => new(text) { Anchor = Anchor.Centre, Offset = new(0, -20) };

    private static ClockFace Clock() => new(height: 170) { Anchor = Anchor.Centre, Offset = new(0, 220) };

    private static void OpenPause() => ServiceLocator.UIManager.Switch(UITypes.SettingsPopup);

    private void Announce()
    {
        _badge.Show(Data.IsHardLevel, Data.IsVeryHardLevel);
        // A very hard level with a limit gives VeryHardTimer, but VeryHard when the remote config
        // doesn't announce timers. Very hard wins where both difficulty flags are set.
        var type = ChooseSplash(Data, JsonController.RemoteLevelConfig.normalLevelTimerEnabled);
        // Everything is switched off first, so a splash left from an earlier announcement can't
        // stay beside the new one.
        foreach (var splash in _splashes)
            splash.Active = false;

        // One of the two branches must run: a normal level has nothing to play, so its completion
        // is published here for whoever waits for it.
        if (Array.Find(_splashes, splash => splash.SplashType == type) is { } chosen)
            chosen.StartEnter();
        else
            GameplayEvents.PublishNormalSplashCompleted();
    }

    /// Where the time limit isn't announced, only the difficulty is.
    private static SplashType ChooseSplash(GamePlayPanelData level, bool announcesTimer) => (level.IsTimer && announcesTimer) switch
    {
        true => level.IsVeryHardLevel ? SplashType.VeryHardTimer : level.IsHardLevel ? SplashType.HardTimer : SplashType.NormalTimer,
        false => level.IsVeryHardLevel ? SplashType.VeryHard : level.IsHardLevel ? SplashType.Hard : SplashType.Normal,
    };
}
