using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// Places a stage's bubble, arrow and hand, and moves them. Offsets of tours count upwards, the screen's places downwards.
public sealed class TutorialUIController(TutorialCanvasView canvas)
{
    private const float TextFadeIn = 0.3f;
    private const float TextFadeOut = 0.2f;
    private const float TextGap = 50;
    private const float ArrowGap = 80;
    private const float ScreenEdge = 24;

    /// Where counters and settings stand.
    private const float TopBar = 150;

    private static readonly Rect _screen = new(Vector2.Zero, PlayerInput.DesignSize);

    /// Lit says where everybody stands whom the bubble must not cover.
    public Task ShowTextBox(TextBoxConfig config, IReadOnlyList<SceneObject> targets, IReadOnlyList<Rect> lit, CancellationToken token)
    {
        if (!config.Enabled)
            return Task.CompletedTask;

        var box = canvas.TextBoxView;
        box.SetBackgroundImage(config.BackgroundImage);
        box.SetText(config.GetText());
        var target = targets.ElementAtOrDefault(config.TargetIndex);
        bool isFree = target == null || config.Position == TextBoxPosition.Absolute;
        if (isFree)
            box.PutAt(_screen.Centre + Downwards(config.Offset), about: null);
        else
            box.PutAt(PlaceBeside(ScreenPlace.Of(target!), box.Size, config, canvas.ArrowView.Active ? [.. lit, canvas.ArrowView.HandRect] : lit), ScreenPlace.Of(target!).Centre);

        Feedback.Moment("pop");
        box.Active = true;
        box.Alpha = 0;
        box.LocalScale = new(0.8f);
        Tween.StopAll(box);
        Tween.Scale(box, 1, TextFadeIn, Ease.OutBack);
        return Tween.Fade(box, 1, TextFadeIn).AsTask().WaitAsync(token);
    }

    public void UpdateTextBoxText(string text) => canvas.TextBoxView.SetText(text);

    public async Task HideTextBox(CancellationToken token)
    {
        var box = canvas.TextBoxView;
        if (!box.Active)
            return;

        Tween.StopAll(box);
        await Tween.Fade(box, 0, TextFadeOut).AsTask().WaitAsync(token);
        box.Active = false;
    }

    /// Points at all of these together.
    public void ShowArrow(ArrowConfig config, IReadOnlyList<SceneObject> targets)
    {
        if (!config.Enabled)
            return;

        var arrow = canvas.ArrowView;
        var (side, degrees) = config.Orientation switch
        {
            ArrowOrientation.Top => (new Vector2(0, -1), 0),
            ArrowOrientation.Bottom => (new Vector2(0, 1), 180),
            ArrowOrientation.Left => (new Vector2(-1, 0), -90),
            _ => (new Vector2(1, 0), 90),
        };
        var place = _screen.Centre + Downwards(config.Offset);
        if (targets.Count > 0)
        {
            var middle = ScreenPlace.MiddleOf(targets);
            var away = side * (ScreenPlace.Of(targets).Size / 2 + new Vector2(ArrowGap)) + Downwards(config.Offset);

            // At the edge of the screen it stands on the other side.
            if (!_screen.Contains(middle + away))
                (side, away, degrees) = (-side, -away, degrees + 180);

            place = middle + away;
            arrow.LocalRotation = Turn.Degrees(0, 0, degrees);
        }

        Put(arrow, place, config.Animate ? -side * config.AnimationDistance : default, config.AnimationDuration);
    }

    /// Taps in the middle of all of these.
    public void ShowPointer(PointerConfig config, IReadOnlyList<SceneObject> targets)
    {
        if (!config.Enabled)
            return;

        var place = targets.Count == 0 ? _screen.Centre
            : config.Anchor == PointerAnchor.Pivot ? ScreenPlace.PivotOf(targets)
            : ScreenPlace.MiddleOf(targets);
        Put(canvas.PointerView, place + Downwards(config.Offset), config.Animate ? new(0, config.AnimationDistance) : default, config.AnimationDuration);
    }

    public void HideArrow() => canvas.ArrowView.Active = false;

    public void HidePointer() => canvas.PointerView.Active = false;

    public void SetBlockerClickCallback(Action callback) => canvas.BlockerView.OnClicked = callback;

    public void ShowBlocker() => canvas.BlockerView.Active = true;

    public void HideBlocker() => canvas.BlockerView.Active = false;

    public void ShowTapToContinue() => canvas.TapToContinueText.Active = true;

    public void HideTapToContinue() => canvas.TapToContinueText.Active = false;

    private static Vector2 Downwards(Vector2 offset) => new(offset.X, -offset.Y);

    private static void Put(TutorialPointerView hand, Vector2 place, Vector2 way, float seconds)
    {
        hand.StandAt(place);
        if (way != default)
            hand.Sway(way, seconds);
    }

    /// The middle of a bubble beside its target. Above and below it moves on until nobody is covered who is lit; where
    /// the screen ends first, it goes to the other side.
    private static Vector2 PlaceBeside(Rect target, Vector2 size, TextBoxConfig config, IReadOnlyList<Rect> lit)
    {
        var gap = (target.Size + size) / 2 + new Vector2(TextGap);
        var place = Downwards(config.Offset) + target.Centre + config.Position switch
        {
            TextBoxPosition.Above => new Vector2(0, -gap.Y),
            TextBoxPosition.Below => new Vector2(0, gap.Y),
            TextBoxPosition.Left => new Vector2(-gap.X, 0),
            TextBoxPosition.Right => new Vector2(gap.X, 0),
            _ => Vector2.Zero,
        };
        if (config.Position is TextBoxPosition.Above or TextBoxPosition.Below)
            place.Y = ClearOf(lit, size.Y, wanted: place.Y, otherSide: 2 * target.Centre.Y - place.Y);

        var edge = size / 2 + new Vector2(ScreenEdge);
        return Vector2.Clamp(place, edge, _screen.Size - edge);
    }

    private static float ClearOf(IReadOnlyList<Rect> lit, float height, float wanted, float otherSide)
    {
        float above = MathF.Min(wanted, otherSide), below = MathF.Max(wanted, otherSide);
        if (lit.Count > 0)
        {
            var people = lit.Aggregate(static (all, one) => all.With(one));
            above = MathF.Min(above, people.Y - TextGap - height / 2);
            below = MathF.Max(below, people.Bottom + TextGap + height / 2);
        }

        bool fitsAbove = above - height / 2 >= TopBar, fitsBelow = below + height / 2 <= _screen.Height - ScreenEdge;
        bool wantsAbove = wanted < otherSide;
        return (wantsAbove ? fitsAbove || !fitsBelow : fitsAbove && !fitsBelow) ? above : below;
    }
}
