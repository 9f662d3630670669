/*
 * Shows a badge with the time left of the x2 bonus and explains the bonus when tapped. It keeps no
 * time of its own: Apply asks X2BonusService when the element is enabled and on each frame, so
 * added time or an early end shows without listening to the service's signals.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Counts down how long wins still bring twice as much; otherwise there is nothing to see.
public sealed class X2BonusTimerController : UiElement
{
    /// Where its words lie on nothing else that can be read.
    private static readonly Vector2 _below = new(0, 170);

    private readonly Label _remainingTime = new() { Style = TextStyle.Counter with { Size = 36 }, Anchor = Anchor.Stretch, Insets = new Insets(62, 2, 14, 4), SmallestSize = 20, Wraps = false };
    private readonly Panel _timer;

    public X2BonusTimerController()
    {
        Size = new Vector2(208, 62);
        Add(_timer = new Panel(PanelStyle.Night)
        {
            Anchor = Anchor.Stretch,
            Children =
            {
                _remainingTime,
                new Picture("star-glowing")
                {
                    Size = new(88),
                    Anchor = Anchor.Left,
                    Offset = new(-30, -2),
                    Children = { new Label("x2") { Style = TextStyle.Outlined(34, 0x7a3a00), Offset = new(0, 4) } },
                },
            },
        });
        _timer.Tapped += () => FloatingTextService.Show("Wins bring events twice as much!", this, _below, duration: 2, riseDistance: 40).Forget();
    }

    /// <summary>
    /// Hours are taken from the total, so they go on past a day: 25 hours, 3 minutes and 4 seconds
    /// give "25:03:04". Below one hour they are left out, and parts of a second are cut off.
    /// </summary>
    public static string Format(TimeSpan time) => time.TotalHours >= 1
        ? string.Create(CultureInfo.InvariantCulture, $"{(int)time.TotalHours:D2}:{time.Minutes:D2}:{time.Seconds:D2}")
        : string.Create(CultureInfo.InvariantCulture, $"{time.Minutes:D2}:{time.Seconds:D2}");

    protected override void OnEnabled() => Apply();

    protected override void OnFrame() => Apply();

    private void Apply()
    {
        // Only the inner panel is hidden. This element must stay active itself, as its own OnFrame
        // is what brings the panel back when a bonus starts.
        _timer.Active = X2BonusService.IsActive();
        if (_timer.Active)
            _remainingTime.Text = Format(X2BonusService.GetRemainingTime());
    }
}
