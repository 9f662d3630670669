/*
 * Draws the light of one strike out of ropes and a burst of sparks. The constructor makes all the
 * ropes, and OnCreated starts the growth of _size, the waves and the sparks. After each frame the
 * heart, the glow and the rays are laid out anew from _size, so tweening that one field grows or
 * shrinks the whole star. The waves run on their own tweens instead. The star stays until Close
 * shrinks it and destroys the object.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// Where the beam strikes: waves and sparks in the slot's colour, and a star of light that stays until it is closed.
public sealed class RainbowOrbImpactController : Component
{
    private const float WaveSeconds = 0.55f;
    private const float WaveDelay = 0.09f;
    private const float StarSize = 1.5f;
    private const int Corners = 28;

    private readonly Rope[] _glow;
    private readonly Rope[] _rays;
    private readonly Rope[] _waves;
    private readonly Rope _heart;
    private readonly Burst _sparks;

    /// Nothing at first, then twice its size for a moment.
    private float _size;

    public RainbowOrbImpactController(Colour colour)
    {
        _glow = MakeLight(count: 14, width: 0.62f, i => (Colour.White, colour));
        _rays = MakeLight(count: 10, width: 0.5f, i => (Colour.White, i % 2 == 0 ? colour : Colour.White));
        _waves = MakeLight(count: 3, width: 0.2f, i => i == 1 ? (Colour.White, Colour.White) : (colour, colour));
        _heart = Attach(new Rope { Kind = RopeKind.Beam, Colour = Colour.White });
        _heart.Object.Layer = Layers.Highlighted;
        _sparks = new Burst { Colours = [colour, Colour.White, .. Palette.Confetti], Count = 48, Spread = 5, Lift = 8, BallSize = 0.16f, Seconds = 1.3f };
        Attach(_sparks);
        _sparks.Object.Layer = Layers.Highlighted;
    }

    /// Takes the light away, and everything with it.
    public async Task Close(float seconds)
    {
        // Starts from the present size rather than StarSize, so the star doesn't jump if it is
        // closed at another size.
        await Tween.Value(_size, 0, seconds, size => _size = size, Ease.InBack, this);
        Object.Destroy();
    }

    protected override void OnCreated()
    {
        float seconds = DebugOptions.Current.ImpactScaleUpDuration;
        // Up from 0 to 3, then back to 1.5, each taking the full scale-up duration.
        new Sequence(this)
            .Append(Tween.Value(0, 2 * StarSize, seconds, size => _size = size, Ease.OutCubic, this))
            .Append(Tween.Value(2 * StarSize, StarSize, seconds, size => _size = size, Ease.InOutQuad, this));
        // The radii are 2.2, 3.7 and 5.2, and the starts lie 0.09 seconds apart, so the rings
        // follow one another outwards.
        for (int i = 0; i < _waves.Length; i++)
            Spread(_waves[i], radius: 2.2f + 1.5f * i, after: WaveDelay * i);

        _sparks.Play();
    }

    protected override void OnAfterFrame()
    {
        float time = (float)Time.Now;

        // Clear of the board.
        var middle = Position - 4 * WorldCamera.Forward;
        _heart.Points = Circle(middle, 0.22f * _size);
        _heart.Width = 0.3f * _size;
        for (int i = 0; i < _glow.Length; i++)
            _glow[i].Points = [middle, middle + 1.3f * _size * Around(MathF.Tau * i / _glow.Length)];

        // Each ray is between 1 and 5 times _size long. The 2.4 * i shifts their pulses against
        // each other, and 0.8 * time turns them all together.
        for (int i = 0; i < _rays.Length; i++)
            _rays[i].Points = [middle, middle + _size * (3 + 2 * MathF.Sin(9 * time + 2.4f * i)) * Around(MathF.Tau * i / _rays.Length + 0.8f * time)];
    }

    /// Bright where it begins, and fading to its second colour.
    private Rope[] MakeLight(int count, float width, Func<int, (Colour Near, Colour Far)> colours)
    {
        var ropes = new Rope[count];
        for (int i = 0; i < count; i++)
        {
            var (near, far) = colours(i);
            ropes[i] = Attach(new Rope { Kind = RopeKind.Beam, Width = 0.05f, EndWidth = width, Colour = near, EndColour = far.WithAlpha(0) });
            ropes[i].Object.Layer = Layers.Highlighted;
        }

        return ropes;
    }

    private void Spread(Rope wave, float radius, float after)
    {
        // MakeLight gives ropes a wide, transparent far end. A ring needs one width and one colour
        // all round, so both end values are cleared.
        wave.EndWidth = null;
        wave.Width = 0.2f;
        wave.EndColour = null;
        Tween.Run(this, WaveSeconds, part =>
        {
            wave.Points = Circle(Position, radius * part);
            wave.Alpha = 1 - part * part;
        }, Ease.OutCubic).After(after);
    }

    private static Vector3[] Circle(Vector3 middle, float radius) =>
        [.. Enumerable.Range(0, Corners + 1).Select(corner => middle + radius * Around(MathF.Tau * corner / Corners))];

    /// On a plane that faces the player.
    private static Vector3 Around(float angle) => MathF.Cos(angle) * Vector3.UnitX + MathF.Sin(angle) * WorldCamera.Up;
}
