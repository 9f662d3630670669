using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Added to a part of a page, it slides that part in from ExitAnchored whenever the page is shown, and out on demand.
public sealed class EnterExitAnimation : Component, IEnterAnimation
{
    private Vector2? _place;

    /// Where the part waits, out of the way.
    public required Vector2 ExitAnchored { get; init; }

    public float Duration { get; init; } = 0.5f;

    public float StartDelay { get; init; } = 0.5f;

    /// Makes room for the rainbow orb in levels where it can be used.
    public Vector2? EnterAnchoredRainbowOrbOpen { get; init; }

    private UiElement Part => Get<UiElement>()!;

    private Vector2 EnterAnchored =>
        EnterAnchoredRainbowOrbOpen is { } besideOrb && ServiceLocator.RainbowOrbManager.IsAvailableInLevel ? besideOrb : _place ??= Part.Offset;

    public void PlayEnterAnimation() => Slide(from: ExitAnchored, to: EnterAnchored);

    public void PlayExitAnimation() => Slide(from: EnterAnchored, to: ExitAnchored);

    private void Slide(Vector2 from, Vector2 to)
    {
        _place ??= Part.Offset;
        Tween.StopAll(Part);
        Part.Offset = from;
        Tween.Slide(Part, to, Duration, Ease.OutQuad).After(StartDelay).Unscaled();
    }
}
