/*
 * Turns the settings of a stage into places on the screen, and shows or hides the canvas's parts
 * there. Targets are measured with ScreenPlace. Arrow and hand go straight to their place, whereas
 * a bubble above or below its target passes through PlaceBeside and FindFreeHeight, which look for
 * a height where it covers as little as possible. The bubble avoids only hands that are already
 * active, so arrow and pointer must be shown before it to be taken into account.
 */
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
    private const float HeightStep = 10;

    /// To leave so much more of a hole in sight, a bubble stands one pixel farther from its target.
    private const float AreaWorthAPixel = 80;

    /// Where counters and settings stand.
    private const float TopBar = 150;

    private static readonly Rect _screen = new(Vector2.Zero, PlayerInput.DesignSize);

    /// Lit says where everybody stands whom the bubble must not cover.
    public Task ShowTextBox(TextBoxConfig config, IReadOnlyList<SceneObject> targets, IReadOnlyList<Rect> lit, CancellationToken token)
    {
        if (!config.Enabled)
            return Task.CompletedTask;

        var box = canvas.TextBoxView;
        // Style and text come first, because the placing below needs the bubble's final size.
        box.SetBackgroundImage(config.BackgroundImage);
        box.SetText(config.GetText());
        // An index outside the list gives null, and the bubble is then placed from the middle of
        // the screen.
        var target = targets.ElementAtOrDefault(config.TargetIndex);
        bool isFree = target == null || config.Position == TextBoxPosition.Absolute;
        if (isFree)
            box.PutAt(_screen.Centre + Downwards(config.Offset), about: null);
        else
            box.PutAt(PlaceBeside(ScreenPlace.Of(target!), box.Size, config, [.. lit, .. FindHands()], FindLandmarks(target!)), ScreenPlace.Of(target!).Centre);

        Feedback.Moment("pop");
        box.Active = true;
        box.Alpha = 0;
        box.LocalScale = new(0.8f);
        // A fade-out from HideTextBox may still be running and would work against the new fade.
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
        // When this wait is cancelled it throws, and the bubble stays active.
        await Tween.Fade(box, 0, TextFadeOut).AsTask().WaitAsync(token);
        box.Active = false;
    }

    /// Points at all of these together.
    public void ShowArrow(ArrowConfig config, IReadOnlyList<SceneObject> targets)
    {
        if (!config.Enabled)
            return;

        var arrow = canvas.ArrowView;
        // The side says where the arrow stands as seen from its target, the degrees how far the
        // hand that points down is turned to look back at it.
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
            // Since side has a zero in one axis, only the other counts. For a target 200 wide, an
            // arrow on the left stands 100 + 80 = 180 left of the middle, before the offset is
            // added.
            var away = side * (ScreenPlace.Of(targets).Size / 2 + new Vector2(ArrowGap)) + Downwards(config.Offset);

            // At the edge of the screen it stands on the other side.
            if (!_screen.Contains(middle + away))
                (side, away, degrees) = (-side, -away, degrees + 180);

            place = middle + away;
            arrow.LocalRotation = Turn.Degrees(0, 0, degrees);
        }

        // The sway goes against side, towards the target and back.
        Put(arrow, place, config.Animate ? -side * config.AnimationDistance : default, config.AnimationDuration);
    }

    /// Taps in the middle of all of these.
    public void ShowPointer(PointerConfig config, IReadOnlyList<SceneObject> targets)
    {
        if (!config.Enabled)
            return;

        // Without targets the offset counts from the middle of the screen.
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

    /// <summary>
    /// Turns an offset of (30, 40) into (30, -40), which is up on the screen.
    /// </summary>
    private static Vector2 Downwards(Vector2 offset) => new(offset.X, -offset.Y);

    private static void Put(TutorialPointerView hand, Vector2 place, Vector2 way, float seconds)
    {
        // Comes before Sway, because it stops earlier movements and sets the place the sway starts
        // from.
        hand.StandAt(place);
        if (way != default)
            hand.Sway(way, seconds);
    }

    /// The middle of a bubble beside its target. Above and below it moves on until it covers nothing that matters.
    private static Vector2 PlaceBeside(Rect target, Vector2 size, TextBoxConfig config, IReadOnlyList<Rect> lit, IReadOnlyList<Rect> landmarks)
    {
        // Measured from middle to middle. A target 100 high and a bubble 200 high give 150 + 50 =
        // 200, which leaves 50 free between their edges.
        var gap = (target.Size + size) / 2 + new Vector2(TextGap);
        var edge = size / 2 + new Vector2(ScreenEdge);
        var place = Downwards(config.Offset) + target.Centre + config.Position switch
        {
            TextBoxPosition.Above => new Vector2(0, -gap.Y),
            TextBoxPosition.Below => new Vector2(0, gap.Y),
            TextBoxPosition.Left => new Vector2(-gap.X, 0),
            TextBoxPosition.Right => new Vector2(gap.X, 0),
            _ => Vector2.Zero,
        };
        // Settled before the height is searched, since what the bubble covers depends on where it
        // stands sideways.
        place.X = Math.Clamp(place.X, edge.X, _screen.Width - edge.X);

        // Its tail needs room too.
        if (config.Position is TextBoxPosition.Above or TextBoxPosition.Below)
            place.Y = FindFreeHeight(place, size + new Vector2(0, TextGap), [.. lit, target], landmarks);

        // Keeps the whole bubble at least 24 from the edges, also after a large offset or when it
        // stands left or right of its target.
        return Vector2.Clamp(place, edge, _screen.Size - edge);
    }

    /// What is lit counts most, then what words are often about, and a short way.
    private static float FindFreeHeight(Vector2 wanted, Vector2 size, IReadOnlyList<Rect> lit, IReadOnlyList<Rect> landmarks)
    {
        float top = TopBar + size.Y / 2, bottom = _screen.Height - ScreenEdge - size.Y / 2;
        // Tries every tenth pixel and the wanted height itself. Pairs are compared by their first
        // value, so landmarks and distance decide only between heights that cover equally much of
        // what is lit. Covering 8000 square pixels of a hole costs 8000 / 80 = 100: a free place
        // 90 farther away wins, one 110 farther away loses.
        return Enumerable.Range(0, (int)((bottom - top) / HeightStep) + 1)
            .Select(step => top + step * HeightStep)
            .Append(Math.Clamp(wanted.Y, top, bottom))
            .MinBy(y => (Covered(lit, y), Covered(landmarks, y) / AreaWorthAPixel + MathF.Abs(y - wanted.Y)));

        float Covered(IReadOnlyList<Rect> things, float y)
        {
            var bubble = new Rect(new Vector2(wanted.X, y) - size / 2, size);
            // Areas are added up, so where two things overlap the shared part counts twice.
            return things.Select(bubble.Within).Sum(static common => common.Width * common.Height);
        }
    }

    private IEnumerable<Rect> FindHands() =>
        new[] { canvas.ArrowView, canvas.PointerView }.Where(static hand => hand.Active).Select(static hand => hand.HandRect);

    /// Holes and front boxes, if it is about the board, and the word that one may tap.
    private Rect[] FindLandmarks(SceneObject target)
    {
        // Null for a target of the interface or when there is no GameplayController. Only the
        // label then remains as a landmark.
        var level = target.Get<UiElement>() == null ? GameLoop.Current.Scenes.First<GameplayController>()?.LevelStateQuery : null;
        var holes = level?.AllPortals.Select(static hole => hole.Object) ?? [];
        // An empty column has no front box and is dropped by OfType.
        var boxes = level?.TargetColumns.Select(static column => column.FirstOrDefault()?.Object).OfType<SceneObject>() ?? [];
        // The label counts whether or not it is shown at the moment, which keeps its place free
        // for later.
        return [.. holes.Concat(boxes).Select(ScreenPlace.Of), canvas.TapToContinueText.ScreenRect];
    }
}
