using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Light that runs over what it is added to, again and again:
///   new Button("Play", Play) { new ReflectionUIAnimated() }
public sealed class ReflectionUIAnimated : UiElement
{
    private const float BeamWidth = 70;

    private readonly Block _beam = new(Colour.White.WithAlpha(0.35f)) { Anchor = Anchor.Left, LocalRotation = Turn.Degrees(0, 0, 20) };
    private Tween? _motion;

    public ReflectionUIAnimated()
    {
        Anchor = Anchor.Stretch;
        Insets = new Insets(22, 10);
        Clips = true;
        Add(_beam);
    }

    /// Between two runs.
    public float Delay { get; init; } = 2;

    public float Duration { get; init; } = 0.8f;

    protected override void OnLayout() => _beam.Size = new Vector2(BeamWidth, Height * 1.6f);

    protected override void OnEnabled()
    {
        Place(0);
        _motion = new Sequence(this).Wait(Delay).Append(Tween.Value(0, 1, Duration, Place, Ease.InOutSine, this)).Forever();
    }

    protected override void OnDisabled() => _motion?.Stop();

    /// From beyond the left edge to beyond the right one, faint at both.
    private void Place(float way)
    {
        float room = BeamWidth + Height;
        _beam.Alpha = MathF.Pow(MathF.Sin(way * MathF.PI), 3);
        _beam.Offset = new Vector2(float.Lerp(-room, Width + room, way), 0);
    }
}
