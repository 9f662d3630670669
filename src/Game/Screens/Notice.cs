/*
 * Builds a text card on a canvas of its own, high above the rest, which fades in, stays a while
 * and then destroys itself, so callers have nothing to clean up.
 */
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A few words that show up by themselves and go again.
public static class Notice
{
    private const int AboveEverything = 5000;
    private const float Seconds = 2.5f;

    public static void Show(string text)
    {
        var card = new Panel(PanelStyle.Night)
        {
            Size = new(860, 240),
            Children = { new Label(text) { Style = TextStyle.Row, Anchor = Anchor.Stretch, Insets = new Insets(40, 20), SmallestSize = 30 } },
        };
        var canvas = new Canvas(AboveEverything) { card };
        canvas.Object.Parent = GameLoop.Current.Scenes.Kept;
        card.TakesTaps = false;
        card.Alpha = 0;
        // 0.2 s in, 2.5 s held and 0.4 s out: the canvas is gone after about 3.1 s.
        new Sequence(canvas)
            .Append(Tween.Fade(card, 1, 0.2f))
            .Wait(Seconds)
            .Append(Tween.Fade(card, 0, 0.4f))
            .Call(canvas.Object.Destroy)
            .Unscaled();
    }
}
