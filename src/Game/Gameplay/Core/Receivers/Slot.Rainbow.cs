using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A slot under a rainbow takes a number of people of any colour and passes each on to a target.
public sealed partial class Slot
{
    private int _rainbowCapacity;
    private int _rainbowUsed;
    private int _rainbowAssigned;

    public bool IsRainbowSlot { get; private set; }

    public int RainbowRemaining => _rainbowCapacity - _rainbowAssigned;

    public bool IsRainbowFull => _rainbowAssigned >= _rainbowCapacity;

    /// Where the rainbow orb strikes.
    public SceneObject OrbImpactAnchor => Object;

    /// Goes with the rainbow; without one the slot throws up some colours of its own.
    public Burst? CapacityDropEffect { get; set; }

    public void SetRainbowMode(int capacity)
    {
        IsRainbowSlot = true;
        _rainbowCapacity = capacity;
        _rainbowUsed = 0;
        _rainbowAssigned = 0;
        ApplyVisualColor();
        UpdateCountText();
    }

    public void OnRainbowStickmanAssigned()
    {
        _rainbowAssigned++;
        UpdateCountText();
    }

    /// The last one in ends the rainbow.
    public void OnRainbowStickmanEntered()
    {
        _rainbowUsed++;
        UpdateCountText();
        if (_rainbowUsed >= _rainbowCapacity)
            RevertFromRainbowMode();
    }

    public void RevertFromRainbowMode()
    {
        IsRainbowSlot = false;
        _rainbowCapacity = 0;
        _rainbowUsed = 0;
        _rainbowAssigned = 0;
        CapacityDropEffect?.Object.Destroy();
        CapacityDropEffect = null;
        if (IsEmpty)
            ClearColor();
        else
            ApplyVisualColor();

        UpdateCountText();
    }

    public void PlayCapacityDrop()
    {
        if (CapacityDropEffect != null)
            CapacityDropEffect.Play();
        else
            ThrowColours();
    }

    /// Counts the capacity up, with a beat at each whole number and a stronger one at the very last.
    public void TweenRainbowCapacity(int targetCapacity, float duration, Action? onComplete = null, bool isFinalDrop = false)
    {
        int shown = _rainbowCapacity;
        Tween.Value(_rainbowCapacity, targetCapacity, duration, value =>
        {
            _rainbowCapacity = (int)value;
            if (_rainbowCapacity == shown)
                return;

            shown = _rainbowCapacity;
            UpdateCountText();
            BeatCount(isStrong: isFinalDrop && shown == targetCapacity);
        }, target: this).Then(() => onComplete?.Invoke());
    }
}
