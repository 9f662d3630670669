/*
 * Adds a clock to the signs of a LevelSplash and flies it onto the level's own clock when the
 * others leave. The base class passes over this clock in its exit, as LeavesWithOthers tells it
 * to, and calls OnLeaving, which starts the flight. Finish waits for Land, so the splash counts as
 * completed only after the landing.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Shows how much time the level has; this clock then flies to its place above the board.
public sealed class TimedSplash : LevelSplash
{
    private const float FlightSeconds = 1;
    private const float SpiralRadius = 20;

    private readonly ClockFace _clock;
    /// <summary>
    /// Taken before the first flight moves the clock, so that Reset can put it back.
    /// </summary>
    private readonly Vector2 _place;
    private readonly LevelClock _goal;

    public TimedSplash(SplashType type, LevelClock goal, ClockFace clock, params UiElement[] signs)
        : base(type, [.. signs, clock])
    {
        (_clock, _goal, _place) = (clock, goal, clock.Offset);
    }

    protected override void Reset()
    {
        base.Reset();
        _clock.Offset = _place;
        _clock.Show(_goal.RemainingTime);
    }

    protected override bool LeavesWithOthers(UiElement sign) => sign != _clock;

    protected override void OnLeaving()
    {
        _goal.IsShown = false;
        var start = new Vector2(_clock.Position.X, _clock.Position.Y);
        var end = _goal.ScreenRect.Centre;
        Tween.Run(_clock, FlightSeconds, t =>
        {
            // One turn of a spiral that narrows to nothing, so the clock ends exactly on its goal.
            // Half way it is 10 units left of the straight line's middle.
            var (sin, cos) = MathF.SinCos(MathF.Tau * t);
            _clock.Position = new Vector3(Vector2.Lerp(start, end, t) + (1 - t) * SpiralRadius * new Vector2(cos, sin), 0);
        }, Ease.InOutSine).WhileActive();
        Tween.Spin(_clock, new Vector3(0, 0, 360), FlightSeconds).WhileActive();
        Tween.Scale(_clock, _goal.Width / _clock.Width, FlightSeconds, Ease.InOutSine).WhileActive().Then(Land);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Brings the level's clock back even if the flight was cut short, but only where time is
        // left to show.
        _goal.IsShown = _goal.RemainingTime > 0;
    }

    private void Land()
    {
        _clock.Active = false;
        _goal.IsShown = true;
        Finish();
    }
}
