using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// Where the beam strikes: waves and sparks in the slot's colour, and a light that stays until it is closed.
public sealed class RainbowOrbImpactController : Component
{
    private const int Rays = 10;
    private const float RayLength = 5;
    private const float WaveSeconds = 0.55f;
    private const float LightSize = 1.5f;
    private const int LightLayers = 8;

    private static readonly Shape _ball = new("Orb light", static mesh => mesh.Ball(1));
    private static readonly Shape _wave = new("Orb wave", static mesh => mesh.Hoop(1, 0.13f));

    private readonly SceneObject _light = new("Light") { LocalScale = default };
    private readonly Rope[] _rays;
    private readonly Colour _colour;

    public RainbowOrbImpactController(Colour colour)
    {
        _colour = colour;
        Attach(_light);
        for (float layer = 1; layer <= LightLayers; layer++)
            Glow(_light, _ball, layer < 3 ? colour : Colour.White, alpha: 0.13f * layer, size: 1.1f - layer / LightLayers);

        _rays = [.. Enumerable.Range(0, Rays).Select(i => new Rope
        {
            Kind = RopeKind.Beam,
            Width = 0.05f,
            EndWidth = 0.5f,
            Colour = Colour.White,
            EndColour = (i % 2 == 0 ? colour : Colour.White).WithAlpha(0),
        })];
        foreach (var ray in _rays)
        {
            Attach(ray);
            ray.Object.Layer = Layers.Highlighted;
        }
    }

    /// Takes the light away, and everything with it.
    public async Task Close(float seconds)
    {
        await Tween.Scale(_light, 0, seconds, Ease.InBack);
        Object.Destroy();
    }

    protected override void OnCreated()
    {
        var timing = App.DebugOptions.Current;
        new Sequence(_light)
            .Append(Tween.Scale(_light, 2 * LightSize, timing.ImpactScaleUpDuration, Ease.OutCubic))
            .Append(Tween.Scale(_light, LightSize, timing.ImpactScaleUpDuration, Ease.InOutQuad));
        for (int i = 0; i < 3; i++)
        {
            var wave = Glow(Object, _wave, i == 1 ? Colour.White : _colour, 0.9f, size: 0.2f);
            Tween.Scale(wave, 2.2f + 1.5f * i, WaveSeconds, Ease.OutCubic).After(0.09f * i);
            Tween.Fade(wave, 0, WaveSeconds, Ease.InQuad).After(0.09f * i);
        }

        var sparks = new Burst { Colours = [_colour, Colour.White, .. Palette.Confetti], Count = 48, Spread = 5, Lift = 8, BallSize = 0.16f, Seconds = 1.3f };
        Attach(sparks);
        sparks.Object.Layer = Layers.Highlighted;
        sparks.Play();
    }

    protected override void OnAfterFrame()
    {
        // Clear of the board.
        var middle = Position - 4 * WorldCamera.Forward;
        float size = _light.LocalScale.X;
        for (int i = 0; i < Rays; i++)
        {
            float angle = MathF.Tau * i / Rays + 0.8f * (float)Time.Now;
            float length = RayLength * size * (0.6f + 0.4f * MathF.Sin(9 * (float)Time.Now + 2.4f * i));
            _rays[i].Points = [middle, middle + length * (MathF.Cos(angle) * Vector3.UnitX + MathF.Sin(angle) * WorldCamera.Up)];
        }
    }

    private static Model Glow(SceneObject parent, Shape shape, Colour colour, float alpha, float size)
    {
        var glow = new Model(shape, colour) { Surface = Surface.Glow, Alpha = alpha, CastsShadow = false, LocalScale = new Vector3(size) };
        parent.Attach(glow);
        glow.Object.Layer = Layers.Highlighted;
        return glow;
    }
}
