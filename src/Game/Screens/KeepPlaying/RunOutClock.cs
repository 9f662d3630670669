/*
 * Counts down from 5 to 0 in five seconds, then plays the bubble twice with a two-second pause
 * after each, and starts again until the clock is disabled.
 */
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Plays over and over how the last seconds ran out.
public sealed class RunOutClock() : ClockFace(height: 190)
{
    private const float Seconds = 5;
    private const float Pause = 2;

    private Tween? _motion;

    protected override void OnEnabled() => _motion = new Sequence(this)
        .Append(Tween.Value(Seconds, 0, Seconds, Show, Ease.Linear))
        .Append(Bubble())
        .Wait(Pause)
        .Append(Bubble())
        .Wait(Pause)
        .Forever();

    protected override void OnDisabled() => _motion?.Stop();
}
