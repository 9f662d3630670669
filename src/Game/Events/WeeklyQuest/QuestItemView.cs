/*
 * Draws one weekly quest as a row with picture, text, progress bar, claim hint, star, lock and
 * tick. The constructor builds the parts, and Show then decides from a given state which of them
 * are visible, so it has to be called before the row looks right. Warn swaps the whole body for a
 * message for a second. The view neither works out its state nor claims anything: it hands taps to
 * the callback, along with itself.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

internal enum QuestDisplayState
{
    /// <summary>
    /// Being the first value, this is also what State holds before the first Show.
    /// </summary>
    Locked,
    Active,
    Ready,

    /// Done, but its stage is still to come.
    LockedReady,
    Completed,
}

/// One quest of the shown stage, and how far it is.
internal sealed class QuestItemView : Panel
{
    private const float FillSeconds = 0.4f;
    private const float WarningSeconds = 1;

    private static readonly PanelStyle _ready = PanelStyle.Green with { Depth = 8, Radius = 44, Gloss = false };

    private readonly Label _text;
    private readonly Label _claim = new("Tap to claim!") { Style = TextStyle.Outlined(40, 0x117324) with { Colour = 0xfff27a }, Anchor = Anchor.BottomLeft, Offset = new(166, -22) };
    private readonly Label _count = new() { Style = TextStyle.Counter with { Size = 36 } };
    private readonly FillBar _bar;
    private readonly Toy _lock = new("lock", 70) { Anchor = Anchor.Right, Offset = new(-24, 34) };
    private readonly Tick _tick = new(84) { Anchor = Anchor.Right, Offset = new(-52, 0) };
    private readonly UiElement _body;
    private readonly Label _warning = new() { Anchor = Anchor.Stretch, Insets = new Insets(40, 16), Active = false };
    /// <summary>
    /// Belongs to the latest warning, so that a new one can end the wait of the one before.
    /// </summary>
    private CancellationTokenSource _warned = new();

    public QuestItemView(QuestProgress quest, Action<QuestItemView> tapped)
    {
        Quest = quest;
        Size = new(928, 160);
        _text = new Label(quest.Description ?? "") { Anchor = Anchor.TopLeft, Size = new(600, 64), Align = Anchor.Left, SmallestSize = 30, Wraps = false };
        _bar = new FillBar { Size = new(520, 52), Anchor = Anchor.BottomLeft, Offset = new(166, -24), Children = { _count } };
        var picture = QuestPicture.Of(quest, 110);
        (picture.Anchor, picture.Offset) = (Anchor.Left, new(28, 0));
        _body = new UiElement { picture, _text, _claim, _bar, Star, _lock, _tick };
        Add(_body);
        Add(_warning);
        // Sets the bar without animation, so the first Show has a starting point to move from.
        Fill(quest.CurrentProgress);
        Tapped += () => tapped(this);
    }

    public QuestProgress Quest { get; }

    public QuestDisplayState State { get; private set; }

    public Toy Star { get; } = new("star", 124) { Anchor = Anchor.Right, Offset = new(-32, 0) };

    public void Show(QuestDisplayState state)
    {
        State = state;
        bool isLocked = state is QuestDisplayState.Locked or QuestDisplayState.LockedReady;
        bool isReady = state is QuestDisplayState.Ready or QuestDisplayState.LockedReady;
        Style = isReady ? _ready : PanelStyle.Inset;
        _text.Style = TextStyle.Row with { Size = 48, Outline = isReady ? 0x117324 : 0x2d1690 };
        // The text moves up to 22 where the bar or the claim hint needs room below it, and
        // otherwise sits at 48.
        _text.Offset = new(166, state is QuestDisplayState.Active or QuestDisplayState.Ready ? 22 : 48);
        _bar.Active = state == QuestDisplayState.Active;
        _claim.Active = state == QuestDisplayState.Ready;
        _lock.Active = isLocked;
        _tick.Active = state == QuestDisplayState.Completed;
        Star.Active = !_tick.Active;
        // Locked rows still take taps, which lets the owner answer them with Warn; completed ones
        // do not.
        TakesTaps = !_tick.Active;
        // The start is read back from the bar: filled to 0.4 with a target of 10, it runs from 4
        // to the current progress. Calling Show again after a change thus animates just the
        // difference.
        if (_bar.Active)
            Tween.Value(_bar.Fill * Quest.TargetProgress, Quest.CurrentProgress, FillSeconds, Fill, Ease.OutCubic, _bar).WhileActive();
    }

    /// Why nothing happens.
    public async Task Warn()
    {
        Feedback.Sound(SoundType.WrongMove);
        // A second tap ends the earlier wait, which would otherwise bring the body back before the
        // new second is over.
        _warned.Cancel();
        var warned = _warned = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        _warning.Text = $"Complete the previous stage to {(Quest.QuestCompleted ? "claim" : "unlock")} this mission!";
        (_body.Active, _warning.Active) = (false, true);
        // The linked token also ends the wait when the view's lifetime does.
        await Wait.Seconds(WarningSeconds, warned.Token);
        (_body.Active, _warning.Active) = (true, false);
    }

    private void Fill(float progress)
    {
        // A target of 0 gives an empty bar instead of a division by zero.
        _bar.Fill = Quest.TargetProgress > 0 ? progress / Quest.TargetProgress : 0;
        // Rounded because the tween passes fractions: 3.6 of 10 reads 4/10.
        _count.Text = $"{MathF.Round(progress)}/{Quest.TargetProgress}";
    }
}
