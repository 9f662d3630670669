/*
 * Shows the active quest on the menu and plays the arrival of newly won tokens. Refresh brings
 * everything up to date about once a second from OnFrame, and hides the button when the quest
 * isn't to be seen. Collect sets _isCounting to hold these refreshes back while the tokens fly and
 * CountUp fills the bar step by step. Open leads to the quest's page or its start popup.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The quest on top of the menu: how far it is to the next prize, and how much the next win brings.
public sealed class DQProgressBar : UiElement
{
    /// Of the bar on the quest's own page.
    private const float BarScale = 0.74f;
    private const float FlyingSize = 270;
    private const float FillSecondsPerToken = 0.05f;

    private static readonly Vector2 _belowBar = new(0, 230);

    private readonly DynamicQuestSystem _quests;
    private readonly Button _button;
    private readonly UiElement _place = new();
    private readonly UiElement _token = new() { Size = new(100), Anchor = Anchor.Left, Offset = new(-16, 0) };
    private readonly TimePill _time = new(size: 30) { Anchor = Anchor.Bottom, Offset = new(0, 38) };
    private readonly Badge _multiplier = new() { Anchor = Anchor.Left, Offset = new(56, 30) };
    private readonly Toy _lock = new("lock", 62) { Anchor = Anchor.Left, Offset = new(46, 26) };
    private readonly DQMultiplierBarController _streak = new() { Offset = new(0, 150), Size = new(0, 0) };
    private DQTheme? _theme;
    private GoalBar _goal = null!;
    private float _untilRefresh;
    private bool _isCounting;

    public DQProgressBar(DynamicQuestSystem quests)
    {
        _quests = quests;
        _button = new Button(Open) { Name = "Dynamic Quest", Style = ButtonStyle.Bare, Size = new(560, 92), Offset = new(-42, 0), Children = { _place, _token, _time, _multiplier, _lock } };
        Add(_button);
        Add(_streak);
        Refresh();
    }

    /// For the first tour.
    public UiElement ClickTarget => _button;

    /// <summary>
    /// From revealLevel on the bar is seen; until the quest is entered it only shows a lock.
    /// </summary>
    private bool IsSeen => _quests.Quest is { } quest
        && ServiceLocator.DataManager.level >= quest.revealLevel
        && !_quests.State.IsActiveEventFullyResolved()
        && !_quests.IsActiveEventTimeExpired();

    /// The tokens of won levels grow by what multiplies them, fly here and fill the bar. It also ends when the player leaves.
    public async Task Collect(MainMenuPanel menu, int from, TokenCount tokens)
    {
        // An active button also means that Refresh has dressed the bar, so _theme and _goal are
        // set below.
        if (!_button.Active)
            return;

        // A refresh during the flight would show the final progress before the tokens arrive.
        _isCounting = true;
        try
        {
            int streak = _quests.State.winStreak;
            // The streak before these wins, never below 0: a streak of 5 with 2 raw tokens slides
            // from 3 to 5.
            if (streak > 0)
                _streak.PopUp(Math.Max(0, streak - tokens.Raw), streak);

            await ProgressFlight.Play(menu, _theme!.Token, _token, tokens.First, from: PlayerInput.DesignSize / 2, size: FlyingSize, bonuses: tokens.Bonuses);
            Lifetime.ThrowIfCancellationRequested();
            // 10 tokens take 0.5 seconds; 2 would take 0.1 and are held to 0.2, and 40 would take
            // 2 and are held to 1.5.
            await CountUp(from, _quests.State.activeProgress, Math.Clamp(tokens.All * FillSecondsPerToken, 0.2f, 1.5f));
        }
        finally
        {
            _isCounting = false;
            // This runs after a cancelled flight too, when the bar may be gone already.
            if (Exists)
                Refresh();
        }
    }

    protected override void OnFrame()
    {
        // Unscaled time keeps the refresh going when game time is slowed or stopped.
        _untilRefresh -= Time.UnscaledDelta;
        if (_untilRefresh <= 0 && !_isCounting)
            Refresh();
    }

    private void Refresh()
    {
        _untilRefresh = 1;
        _button.Active = IsSeen;
        if (!_button.Active)
            return;

        // The goal bar is made only when the theme changes. The first visible refresh always comes
        // through here, since _theme starts as null, and the lines below need _goal.
        if (_theme != _quests.Theme)
            Dress(_quests.Theme);

        _time.Text = TimePill.Format(_quests.TimeLeft);
        _lock.Active = !_quests.IsEntered;
        if (_lock.Active)
        {
            // Empty text also tells ShowMultiplier that nothing was shown before, so unlocking
            // brings no sparkle.
            _multiplier.Text = "";
            _goal.Announce($"Unlock At Level {_quests.Quest!.entranceLevel}");
            return;
        }

        ShowMultiplier();
        _goal.ShowQuest(_quests.Stretch, _quests.State.activeProgress);
    }

    private void Dress(DQTheme theme)
    {
        _theme = theme;
        _place.Clear();
        _place.Add(_goal = new GoalBar(theme.Token, theme.Fill) { LocalScale = new(BarScale) });
    }

    /// What the tokens on their way were won with stays until they have arrived.
    private void ShowMultiplier()
    {
        var state = _quests.State;
        // Pending tokens are taken off the streak: a streak of 4 with 2 pending still shows the
        // multiplier for 2.
        string now = DynamicQuestMultiplierService.InShort(DynamicQuestSystem.GetStreakMultiplier(state.winStreak - state.pendingTokensRaw));
        string before = _multiplier.Text;
        _multiplier.Text = now;
        // Only a change from one shown value to another is celebrated.
        if (before == "" || before == now)
            return;

        _multiplier.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(10));
        _ = Tween.PunchScale(_multiplier, 0.4f, 0.4f, swings: 3);
    }

    /// Each step it passes gives its prize away.
    private async Task CountUp(int from, int to, float seconds)
    {
        // From 5 to 25 with stretches ending at 10, 20 and 30, the bar rises three times, by 5, 10
        // and 5, and gives the prizes at 10 and 20. Each rise gets its share of the time: of 1
        // second, 0.25, 0.5 and 0.25. The loop runs only while at is below to, so the division by
        // their distance never meets 0.
        int at = from;
        while (at < to && DynamicQuestProgressService.FindStretch(_quests.State.activeEventRewardStepsSnapshot, at) is { } stretch)
        {
            int next = Math.Min(to, stretch.To);
            _goal.ShowQuest(stretch, at);
            await _goal.Rise(at - stretch.From, next - stretch.From, stretch.Length, seconds * (next - at) / (to - from));
            // The bar may have gone during the wait, and then no prize should be played.
            Lifetime.ThrowIfCancellationRequested();
            if (next == stretch.To)
            {
                Feedback.Moment("star-3");
                await _goal.TakePrize();
            }

            at = next;
        }
    }

    /// While the menu still has something to show, only its tour leads on.
    private void Open()
    {
        // A tour goes straight to the quest's page, even during a count. Otherwise a count or a
        // running LaunchPad makes the tap do nothing, and the start popup comes only while
        // progress is still 0.
        bool isTour = ServiceLocator.TutorialSystemManager.IsRunningTutorial;
        if (!_quests.IsEntered)
        {
            Feedback.Sound(SoundType.WrongMove);
            FloatingTextService.Show($"Unlock At Level {_quests.Quest?.entranceLevel}", _button, offset: _belowBar).Forget();
        }
        else if (isTour || !_isCounting && !LaunchPad.IsRunning)
            ServiceLocator.UIManager.Show(isTour || _quests.State.activeProgress > 0 ? UITypes.DQEventOverlay : UITypes.DQEventStartPopup);
        else
            return;

        Feedback.Light();
    }
}
