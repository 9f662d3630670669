/*
 * Shows the remaining time and pulses to keep it in the player's eye. Each change of time arrives
 * through Show, which ticks in the last seconds and hides the face at zero.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The time that is left for the level, above the board. Nothing is seen of it where there is no limit.
public sealed class LevelClock : UiElement
{
    private const float PulseEvery = 4;
    private const float HurrySeconds = 10;

    private readonly ClockFace _face = new(height: 76);
    private float _sincePulse;

    public LevelClock()
    {
        Size = _face.Size;
        Add(_face);
    }

    public float RemainingTime { get; private set; }

    public bool IsShown
    {
        // Only the face is switched, not this element, and the next Show decides anew.
        get => _face.Active;
        set => _face.Active = value;
    }

    protected override void OnCreated() => Listen(GameEvents.OnRemainingTimeChanged, Show);

    protected override void OnEnabled() => Show(ServiceLocator.TimerManager.RemainingTime);

    protected override void OnFrame()
    {
        _sincePulse += Time.Delta;
        if (_sincePulse < PulseEvery || !IsShown)
            return;

        _sincePulse = 0;
        _face.Bubble();
    }

    private void Show(float seconds)
    {
        // Ticks once per whole second: 9.2 to 8.9 ticks, as the ceiling falls from 10 to 9, but
        // 8.9 to 8.5 doesn't. This needs the previous time, so RemainingTime is overwritten only
        // afterwards.
        if (seconds is > 0 and <= HurrySeconds && MathF.Ceiling(seconds) < MathF.Ceiling(RemainingTime))
        {
            _face.Bubble();
            Feedback.Moment("timer-tick");
        }

        RemainingTime = seconds;
        _face.Show(seconds);
        IsShown = seconds > 0;
    }
}
