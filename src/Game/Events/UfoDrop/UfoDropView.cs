/*
 * Shows the streak before a level as a row of bars, with the gift it has earned and a button to
 * play. BuildPage and BuildStage make the parts, and each OnShown fills them again from UfoDrop
 * and the player's record. Introduce comes first there, as it may set the streak to zero, and
 * hands back the explanation to open once the page is shown. Play closes the page and starts the
 * level through the menu, or through the launcher if there is no menu.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// Before a level: what wins in a row have called, and how much more the next ones bring.
public sealed class UfoDropView() : EventPage("Alien Delivery")
{
    private const float RowWidth = 870;
    private const float BarGap = 14;
    private const float WidestBar = 160;
    private const float IntroductionDelay = 0.8f;

    private readonly FadeGroup _taps = new();
    private readonly Label _levelText = new() { Style = TextStyle.Outlined(60, 0xa64b00) };
    private readonly Panel _level = new(PanelStyle.Gold) { Size = new(330, 108), Anchor = Anchor.Top, Offset = new(0, -54) };
    private readonly Label _winStreakText = new() { Style = TextStyle.Title with { Size = 56 }, Anchor = Anchor.Top, Offset = new(0, 84) };
    private readonly Row _bars = new() { Gap = BarGap, Anchor = Anchor.Top, Offset = new(0, 180) };
    private readonly DifficultySign _difficulty = new() { Anchor = Anchor.Top, Offset = new(0, -60) };
    private readonly Label _giftText = new() { Style = TextStyle.Outlined(76, 0x1f1560), Offset = new(42, 0), Wraps = false };
    private readonly Panel _meaning = new(PanelStyle.Card) { Size = new(420, 150), Anchor = Anchor.TopLeft, Offset = new(630, 880), Active = false };
    private readonly Label _meaningText = new() { Style = TextStyle.Dark with { Size = 40 } };
    /// <summary>
    /// Set in BuildPage, as is _play, so ShowStreak and ShowDifficulty can only run after it.
    /// </summary>
    private Button _gift = null!;
    private Button _play = null!;

    /// <summary>
    /// Chosen once, when the view is created, whereas the gift's texts ask FillsSlot on each
    /// showing.
    /// </summary>
    private readonly InfoCards _info = UfoDrop.FillsSlot
        ? new(
            "Alien Delivery",
            new("Win levels in a row", new Toy("person-jump", 200) { Colour = 0x3ed052 }, new Toy("person-jump", 200) { Colour = 0xff60b8 }),
            new("A UFO fills a slot", new Toy("ufo", 190), new Toy("rainbow", 170)),
            new("It takes every colour", new Toy("people", 180) { Colour = 0xffd026 }, new Toy("kind-target", 200)))
        : new(
            "Alien Delivery",
            new("Win levels in a row", new Toy("person-jump", 200) { Colour = 0x3ed052 }, new Toy("person-jump", 200) { Colour = 0xff60b8 }),
            new("UFOs bring rainbow holes", new Toy("ufo", 190), new Toy("rainbow", 170)),
            new("Everybody around runs in", new Toy("person-jump", 200) { Colour = 0x3a70ff }, new Toy("hole", 170)));

    private static DataManager Player => ServiceLocator.DataManager;

    protected override UiElement BuildPage()
    {
        _level.Add(_levelText);
        _meaning.Add(_meaningText);
        // _gift and _play are assigned in the midst of the tree because their look changes with
        // each showing.
        return new UiElement
        {
            new Panel(PanelStyle.Frame)
            {
                Anchor = Anchor.StretchBottom,
                Insets = new Insets(50, 0),
                Height = 780,
                Offset = new(0, 60),
                Children =
                {
                    _level,
                    _winStreakText,
                    _bars,
                    (_play = new Button("Play", Play) { Size = new(560, 170), Anchor = Anchor.Bottom, Offset = new(0, -150), Children = { _difficulty } }),
                },
            },
            (_gift = new Button(() => _meaning.Active = !_meaning.Active)
            {
                Name = "Gift",
                Style = ButtonStyle.Blue with { Face = PanelStyle.Night with { EdgeWidth = 6, Depth = 8 } },
                Size = new(230, 120),
                Anchor = Anchor.TopLeft,
                Offset = new(800, 740),
                Children = { new Toy("rainbow", 128) { Anchor = Anchor.Left, Offset = new(-26, -8) }, _giftText },
            }),
            new InfoButton(Explain),
            _meaning,
        };
    }

    protected override Stage BuildStage()
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0x0f7f8c, near: 0x4a4fd0);
        stage.PutGlow(540, 470, new Colour(0.75f, 1, 0.95f, 0.3f));
        stage.PutCloud(90, 1000, 0.9f);
        stage.PutCloud(1010, 1030, 0.9f);
        var island = stage.Put(new Island(new DifficultyLook("", "", ButtonStyle.Gold, Rim: 0xffffff, Edge: 0x3fb8d8, Lawn: 0xf0fffb)), stage.At(540, 1010), 0.72f);
        island.Rim.Pattern = UfoDrop.Rainbows > 0 ? Pattern.Rainbow : Pattern.Plain;

        // The more it brings, the larger it is.
        var ufo = stage.Put(new Ufo(), stage.At(540, 560, 4), 0.8f + 0.075f * Math.Clamp(UfoDrop.Rainbows, 0, 4));
        // Without rainbows the ray is off, the island's rim plain and the UFO at its smallest,
        // 0.8. From four rainbows on it stays at 1.1.
        ufo.IsRayActive = UfoDrop.Rainbows > 0;
        ufo.LocalRotation = Turn.Degrees(38, 0, 0);
        Tween.Height(ufo, ufo.LocalPosition.Y + 0.25f, 1.3f, Ease.InOutSine).Forever(yoyo: true);
        return stage;
    }

    protected override void OnCreated()
    {
        Object.Add(_taps);
        Add(_info);
        Tapped += () => _meaning.Active = false;
    }

    protected override void OnShown()
    {
        // ExplainSoon may have turned the taps off and been cut short before it turned them on
        // again.
        _taps.Interactable = true;
        _info.Active = _meaning.Active = false;
        // Has to come before ShowStreak, which would otherwise show a streak that is about to be
        // cleared. The action it returns waits until base.OnShown is through.
        var introduction = Introduce();
        _levelText.Text = $"Level {Player.level}";
        ShowStreak();
        ShowDifficulty();
        base.OnShown();
        introduction?.Invoke();
    }

    /// A streak from before the player knew of the UFO doesn't count. What is to be explained follows.
    private Action? Introduce()
    {
        var record = Player.PlayerSaveDataStorage;
        // Both questions are answered before the flags are set below; afterwards the answer would
        // be no.
        bool isNew = !record.alienTutorial;
        bool isNewKind = UfoDrop.FillsSlot && !record.isNewAlienTutorialShown;
        // The streak is also cleared whenever the page is shown while the event isn't reached.
        if (isNew || !UfoDrop.IsReached)
            record.alienWinStreak = 0;

        if (isNew)
            TavrinEventManager.AlienDeliveryActivated();

        if (isNew || isNewKind)
            TavrinEventManager.AlienDeliveryTutorialShown();

        record.alienTutorial = true;
        // Once true it stays true. A player who has only seen the rainbow holes keeps false, and
        // so gets the explanation when slots are filled instead.
        record.isNewAlienTutorialShown |= UfoDrop.FillsSlot;
        Player.SaveStorage();
        // The slot kind goes first, so a new player who gets it sees the delayed explanation. A
        // new player with rainbow holes gets the panel at once, and others get none.
        return isNewKind ? () => ExplainSoon().Forget() : isNew ? _info.OpenPanel : null;
    }

    private async Task ExplainSoon()
    {
        // Otherwise the player could tap something in the 0.8 seconds before the panel opens.
        _taps.Interactable = false;
        await Wait.Seconds(IntroductionDelay, Lifetime);
        _taps.Interactable = true;
        _info.OpenPanel();
    }

    private void ShowStreak()
    {
        int count = UfoDrop.LastStep;
        // The bars and the gaps between them fill 870: ten bars get (870 + 14) / 10 - 14 = 74.4
        // each. Five would get 162.8 and are held to 160. Max keeps the divisor above zero when
        // there are no steps.
        float width = Math.Min(WidestBar, (RowWidth + BarGap) / Math.Max(1, count) - BarGap);
        _winStreakText.Text = $"Win streak  {UfoDrop.Step}/{count}";
        _bars.Clear();
        for (int i = 0; i < count; i++)
        {
            // Bar i stands for win i + 1, as entry 0 of the levels is the streak of no wins. At
            // step 2, bars 0 and 1 are won.
            var bar = new AlienDeliveryLevelBarView(width, isWon: i < UfoDrop.Step, UfoDrop.HasRainbowAt(i + 1));
            _bars.Add(bar);
            bar.Pop(after: 0.1f + 0.07f * i);
        }

        // With no rainbows the button is hidden, so the "x0" that the last case below would give
        // isn't seen.
        _gift.Active = UfoDrop.Rainbows > 0;
        (_giftText.Text, _meaningText.Text) = UfoDrop.FillsSlot ? ($"+{UfoDrop.Capacity}", $"The first slot takes\n{UfoDrop.Capacity} more people.")
            : UfoDrop.Rainbows == 1 ? ("x1", "One hole takes\nevery colour.")
            : ($"x{UfoDrop.Rainbows}", $"{UfoDrop.Rainbows} holes take\nevery colour.");
    }

    private void ShowDifficulty()
    {
        // Without a menu the level counts as normal, which gives the green button.
        var difficulty = MenuManager.instance?.HighlightStateController.GetMenuHoleHighlightState(0).Difficulty ?? LevelDifficulty.Normal;
        _play.Style = difficulty == LevelDifficulty.Normal ? ButtonStyle.Green : DifficultyLook.Of(difficulty).Style;
        _difficulty.Show(difficulty);
    }

    private void Explain()
    {
        // Reported only when the player asks; the introduction opens the panel without it.
        TavrinEventManager.AlienDeliveryInfoClicked();
        _info.OpenPanel();
    }

    private void Play()
    {
        Close();
        if (MenuManager.instance is { } menu)
            menu.GameSceneStarted();
        else
            ServiceLocator.GameLauncher.LaunchGame().Forget();
    }
}
