/*
 * Moves a yellow figure up out of a hole, keeps it bobbing and swaying there, and sends it back
 * down. Rise must have finished before IsAsleep or Rejoice have an effect, since both ask
 * IsFloating; Dive clears that and hides the figure at the end. Dive, Rejoice and IsAsleep stop
 * the running tweens first, because the endless ones from Float write the same height and
 * rotation.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Rises out of the hole, floats over it, and somersaults back in.
internal sealed class Diver : Component
{
    private const float FloatingHeight = 0.95f;
    /// <summary>
    /// Goes both ways, so the figure floats between 0.86 and 1.04.
    /// </summary>
    private const float FloatAmplitude = 0.09f;
    private const float Depth = -2.6f;
    private const float Scale = 1.55f;
    private const float RiseSeconds = 0.9f;
    private const float FloatSeconds = 1.1f;
    private const float SwaySeconds = 3;
    private const float Sway = 22;
    private const float Lean = -30;

    /// A dive begins with a leap, which takes this part of its time.
    private const float Leap = 0.6f;
    private const float LeapPart = 0.4f;

    private const float JoySeconds = 0.75f;
    private const float JoyLeap = 0.8f;

    private static readonly Vector3 _belly = new(0, 0.7f, 0);

    private readonly Figure _figure = new() { Colour = Palette.Of(ColorType.Yellow), Pose = Pose.Jump, Active = false };

    /// Up there, and ready to dive.
    public bool IsFloating { get; private set; }

    /// Stays where it is while nobody is there to see it.
    public bool IsAsleep
    {
        get;
        set
        {
            // A change asked for during a rise or a dive is dropped, not remembered for later.
            if (field == value || !IsFloating)
                return;

            field = value;
            _figure.Liveliness = value ? 0 : 1;
            Tween.StopAll(_figure);
            if (!value)
                Float();
        }
    }

    public async Task Rise()
    {
        _figure.LocalPosition = new Vector3(0, Depth, 0);
        _figure.LocalScale = new Vector3(0.4f * Scale);
        _figure.LocalRotation = Turn.Degrees(Lean, 180 - Sway, 0);
        _figure.CastsShadow = _figure.Active = true;
        _ = Tween.Scale(_figure, Scale, RiseSeconds, Ease.OutQuad);
        await Tween.Height(_figure, FloatingHeight, RiseSeconds, Ease.OutBack);
        // Leaves before the endless tweens start if this component's life ended during the rise.
        Lifetime.ThrowIfCancellationRequested();
        IsFloating = true;
        Float();
    }

    public async Task Dive(float seconds)
    {
        // Cleared first, so that a Rejoice still under way doesn't go on to Float afterwards.
        IsFloating = false;
        Tween.StopAll(_figure);
        _figure.CastsShadow = false;
        float from = _figure.LocalPosition.Y;
        // Two curves that meet at LeapPart: from 0.95 the figure rises to 1.55 in the first 0.4 of
        // the time, then falls to -2.6 in the rest.
        await Somersault(seconds, 0.6f * Scale, part => part < LeapPart
            ? float.Lerp(from, from + Leap, Ease.OutQuad.At(part / LeapPart))
            : float.Lerp(from + Leap, Depth, Ease.InQuad.At((part - LeapPart) / (1 - LeapPart))));
        _figure.Active = false;
    }

    /// A somersault for joy, and on it floats.
    public async Task Rejoice()
    {
        if (!IsFloating)
            return;

        Tween.StopAll(_figure);
        float from = _figure.LocalPosition.Y;
        // A parabola that is zero at both ends and highest half way: 4 * 0.8 * 0.5 * 0.5 = 0.8
        // above the start.
        await Somersault(JoySeconds, Scale, part => from + 4 * JoyLeap * part * (1 - part));
        if (IsFloating)
            Float();
    }

    protected override void OnCreated() => Attach(_figure);

    /// Once over head and heels, about the middle of the body.
    private Tween Somersault(float seconds, float scaleTo, Func<float, float> heightAt)
    {
        var rotation = _figure.LocalRotation;
        return Tween.Run(_figure, seconds, part =>
        {
            var turned = rotation * Turn.Degrees(360 * part, 0, 0);
            float scale = float.Lerp(Scale, scaleTo, part);
            _figure.LocalRotation = turned;
            _figure.LocalScale = new Vector3(scale);
            // The rotation turns the figure about its origin; this shift holds the belly point in
            // place instead. Upside down, an upright figure is lifted by 1.4 times its scale. At
            // the start and the end both rotations agree and the shift is zero.
            _figure.LocalPosition = new Vector3(0, heightAt(part), 0) + (Vector3.Transform(_belly, rotation) - Vector3.Transform(_belly, turned)) * scale;
        }, Ease.Linear);
    }

    private void Float()
    {
        new Sequence(_figure)
            .Append(Tween.Height(_figure, FloatingHeight + FloatAmplitude, FloatSeconds, Ease.InOutSine))
            .Append(Tween.Height(_figure, FloatingHeight - FloatAmplitude, FloatSeconds, Ease.InOutSine))
            .Forever(yoyo: true);
        // Turns first to 158 degrees from wherever the last motion stopped, so that the endless
        // swing between 158 and 202 begins at one of its ends without a jump.
        Tween.Rotate(_figure, Turn.Degrees(Lean, 180 - Sway, 0), SwaySeconds / 2, Ease.InOutSine)
            .Then(() => Tween.Rotate(_figure, Turn.Degrees(Lean, 180 + Sway, 0), SwaySeconds / 2, Ease.InOutSine).Forever(yoyo: true));
    }
}
