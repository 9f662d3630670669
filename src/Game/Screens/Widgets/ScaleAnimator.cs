using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Lets what it is added to breathe: it grows and shrinks for ever.
public sealed class ScaleAnimator(float to) : Component
{
    private Tween? _motion;

    public float Duration { get; init; } = 1;

    protected override void OnEnabled()
    {
        Object.LocalScale = Vector3.One;
        _motion = Tween.Scale(this, to, Duration, Ease.InOutQuad).Forever(yoyo: true);
    }

    protected override void OnDisabled() => _motion?.Stop();
}
