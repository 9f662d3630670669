/*
 * Draws a time as a label beside a stopwatch picture, with all measures derived from one height.
 * It keeps no time itself: the owner calls Show with the seconds and Bubble when the picture
 * should swell.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A clock with minutes and seconds, red when there is little time left.
public class ClockFace : Panel
{
    private const float Late = 10;

    private readonly Label _time;
    private readonly Picture _clock;

    public ClockFace(float height = 82)
        : base(PanelStyle.Night)
    {
        TakesTaps = false;
        Size = new Vector2(height * 2.5f, height);
        Add(_time = new Label { Style = TextStyle.Counter with { Size = height * 0.56f }, Offset = new Vector2(height * 0.28f, -2), Wraps = false });
        Add(_clock = new Picture("stopwatch") { Size = new Vector2(height * 1.1f), Anchor = Anchor.Left, Offset = new Vector2(height * -0.2f, -2) });
    }

    public void Show(float seconds)
    {
        // The cast comes before the division, so fractions are cut off: 75.9 gives 75, shown as
        // 01:15.
        _time.Text = $"{(int)seconds / 60:00}:{(int)seconds % 60:00}";
        // Red begins just as the digits fall to 00:09; exactly 10 is not red yet.
        _time.Colour = seconds < Late ? 0xff0000 : Colour.White;
    }

    /// The clock swells for a moment.
    public Tween Bubble() => Tween.Scale(_clock, 1.3f, 0.15f, Ease.Linear).Loop(2, yoyo: true);
}
