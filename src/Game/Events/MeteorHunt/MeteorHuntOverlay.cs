/*
 * Shows the saved hunt as a page and turns presses into calls on the mediator. The mediator's
 * events, listened to from OnCreated on, start the animations, so a press on a meteor comes back
 * as a reveal and perhaps as a match. OnShown draws everything anew from the save data, and
 * OnHidden notes what was on view, so that the next visit can play the difference. A found match
 * stays pending in the save until ConfirmMatch is called, after its celebration or on leaving.
 * Shuffling, celebrating and a missing board hold back presses on the board and its buttons.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// The hunt itself: a board of meteors, the gun, and the way to the next prize.
public sealed class MeteorHuntOverlay : EventPage
{
    private readonly UiElement _boardPlace;
    private readonly MeteorAnimationController _flights = new();
    private readonly TokenMultiplierScaleView _streak = new() { Anchor = Anchor.Top, Offset = new(0, 452) };
    private readonly Panel _bonusSign = new(PanelStyle.Gold)
    {
        Size = new(460, 92),
        Anchor = Anchor.Top,
        Offset = new(0, 452),
        Children = { new Label("Bonus stage!") { Style = TextStyle.Outlined(60, 0xa64b00) } },
    };

    private readonly Panel _foundAll = new(PanelStyle.Frame)
    {
        Size = new(860, 230),
        Anchor = Anchor.Bottom,
        Offset = new(0, -110),
        Children = { new Label("You found them all!") { Style = TextStyle.Title with { Size = 70 }, Offset = new(0, -36) }, new Label("New meteors are on their way.") { Offset = new(0, 46) } },
    };

    private readonly InfoCards _info = new(
        "Meteor Hunt",
        new("Win levels, get Laser Guns", new Toy("person-jump", 200) { Colour = 0x3ed052 }, new Toy("laser-gun", 210)),
        new("Find three of a kind", new Toy("gem", 170), new Toy("gem", 170), new Toy("gem", 170)),
        new("Collect gems, get prizes", new Toy("coin", 170), new Toy("ufo", 180), new Toy("rainbow", 170)))
    {
        Delay = 0.5f,
    };

    private readonly LastChanceCard _lastChanceCard;
    private readonly UiElement _lastChance;
    private readonly Label _times = new() { Offset = new(44, 22), Wraps = false };
    private readonly Label _shuffleText = new("Shuffle") { Offset = new(0, 46) };
    private readonly TokenCounterView _tokens;
    private readonly MeteorProgressBarView _progress;
    private readonly Button _shuffle;
    private readonly Button _gemMultiplier;
    private Stage _sky = null!;
    private Figure[] _hunters = [];
    private MeteorBoardView? _board;
    /// <summary>
    /// The reveals joined into one task. Celebrate waits for it, so that the last meteor has opened
    /// before the three fly off.
    /// </summary>
    private Task _revealing = Task.CompletedTask;
    /// <summary>
    /// The latest rise of the progress bar, kept so that IsAnimating holds until the gems have been
    /// counted.
    /// </summary>
    private Task _rising = Task.CompletedTask;
    /// <summary>
    /// Written in OnHidden and compared in CatchUp. Hunt is null until the page has been hidden
    /// once, so a hunt with an id then counts as unknown and nothing is replayed.
    /// </summary>
    private (string? Hunt, int Tokens, int Wins) _lastSeen;
    private MeteorRewardPreviewPopup? _prizes;
    /// <summary>
    /// Set while a shuffle or a celebration plays. TryOpen, Shuffle and CycleGemMultiplier return
    /// at once meanwhile.
    /// </summary>
    private bool _isAnimating;

    public MeteorHuntOverlay()
        : base("Meteor Hunt")
    {
        _lastChanceCard = new LastChanceCard("laser-gun", "You still have Laser Guns.\nUse them now, or they are gone.", "Keep playing", StayForLastChance, GiveUpLastChance);
        _lastChance = new UiElement { new Shade(), _lastChanceCard };
        _boardPlace = new UiElement { Size = new(840, 1080), Anchor = Anchor.Top, Offset = new(0, 570), Children = { _flights } };
        // The popup is kept in _prizes, by which the tour and the cross can tell whether it is
        // open.
        _progress = new MeteorProgressBarView(() => Add(_prizes = new MeteorRewardPreviewPopup(Hunt))) { Anchor = Anchor.Top, Offset = new(0, 303) };
        // The lambda reads _tokens only when the counter is pressed, after this assignment is
        // done.
        _tokens = new TokenCounterView(() => Warn("Earn Laser Guns by beating levels!", _tokens!)) { Anchor = Anchor.Bottom, Offset = new(0, -86) };

        // The tour lights it without letting it be pressed.
        _tokens.Object.Add(new FadeGroup());
        _shuffle = new Button(HandleShuffleClicked)
        {
            Size = new(210, 156),
            Anchor = Anchor.BottomLeft,
            Offset = new(60, -80),
            Children = { new Toy("shuffle", 90) { Offset = new(0, -18) }, _shuffleText },
        };
        _gemMultiplier = new Button(CycleGemMultiplier)
        {
            Size = new(210, 156),
            Anchor = Anchor.BottomRight,
            Offset = new(-60, -80),
            Children = { new Toy("gem", 120) { Offset = new(-26, -10) }, _times },
        };
    }

    /// What the tour points at.
    public UiElement MeteorBoard => _boardPlace;

    public UiElement ProgressBar => _progress;

    public UiElement TokenCounter => _tokens;

    public UiElement TokenMultiplierScale => _streak;

    public UiElement GemMultiplierButton => _gemMultiplier;

    public UiElement ShuffleButton => _shuffle;

    /// While they are open.
    public UiElement? Prizes => _prizes is { Exists: true } ? _prizes : null;

    /// <summary>
    /// A missing board counts as movement, since ChangeBoard clears _board while the old one wipes
    /// out. A completed hunt has no board at all and must not seem busy forever.
    /// </summary>
    public bool IsAnimating => _isAnimating || !_rising.IsCompleted || _board == null && !Hunt.IsCompleted;

    private static MeteorHuntManager Manager => ServiceLocator.MeteorHuntManager;

    private static MeteorHuntMediator Game => Manager.Mediator;

    private static MeteorHuntSaveData Hunt => Game.SaveData;

    /// <summary>
    /// Public because the tour shuffles the first board itself, without a click.
    /// </summary>
    public void HandleShuffleClicked() => Shuffle().Forget();

    /// The tour speaks where it stands.
    public void ShowStreak(bool isShown) => Tween.Fade(_streak, isShown ? 1 : 0, 0.3f);

    protected override UiElement BuildPage() => new UiElement
    {
        _progress,
        _streak,
        _bonusSign,
        _shuffle,
        _tokens,
        _gemMultiplier,
        _boardPlace,
        _foundAll,
        new InfoButton(_info.OpenPanel),
    };

    protected override Stage BuildStage()
    {
        // The stage is kept because boards, hunters and the final party are put into it later.
        _sky = MeteorSky.Build();
        _hunters = MeteorSky.PutHunters(_sky);
        return _sky;
    }

    protected override void OnCreated()
    {
        // Over the page's own ribbon.
        Add(_info);
        Add(_lastChance);
        Listen(Game.OnTokensChanged, (total, _) => _tokens.Count(total));
        // The bar starts from the total less the gain: a total of 130 with 30 more rises from 100
        // to 130.
        Listen(Game.OnGemsChanged, (total, more) => (_rising = _progress.Rise(total - more, total)).Forget());
        // Reveal starts at once and only its end is joined to the earlier ones, so quick taps play
        // side by side.
        Listen(Game.OnMeteorRevealed, cell => _revealing = Task.WhenAll(_revealing, Reveal(cell)));
        Listen(Game.OnMatchFound, match => Celebrate(match).Forget());
        Listen(Game.OnBoardReset, () => ChangeBoard().Forget());
        Listen(Manager.TimerMonitor.OnTimeRemainingUpdated, ShowTime);
        Listen(Manager.TimerMonitor.OnTimerExpired, ShowTime);
    }

    protected override void OnShown()
    {
        base.OnShown();
        // A flag left from the last visit would block the board.
        _isAnimating = false;
        _info.Active = _lastChance.Active = false;
        _streak.Alpha = 1;
        _prizes?.Object.Destroy();
        ShowTime();
        _progress.Show(Hunt.CurrentEvent?.RewardList, Hunt.CurrentGemCount);
        // CatchUp hands the streak its table before ShowBoard comes to ask it for HasSteps.
        CatchUp();
        ShowBoard();
        // The match is worked out from the save, so one that was never confirmed is celebrated
        // now, even after a restart.
        if (Hunt.PendingMatch is { } match)
            Celebrate(match).Forget();
    }

    protected override void OnHidden()
    {
        _lastSeen = (Hunt.EventID, Hunt.CurrentTokenCount, Hunt.ConsecutiveWins);
        base.OnHidden();
        RemoveBoard();
    }

    /// <summary>
    /// The cross is away while the prizes are open, so the page can't be closed from under them.
    /// </summary>
    protected override void OnFrame() => HasCross = Prizes == null;

    /// What has been found is paid in any case. Whoever leaves the tour is shown around another time.
    protected override void Leave()
    {
        if (MeteorHuntTutorialDefinition.IsRunning)
            ServiceLocator.TutorialSystemManager.CancelCurrentTutorial();

        Game.ConfirmMatch();
        // A reveal costs the gem multiplier, or 1 on a bonus stage. With 2 tokens left at x3 the
        // hunt ends without an offer; on a bonus stage the same 2 bring up the card.
        if (Hunt is { IsExpired: true, CanAffordToPlay: true })
        {
            _lastChanceCard.Count = Hunt.CurrentTokenCount;
            _lastChance.Active = true;
            MeteorHuntTavrinEvents.MeteorHuntLastChanceOfferShowed();
            return;
        }

        End();
    }

    /// <summary>
    /// Only the card goes away. Leaving again with enough tokens brings it back.
    /// </summary>
    private void StayForLastChance()
    {
        _lastChance.Active = false;
        MeteorHuntTavrinEvents.MeteorHuntLastChanceOfferAccepted();
    }

    private void GiveUpLastChance()
    {
        MeteorHuntTavrinEvents.MeteorHuntLastChanceOfferRejected();
        End();
    }

    /// <summary>
    /// A hunt still in its time is only closed and stays in the save; a completed or expired one is
    /// also wound up.
    /// </summary>
    private void End()
    {
        Close();
        if (Hunt.IsCompleted)
            Game.CompleteEvent();
        else if (Hunt.IsExpired)
            Game.FinalizeExpiredEvent();
    }

    private static void Warn(string text, UiElement at)
    {
        Feedback.Sound(SoundType.WrongMove);
        FloatingTextService.Show(text, at, new(0, -130)).Forget();
    }

    private void ShowTime() => TimeLeft = Hunt.TimeLeft;

    /// The player sees what levels have changed since the last visit.
    private void CatchUp()
    {
        int tokens = Hunt.CurrentTokenCount, wins = Hunt.ConsecutiveWins;
        bool isKnown = _lastSeen.Hunt == Hunt.EventID;
        // The streak first stands as the player last saw it, and slides from there.
        _streak.Show(Hunt.CurrentEvent?.TokenMultipliers ?? TokenCalculator.DefaultTokenTable, isKnown ? _lastSeen.Wins : wins);
        // A smaller count above zero means the streak broke and began again, so 3 to 1 slides from
        // 0 to 1. A loss from 3 to 0 slides down from 3, and a gain from 1 to 3 goes straight up.
        if (isKnown && _lastSeen.Wins != wins)
            _streak.Slide(wins > 0 && wins < _lastSeen.Wins ? 0 : _lastSeen.Wins, wins);

        // Gains are counted up and losses shown at once: 5 seen and 8 now starts at 5 and counts
        // to 8, while 8 seen and 5 now simply shows 5.
        _tokens.SetValue(isKnown ? Math.Min(tokens, _lastSeen.Tokens) : tokens);
        if (isKnown && _lastSeen.Tokens < tokens)
            _tokens.Count(tokens);
    }

    /// <summary>
    /// Leaves _board null when the hunt is completed or its snapshot is not whole; the press
    /// handlers check for that.
    /// </summary>
    private void ShowBoard()
    {
        RemoveBoard();
        ShowControls();
        if (Hunt.IsCompleted)
        {
            // The hunters make room for the party.
            Array.ForEach(_hunters, static hunter => hunter.Object.Destroy());
            MeteorSky.PutParty(_sky);
            foreach (var corner in new[] { Anchor.BottomLeft, Anchor.BottomRight })
                _foundAll.Add(new Emitter(ParticleStyle.HighConfetti) { Anchor = corner, EndsWhenEmpty = true }.Burst(50));
        }
        else if (Hunt.CurrentStageSnapshot is { IsWhole: true })
        {
            _boardPlace.Add(_board = new MeteorBoardView(_sky, Hunt, TryOpen));
            // The flights were put into the same place earlier and must be drawn over the meteors.
            _board.SendToBack();
            _board.Settle();
        }
    }

    private void RemoveBoard()
    {
        _board?.Object.Destroy();
        // Reveal and Celebrate check for null, so work that ends late doesn't touch a destroyed
        // board.
        _board = null;
    }

    /// Only what can be pressed has colour.
    private void ShowControls()
    {
        bool isPlaying = !Hunt.IsCompleted;
        foreach (var control in new UiElement[] { _shuffle, _tokens })
            control.Active = isPlaying;

        _foundAll.Active = !isPlaying;
        // The streak and the bonus sign share one spot, so at most one of them is active.
        _streak.Active = isPlaying && !Hunt.IsBonusStage && _streak.HasSteps;
        _gemMultiplier.Active = isPlaying && !Hunt.IsBonusStage;
        _bonusSign.Active = isPlaying && Hunt.IsBonusStage;
        _times.Text = $"x{Hunt.GemMultiplier}";
        // Grey buttons still take presses, which are answered with a warning that says why nothing
        // happens.
        Paint(_shuffle, _shuffleText, 38, Hunt.IsStageShuffled ? ButtonStyle.Grey : ButtonStyle.Green);
        Paint(_gemMultiplier, _times, 70, Hunt.IsGemMultiplierLocked ? ButtonStyle.Grey : ButtonStyle.Sky);

        static void Paint(Button button, Label label, float size, ButtonStyle style) => (button.Style, label.Style) = (style, TextStyle.Outlined(size, style.Outline));
    }

    private void TryOpen(int cell)
    {
        if (_isAnimating || _board == null)
            return;

        // The reveal is tried first and the tokens are looked at only if it is refused. A refusal
        // with enough tokens left, for whatever other reason, stays silent.
        if (!Hunt.IsStageShuffled)
            Warn("Press Shuffle to begin!", _board.Items[cell]);
        else if (!Game.TryRevealMeteor(cell) && !Hunt.CanAffordToPlay)
            Warn("Not enough Laser Guns!", _board.Items[cell]);
    }

    private async Task Reveal(int cell)
    {
        if (_board?.Items[cell] is not { } item)
            return;

        // The shot is not awaited, so the meteor begins to open while it flies.
        _flights.Shoot(_tokens.Muzzle, item.ScreenRect.Centre);
        await item.PlayRevealAnimation();
    }

    private async Task Celebrate(MatchResult match)
    {
        // Set before the first wait, so that no further meteor is opened while the last reveal
        // still plays.
        _isAnimating = true;
        try
        {
            // The task is read once, here, so a reveal has to be announced before the match it
            // completes.
            await _revealing;
            // During the wait the page may have been hidden, or Leave may have confirmed the match
            // already.
            if (_board is not { } board || !IsRunning || Hunt.PendingMatch == null)
                return;

            var gift = match.MatchedItem?.ToItemData();
            // TotalGems is the amount on one of the three, not their sum: three meteors of 5 at x3
            // show +15.
            string amount = gift == null ? $"+{match.TotalGems * Hunt.GemMultiplier}" : RewardSpriteProvider.FormatAmount(gift);
            await _flights.PlayMatchSequence(board, [.. match.MatchedIndices.Select(cell => board.Items[cell])], amount, gift == null ? _progress.FlyTarget : null);
        }
        finally
        {
            // Runs after an early return or a failed animation too, so the board is freed and the
            // match confirmed even if nothing was shown.
            _isAnimating = false;
            Game.ConfirmMatch();
        }
    }

    /// The shuffled meteors stay where they are; any other board comes in from the side.
    private async Task ChangeBoard()
    {
        // A new stage starts unshuffled, while the reset that follows a shuffle finds the flag set
        // and skips both wipes.
        bool isNew = !Hunt.IsStageShuffled;
        if (isNew && _board is { } old)
        {
            // Cleared before the wipe, so that presses are ignored and ShowBoard doesn't destroy
            // the old board a second time.
            _board = null;
            await old.PlayWipeOut();
        }

        // If the page was hidden during the wipe, the next OnShown draws the board.
        if (!IsRunning)
            return;

        ShowBoard();
        // There is no board to bring in when the last stage has completed the hunt.
        if (isNew && _board != null)
            await _board.PlayWipeIn();
    }

    private async Task Shuffle()
    {
        if (_isAnimating || _board == null)
            return;

        // One shuffle for each stage; it is also what lets meteors be opened.
        if (Hunt.IsStageShuffled)
        {
            Warn("Shuffle can't be used once a stage starts!", _shuffle);
            return;
        }

        _isAnimating = true;
        Feedback.Light();
        try
        {
            // The animation plays on the board the player has been looking at; the hunt is
            // shuffled only after it.
            await _board.PlayShuffleAnimation();
        }
        finally
        {
            _isAnimating = false;
            // In the finally, so that a failed animation can't leave the stage unshuffled and the
            // meteors shut.
            Game.ShuffleStage();
        }
    }

    private void CycleGemMultiplier()
    {
        if (_isAnimating || _board == null)
            return;

        // The multiplier is also the price of a reveal, so it stays as it is while locked.
        if (Hunt.IsGemMultiplierLocked)
        {
            Warn("Multiplier can't be changed mid-stage!", _gemMultiplier);
            return;
        }

        Feedback.Light();
        Game.CycleGemMultiplier();
        _times.Text = $"x{Hunt.GemMultiplier}";
        // The meteors show values that depend on the multiplier, so they are refreshed along with
        // the button.
        _board.UpdatePreviewValues(Hunt);
        Tween.PunchScale(_times, 0.15f, 0.15f, 5, 0.5f);
    }
}
